import { markRaw } from 'vue'
import { bvDataGrid, type GridAction, type GridColumns } from '../grid/bvDataGrid'
import { DataGrid } from '../grid/DataGrid'

export interface TwoListsOptions<Row> {
  id: keyof Row & string
  columns: GridColumns<Row>
  /** Pixels by column, where a list has less room than its headings would take by themselves. */
  widths?: Record<string, number>
  actions?: GridAction<Row>[]
  /** The requests for the two lists. Rows stand in the order in which they come. */
  available: () => Promise<Row[]>
  selected: () => Promise<Row[]>
}

/** What may be chosen and what is chosen, side by side. Moves stay here until the screen sends `ids`. */
export class TwoLists<Row extends object> {
  readonly available: DataGrid<Row>
  readonly selected: DataGrid<Row>
  /** Ids of the rows that have changed sides or places since both lists were read. */
  private readonly moved = new Set<number>()

  constructor(private readonly options: TwoListsOptions<Row>) {
    const gridOver = (request: () => Promise<Row[]>) => new DataGrid<Row>({
      ...bvDataGrid.dxBasicGridOptions(request, options.columns),
      rowKey: options.id,
      actions: options.actions,
      selection: 'multiple',
      filterRow: true,
    })
    this.available = gridOver(async () => this.withMoves(await options.available()))
    // A shown list also loads anew by itself, as after a save without an answer. That must not undo the moves.
    this.selected = gridOver(async () => (this.moved.size ? [...this.selected.rows] : options.selected()))
    for (const grid of [this.available, this.selected]) Object.assign(grid.widths, options.widths)
    markRaw(this)
  }

  /** Both lists are the server's. Before that, sending the selection would wipe the stored one. */
  get ready() {
    return [this.available, this.selected].every(grid => grid.loaded && !grid.loading && !grid.failed)
  }

  /** Rows are ticked that no arrow has moved. */
  get isUnfinished() {
    return this.available.selected.length > 0 || this.selected.selected.some(row => !this.moved.has(this.idOf(row)))
  }

  /** Of the selected list, in its order. */
  get ids() {
    return this.selected.rows.map(row => this.idOf(row))
  }

  /** Reads both lists anew; moves that were not sent are gone. */
  async reload() {
    this.moved.clear()
    await Promise.all([this.available.reload(), this.selected.reload()])
  }

  moveRight() {
    this.move(this.available, this.selected)
  }

  moveLeft() {
    this.move(this.selected, this.available)
  }

  moveUp() {
    this.selected.rows = raised(this.selected.rows, new Set(this.selected.selected))
    this.noteMoved(this.selected.selected)
  }

  moveDown() {
    this.selected.rows = raised([...this.selected.rows].reverse(), new Set(this.selected.selected)).reverse()
    this.noteMoved(this.selected.selected)
  }

  private move(from: DataGrid<Row>, to: DataGrid<Row>) {
    if (!this.ready) return
    const ticked = new Set(from.selected)
    from.selection.clear()
    from.rows = from.rows.filter(row => !ticked.has(row))
    to.rows = [...to.rows, ...ticked]
    this.noteMoved(ticked)
  }

  private noteMoved(rows: Iterable<Row>) {
    for (const row of rows) this.moved.add(this.idOf(row))
  }

  /** When the available list alone is read again, a moved row stays on the side where it is. */
  private withMoves(answer: Row[]) {
    if (!this.moved.size) return answer
    const isMoved = (row: Row) => this.moved.has(this.idOf(row))
    return [...answer.filter(row => !isMoved(row)), ...this.available.rows.filter(isMoved)]
  }

  private idOf(row: Row) {
    return row[this.options.id] as number
  }
}

/** Every block of ticked rows one place nearer the start; a block that is there already stays. */
function raised<Row>(rows: readonly Row[], ticked: Set<Row>) {
  const order = [...rows]
  for (const [place, row] of rows.entries()) {
    const above = order[place - 1]
    if (above && ticked.has(row) && !ticked.has(above)) order.splice(place - 1, 2, row, above)
  }
  return order
}
