import { confirm } from '@/platform/dialogs'
import { bvDataGrid, type GridAction, type GridColumn, type GridOptions } from '@/widgets/grid/bvDataGrid'
import { dataService } from '@/services/requests/dataService'
import { actOnServer, doneOnlyByResult, failIfRefused, tellFormResult } from '@/services/requests/formResult'
import { path } from '@/services/requests/path'
import { soon } from '@/services/requests/soon'
import { DataGrid } from '../grid/DataGrid'
import { ActionBits } from './ActionBits'
import { openServerForm, type ServerForm } from './openServerForm'

type Field<Row> = keyof Row & string

/** The server's form of a record. */
export interface ListForm extends Omit<ServerForm, 'url'> {
  size?: 'medium' | 'large'
  /** What is said after a save, where that is not the server's own words. An empty text says nothing. */
  done?: { added?: string, changed?: string }
}

/** Where deleting or switching a row differs from the usual. */
export interface RowChange<Row> {
  /** The question and its title. */
  title?: string
  asks?(row: Row): string
  /** Gives what `readFormResult` reads. */
  send?(row: Row): Promise<unknown>
  /** What is said afterwards, where that is not the server's own words. An empty text says nothing. */
  done?(row: Row): string
  refusalStays?: number
  /** Whether it can be done to this row at all. */
  offered?(row: Row): boolean
}

/** A list of the older administration. As a rule the server's own forms make and change its records. */
export interface ServerListOptions<Row> {
  /** Its segment in the server's paths: "bank" in "/ported/bank/list". */
  entity: string
  id: Field<Row>
  /** What questions call a record, "bank", and the field that names it. */
  noun: string
  name: Field<Row>
  columns: GridColumn<Row>[]
  /** The caption of the hidden column with the id, where that is not the field's name. */
  idCaption?: string
  /** The button that adds, where it is not "Add New Bank". */
  addLabel?: string
  /** What else the grid is to know, such as another `dataSource`. */
  grid?: Partial<GridOptions<Row>>
  /** The server's form, or what opens a dialog of the app's own and gives something back when it has saved. */
  form: ListForm | ((row?: Row) => Promise<unknown>)
  /** The action that switches a record on and off. With it the list shows what is active. */
  activation?: string | RowChange<Row> & { action?: string, key?: Field<Row> }
  deletion?: RowChange<Row>
  /** The action that tells the user's rights, and the bit that each thing needs. Without a bit all may do it. */
  rights?: { action: string, trusting?: boolean, add?: number, edit?: number, delete?: number, activate?: number }
  /** More icons of a row, each for a dialog. The list loads anew when the dialog ends, unless it gives back false. */
  dialogs?: (Omit<GridAction<Row>, 'run'> & { open: (row: Row) => Promise<unknown>, bit?: number, first?: boolean })[]
  /** Icons that lead elsewhere. */
  links?: GridAction<Row>[]
}

export class ServerList<Row extends object> {
  readonly grid: DataGrid<Row>
  private readonly rights?: ActionBits
  private hasDialog = false

  constructor(readonly options: ServerListOptions<Row>) {
    const { entity, id, idCaption = id, columns, activation, rights, grid } = options
    const idColumn = columns.some(({ key }) => key === id) ? [] : [{ key: id, caption: idCaption, hidden: true }]
    const allColumns = [...(activation ? [this.activeColumn] : []), ...columns, ...idColumn]
    this.rights = rights && new ActionBits(() => dataService.get(path`/ported/${entity}/${rights.action}`), rights.trusting)
    this.grid = new DataGrid<Row>({
      ...bvDataGrid.dxGridOptions<Row>(null, allColumns),
      ...grid,
      dataSource: this.rowsWithRights(),
      rowKey: id,
      actions: this.actions,
      onRowUpdating: ({ row, value }) => this.turn(row, value),
    })
  }

  /** The noun as buttons and titles write it. */
  get title() {
    return this.options.noun.replace(/\b[a-z]/g, letter => letter.toUpperCase())
  }

  allows(bit?: number) {
    return this.rights?.allow(bit) ?? true
  }

  add() {
    const { form, entity } = this.options
    if (typeof form === 'function') return this.inDialog(() => form())
    const { done, ...page } = form
    return this.openForm({ ...page, title: `Add New ${this.title}` }, path`/ported/${entity}/create`, done?.added)
  }

  edit(row: Row) {
    const { form, entity, id } = this.options
    if (typeof form === 'function') return this.inDialog(() => form(row))
    const { done, ...page } = form
    return this.openForm({ ...page, title: `Edit ${this.title}` }, path`/ported/${entity}/edit?id=${row[id]}`, done?.changed)
  }

  remove(row: Row) {
    return this.askAndDelete(row, {
      title: `Delete ${this.title}`,
      asks: () => this.question('delete', row, ' ?'),
      send: () => this.post('delete', row).then(doneOnlyByResult),
      ...this.options.deletion,
    })
  }

  /** Also for what stands in a row's details. */
  askAndDelete<Part>(part: Part, change: RowChange<Part> & Required<Pick<RowChange<Part>, 'title' | 'asks' | 'send'>>) {
    const { title, asks, send, done, refusalStays } = change
    const listed = this.grid.rows.filter(other => other === (part as object))
    const agrees = () => confirm({ title, text: asks(part) })
    const deletion = () => this.grid.deleteRows(listed, () => send(part).then(failIfRefused))
    return actOnServer(deletion, { agrees, done: done?.(part), refusalStays })
  }

  /** Opens one of the server's forms, and loads the list anew when it was saved. */
  openForm({ size, ...form }: Omit<ListForm, 'done'>, url: string, done?: string) {
    return this.inDialog(async () => {
      const saved = await openServerForm({ ...form, url }, size)
      if (saved) tellFormResult(saved, { done })
      return saved
    })
  }

  /** One dialog at a time, also when it is called for twice before it is there. What it gives back says "changed". */
  async inDialog(open: () => Promise<unknown>) {
    if (this.hasDialog) return false
    this.hasDialog = true
    const changed = await open().finally(() => { this.hasDialog = false })
    if (changed) await this.grid.reload()
    return Boolean(changed)
  }

  private get switching() {
    const { activation } = this.options
    return typeof activation === 'string' ? { action: activation } : activation ?? {}
  }

  private get activeColumn(): GridColumn<Row> {
    const { key = 'Active', offered = () => true } = this.switching
    const locked = (row: Row) => !this.allows(this.options.rights?.activate) || !offered(row)
    return { key, caption: 'Active', type: 'boolean', width: 70, filterable: false, editable: true, locked }
  }

  private get actions(): GridAction<Row>[] {
    const { rights, deletion, dialogs = [], links = [] } = this.options
    const openers = (first: boolean) => dialogs.filter(dialog => Boolean(dialog.first) === first)
      .map(({ icon, label, open, bit, shown }): GridAction<Row> => ({
        icon,
        label,
        shown: row => this.allows(bit) && (shown?.(row) ?? true),
        run: row => this.inDialog(() => open(row).then(changed => changed !== false)),
      }))
    const isDeletable = (row: Row) => this.allows(rights?.delete) && (deletion?.offered?.(row) ?? true)
    return [
      ...openers(true),
      { icon: 'pen', label: 'Edit', shown: () => this.allows(rights?.edit), run: row => this.edit(row) },
      ...openers(false),
      { icon: 'trash', label: 'Delete', shown: isDeletable, run: row => this.remove(row) },
      ...links,
    ]
  }

  /** The icons come with their rows. A trusting list asks for the rights with every load. */
  private rowsWithRights() {
    const { entity, grid } = this.options
    const source = grid?.dataSource ?? path`/ported/${entity}/list`
    const { rights } = this
    if (!rights) return source
    const read = async () => (typeof source === 'function' ? source() : typeof source === 'string' ? dataService.get(source) : source)
    return async () => {
      const asked = rights.isRead && !rights.trusting ? undefined : soon(rights.load())
      const [rows] = await Promise.all([read(), asked])
      return rows
    }
  }

  private async turn(row: Row, isOn: boolean) {
    const { action, title = `Update ${this.title}`, asks, send, done, refusalStays } = this.switching
    const agrees = async () => isOn || confirm({ title, text: asks?.(row) ?? this.question('deactivate', row, '?') })
    const telling = { agrees, done: done?.(row), refusalStays }
    await actOnServer(() => send?.(row) ?? this.post(action!, row), telling)
  }

  private post(action: string, row: Row) {
    const { entity, id } = this.options
    return dataService.post(path`/ported/${entity}/${action}?id=${row[id]}`)
  }

  private question(verb: string, row: Row, end: string) {
    const { noun, name } = this.options
    return `Are you sure you want to ${verb} the ${noun}: ${String(row[name])}${end}`
  }
}
