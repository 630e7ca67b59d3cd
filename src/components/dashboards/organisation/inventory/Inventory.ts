/*
 * Holds the path from the user's own organisation to the one on view, with a grid of the rows
 * below the latter. A step asks the server for the next organisation and hands the new path to
 * show(), which replaces path and grid together and applies the filter. Captions, buttons and
 * summary are getters over that path, the filter and the viewer's role. Path arrays are replaced,
 * never changed in place, since the shallow state notices only assignments.
 */
import { markRaw, shallowReactive } from 'vue'
import { toast } from '@/platform/messages'
import { waitFor } from '@/services/requests/act'
import type { Product } from '@/widgets/dashboard/breakdown'
import { countsPackages } from '@/widgets/dashboard/figures'
import { Loaded } from '@/services/requests/Loaded'
import { DataGrid } from '@/widgets/grid/DataGrid'
import { fold } from '@/widgets/grid/values'
import { organizationDashboardService as service } from '../organizationDashboardService'
import {
  displayVolunteerTypePlural, summaryOf, summaryOfRows, toOrganization,
  type InventoryRow, type Organization, type OrganizationKey,
} from './inventoryFigures'

interface Viewer {
  /** The name of the current role in capitals; empty while it isn't known. */
  role(): string
  /** The id of the role's organisation, once the products are there too. */
  own(): Promise<{ id: number, products: Product[] }>
}

export type RowChoice = 'ALL' | 'ORG' | 'CUP'

/** Ids are unique only within a type. */
const keyOf = ({ type, id }: { type: string, id: number }) => `${type} ${id}`

/** The inventory of the organisation on view, and the way down the council's tree and up again. */
export class Inventory {
  /**
   * An own organisation that arrives after the user has stepped down doesn't pull the view back
   * up.
   */
  readonly own = new Loaded(() => this.fetchOwn(), own => this.trail.length || this.show([own]))
  /** `search` is the text in the field, `searched` the one that has been applied. */
  readonly filter = shallowReactive({ radio: 'ALL' as RowChoice, search: '', searched: '' })
  /** `path` leads from the user's own organisation to the one on view. */
  private readonly shown = shallowReactive({ path: [] as Organization[], grid: undefined as DataGrid<InventoryRow> | undefined })

  constructor(private readonly viewer: Viewer) {
    // Keeps Vue from wrapping the instance in a deep proxy; shown and filter do their own
    // tracking.
    markRaw(this)
  }

  /**
   * Before the first reply the path is empty, and a blank organisation without rows lets the other
   * getters work.
   */
  get current() { return this.shown.path.at(-1) ?? toOrganization(0, {}, []) }
  get trail() { return this.shown.path.slice(1) }
  get grid() { return this.shown.grid }

  get showPhysicalInventoryFilter() {
    return this.viewer.role() === 'COUNCIL' && ['DISTRICT', 'SERVICEUNIT'].includes(this.current.subType)
  }

  get showDonation() { return ['CUPBOARD', 'COUNCIL'].includes(this.viewer.role()) }
  get showCookieShare() { return !['CUPBOARD', ''].includes(this.viewer.role()) }
  /**
   * Roles are written with a space and types without: "SERVICE UNIT" has to become "SERVICEUNIT"
   * to match. The user can't climb above an organisation of the role's own type.
   */
  get canStepBack() { return this.trail.length > 0 && this.current.type !== this.viewer.role().replace(' ', '') }

  get summary() {
    // The two sums can differ: two rows of 18 packages are 3 cases together, but 1 + 1 = 2 when
    // whole cases are added up. While the choice is ALL, a search narrows the grid and not the
    // summary.
    return this.filter.radio === 'ALL' ? summaryOf(this.current) : summaryOfRows(this.grid?.filtered ?? [])
  }

  get columnName() {
    const plural = displayVolunteerTypePlural(this.current.subType)
    // Cupboards are named in the caption only where the choice between them and the organisations
    // is offered.
    if (this.current.hasParent || !this.showPhysicalInventoryFilter) return plural
    return { ALL: `${plural} & Cupboards`, ORG: plural, CUP: 'Cupboards' }[this.filter.radio]
  }

  canStepInto({ type }: InventoryRow) {
    return !['CUPBOARD', 'GIRL', 'DELIVERY AGENT'].includes(type)
  }

  async toNextOrganization(row: InventoryRow) {
    if (row.type === 'CUPBOARD') return toast('You cannot view CUPBOARD')
    // A row already on the trail is ignored. Type and id are compared together, as a service unit
    // may share its district's id.
    if (!this.trail.some(step => keyOf(step) === keyOf(row))) await this.step(this.shown.path, row, this.trail.length > 0)
  }

  async toPreviousOrganization() {
    const { path } = this.shown
    // From A, B, C this asks for B again and puts it after A. The slice drops both B and C because
    // step() appends the fresh B.
    if (this.canStepBack) await this.step(path.slice(0, -2), path.at(-2)!, path.length > 2)
  }

  applySearchFilter(text: string) {
    this.filter.searched = text
    this.applyFilter()
  }

  applyFilter() {
    if (!this.grid) return
    const type = { ALL: '', ORG: this.current.subType, CUP: 'CUPBOARD' }[this.filter.radio]
    const words = fold(this.filter.searched)
    // Name and search text are folded alike before they are compared, and a row must pass both
    // tests.
    this.grid.filter = row => (!type || row.type === type) && fold(row.name).includes(words)
  }

  /** Back to the user's own organisation, which is read anew. */
  startOver() {
    // The old own organisation is shown at once, without the trail, until the new one arrives. The
    // trail has to go first, or the callback of own would ignore the reply.
    if (this.trail.length) this.show(this.shown.path.slice(0, 1))
    return this.own.load()
  }

  private async fetchOwn() {
    const { id, products } = await this.viewer.own()
    const reply = await service.getOrganizationInventory(id)
    return reply && toOrganization(id, reply, products)
  }

  /** One at a time. A refresh that has started over meanwhile wins. */
  private async step(above: Organization[], { id, sentType }: OrganizationKey, hasParent: boolean) {
    // Reads the path anew at each call; show() assigns a new array, so a view that has changed
    // meanwhile can be told by it.
    const open = () => this.shown.path
    const stepped = await waitFor(() => Promise.all([service.getOrganizationInventory(id, sentType), this.viewer.own()]), { open })
    // Without an answer the path stays, and with it the organisation on view.
    if (!stepped) return
    const [reply, { products }] = stepped.answer
    if (reply) this.show([...above, toOrganization(id, reply, products, hasParent)])
  }

  private show(path: Organization[]) {
    // Reloading the own organisation while it is on view keeps the choice and the search. The
    // first display, a step or a return from below clears them.
    const isRefreshed = path.length === 1 && this.shown.path.length === 1
    if (!isRefreshed) Object.assign(this.filter, { radio: 'ALL', search: '', searched: '' })
    this.shown.path = path
    // The path must be set before this, because the grid is built from current, and the filter
    // needs the new grid.
    this.shown.grid = this.generateOrganizationGrid()
    this.applyFilter()
  }

  private generateOrganizationGrid() {
    const { rows, subType } = this.current
    // Inside the caption getter below, this would be the column, so the arrow function holds on to
    // the inventory. As a getter, the caption follows the choice of rows without a new grid.
    const columnName = () => this.columnName
    const figure = (key: keyof InventoryRow, caption: string, hidden = false) => ({ key, caption, hidden, align: 'center' as const })
    const grid: DataGrid<InventoryRow> = new DataGrid<InventoryRow>({
      id: 'gridContainer',
      dataSource: null,
      rowKey: keyOf,
      pageSize: 10,
      emptyText: 'Nothing was found here.',
      columns: [
        { key: 'name', title: true, width: 260, get caption() { return columnName() } },
        figure('goal', 'Goals', !countsPackages(subType)),
        figure('ordered', 'Ordered'),
        figure('sold', 'Sold'),
        figure('onHand', 'On Hand'),
        figure('shared', 'CShare', subType === 'CUPBOARD'),
        { key: 'step', align: 'end', width: 170, sortable: false },
      ],
      // Rows are matched by identity, and the grid is told the id of the line rather than the row.
      onRowClick: pressed => grid.turnDetails(grid.lines.find(({ row }) => row === pressed)!.id),
    })
    grid.rows = rows
    return grid
  }
}
