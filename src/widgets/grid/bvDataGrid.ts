import { confirm } from '@/platform/dialogs'
import type { IconName } from '@/elements/icons'
import { actOnServer } from '@/services/requests/formResult'

export interface GridColumn<Row> {
  /** Its name, and the row's field unless `value` says otherwise. "contact.email" reaches into a record. */
  key: string
  caption?: string
  /** What it sorts and totals by, and shows unless `text` says otherwise. */
  value?(row: Row): unknown
  /** What it sorts by, where the value doesn't tell: "2/6" by its packages. */
  order?(row: Row): number
  /** How the value reads: money comes in dollars, a day as a date of any form. A written day shows as it came. */
  type?: 'number' | 'money' | 'day' | 'writtenDay' | 'boolean'
  text?(row: Row): string | null | undefined
  /** Pixels, or a share of the whole such as "30%". */
  width?: number | string
  align?: 'start' | 'center' | 'end'
  /** Only the column chooser shows it, or `grid.show(key)`. */
  hidden?: boolean
  /** How the list is sorted at first; by several columns from left to right. */
  sorted?: 'asc' | 'desc'
  /** The one text that it is filtered by at first. */
  filtered?: string
  sortable?: boolean
  filterable?: boolean
  /** Sums it up below the list; "Total Cost : {0}" says it in words. */
  total?: boolean | string
  /** Names the row: the title of its card on a phone, alone or with others. Else the first column does. */
  title?: boolean
  /** The figure that the row is about: on a card it comes first, in large type. */
  leading?: boolean
  /** Its text is shown as a coloured mark. */
  status?: boolean
  /** A bar under its heading, as a product has. */
  color?: string
  /** Stays in view at the right edge. */
  fixed?: boolean
  /** A check box. A change goes to `onRowUpdating`, never into the row. */
  editable?: boolean
  /** This row's check box only shows. */
  locked?(row: Row): boolean
}

/** A heading over neighbouring columns. */
export interface GridBand<Row> {
  key?: string
  caption: string
  hidden?: boolean
  columns: GridColumns<Row>
}

export type GridColumns<Row> = (GridColumn<Row> | GridBand<Row>)[]

/** An icon at the end of each row. The pencil, "pen", is also pressed by a quick second click on the row. */
export interface GridAction<Row> {
  icon: IconName
  label: string
  /** Without it the icon only tells something. */
  run?(row: Row): unknown
  shown?(row: Row): boolean
}

export interface GridChange<Row> { row: Row, key: string, value: boolean }

export interface GridOptions<Row> {
  columns: GridColumns<Row>
  /**
   * A request for the rows, or the address that answers them: the list must be able to read them anew. `null` only where
   * the rows are part of something else that is read, or of a draft; whoever has them sets `grid.rows`.
   */
  dataSource: (() => Promise<unknown>) | string | null
  /** What tells rows apart, so that a selection and open details outlive a reload. */
  rowKey?: string | ((row: Row) => unknown)
  actions?: GridAction<Row>[]
  onRowClick?(row: Row): unknown
  /** A check box was pressed. When this is done, well or not, the list is loaded anew. */
  onRowUpdating?(change: GridChange<Row>): unknown
  /** Runs after each load. */
  onLoad?(rows: Row[]): unknown

  /** The element's id, by which `bvDataGrid` finds the grid while it is shown. */
  id?: string
  selection?: 'single' | 'multiple'
  /** Rows a page; without it all rows show. */
  pageSize?: number
  /** The same on a phone. */
  narrowPageSize?: number
  pageSizes?: number[]
  /** Tells its pager from another list's on the same screen. */
  name?: string
  /** The next page follows as the user scrolls. */
  scrolling?: boolean
  /** Columns are as wide as what they hold. */
  fitted?: boolean
  multiSort?: boolean
  searchPanel?: boolean
  /** The texts of a row that a search looks through, in place of its columns. */
  searchIn?(row: Row): (string | null | undefined)[]
  filterRow?: boolean
  headerFilter?: boolean
  /** The user may group by columns, and choose and move them. */
  arranging?: boolean
  /** The name of the spreadsheet file that the grid's own button makes. */
  exportName?: string
  emptyText?: string
}

interface ShownGrid { reload(): Promise<unknown>, readonly selected: object[] }

/** The grids on the page, by the id of their element. */
export const shownGrids = new Map<string, ShownGrid>()

/** Ready-made grids, and what list screens do with the one that is shown. */
export const bvDataGrid = {
  /** A list of the administration, with everything that finds, orders and exports rows. */
  dxGridOptions: <Row>(
    dataSource: GridOptions<Row>['dataSource'],
    columns: GridColumns<Row>,
    onRowClickCallBack?: (row: Row) => unknown,
  ): GridOptions<Row> => ({
    id: 'gridContainer',
    dataSource,
    columns,
    onRowClick: onRowClickCallBack,
    selection: 'single',
    pageSize: 20,
    pageSizes: [20, 30, 40, 50],
    multiSort: true,
    searchPanel: true,
    filterRow: true,
    headerFilter: true,
    arranging: true,
    exportName: 'Export',
  }),

  /** A plain table of all its rows. */
  dxBasicGridOptions: <Row>(dataSource: GridOptions<Row>['dataSource'], columns: GridColumns<Row>): GridOptions<Row> =>
    ({ dataSource, columns }),

  /** Short pages with header filters, for screens that put their own controls around them. */
  getVelDxTableDefaultConfig: <Row>(
    columns: GridColumns<Row> = [],
    dataSource: GridOptions<Row>['dataSource'] = null,
  ): GridOptions<Row> => ({ columns, dataSource, pageSize: 10, headerFilter: true, fitted: true, emptyText: '' }),

  instance: (selector = '#gridContainer') => shownGrids.get(selector.replace('#', '')),
  reload: async (selector?: string) => bvDataGrid.instance(selector)?.reload(),
  getSelectedRowData: <Row>(selector?: string) => (bvDataGrid.instance(selector)?.selected ?? []) as Row[],

  /**
   * What most lists do when their check box is pressed: turning a row off is asked first, then the server is told
   * and its words are shown. `asksFor: true` asks before turning on instead.
   */
  async toggleActiveState<Row>(
    change: GridChange<Row>,
    callback: () => Promise<unknown>,
    title: string,
    message: string,
    { asksFor = false } = {},
  ) {
    const agrees = async () => change.value !== asksFor || confirm({ title, text: message })
    await actOnServer(callback, { agrees })
  },
}
