/*
 * Shows a troop's sales in one of three grids, picked by the tab. After init, a change of tab,
 * rows, products or screen width builds a new grid from what shown describes, while a change of
 * unit only rewrites the counts in the grid that stands. The controller keeps no rows of its own
 * but reads the dashboard's sections, so these have to be loaded there.
 */
import { watch } from 'vue'
import { narrow } from '@/elements/narrow'
import { i18n } from '@/services/vocabulary/i18n'
import type { Section } from '@/services/requests/Loaded'
import { bvDataGrid } from '@/widgets/grid/bvDataGrid'
import { DataGrid } from '@/widgets/grid/DataGrid'
import type { TroopDashboardController } from '../TroopDashboardController'
import {
  channelColumns, cookieColumns, cookieSummary, moneyColumns, moneySummary, selfReportingBand, type GridView, type SalesRow,
} from './salesColumns'
import strings from './strings'

/** The three tabs with a troop's sales girl by girl. The rows and the unit are the dashboard's. */
export class SalesGridsController {
  readonly texts = i18n.getResource(strings)
  /**
   * The position in this list picks the entry in shown, so the strings must name the channel,
   * cookie and money tabs in that order.
   */
  readonly tabs = Object.values(this.texts.sold)
  tab = this.texts.sold.channel
  showsSelfReporting = false
  grid?: DataGrid<SalesRow>

  constructor(private dashboard: TroopDashboardController) {}

  init() {
    // Runs once at the start as well; otherwise there would be no grid until one of these changed.
    watch([() => this.tab, () => this.shown.section.value, () => this.dashboard.products.value, narrow], this.build, { immediate: true })
    watch(() => this.dashboard.unit, this.followUnit)
  }

  get shown() {
    const { byChannel, byCookie, owedByGirls } = this.dashboard
    const products = this.dashboard.products.value
    const kinds = [
      { section: byChannel as Section<SalesRow[]>, columns: channelColumns, hasMenu: true },
      {
        section: byCookie,
        // Before the products arrive there are no columns for them; their arrival is watched in
        // init and builds the grid again.
        columns: (view: GridView) => cookieColumns(view, products ?? []),
        hasMenu: true,
        summary: byCookie.value && products && cookieSummary(byCookie.value, products),
      },
      { section: owedByGirls, columns: moneyColumns, summary: owedByGirls.value && moneySummary(owedByGirls.value) },
    ]
    return kinds[this.tabs.indexOf(this.tab)]!
  }

  onClickSelfReporting() {
    this.showsSelfReporting = !this.showsSelfReporting
    // The band is found by its key, which channelColumns gives it along with its hidden state.
    this.grid?.show(selfReportingBand, this.showsSelfReporting)
  }

  viewGirl({ girl_id }: SalesRow) {
    return { label: 'View Girl', callback: () => this.dashboard.toGirlProfile(girl_id) }
  }

  /** Counts have a text of their own. What they were filtered by is written in the old unit. */
  private followUnit() {
    const { grid } = this
    for (const { key, text } of grid?.allColumns ?? []) if (text) grid!.filters.set(key, { values: undefined })
    grid?.refresh()
  }

  private build() {
    const { section, hasMenu } = this.shown
    // The unit is handed over as a function and stays current, but asCards is fixed for the grid's
    // life, which is why narrow is among the things that cause a rebuild.
    const columns = this.shown.columns({ unit: () => this.dashboard.unit, asCards: narrow.value })
    // Wide grids open a girl from a menu column, narrow ones from an action; the money tab has
    // neither.
    if (hasMenu && !narrow.value) columns.push({ key: 'menu', fixed: true, sortable: false, filterable: false })
    const viewGirl = { icon: 'user' as const, label: 'View Girl', run: (row: SalesRow) => this.viewGirl(row).callback() }
    // The new grid starts with the band hidden, so the switch has to go back as well.
    this.showsSelfReporting = false
    this.grid = new DataGrid({
      ...bvDataGrid.getVelDxTableDefaultConfig(columns),
      narrowPageSize: 4,
      actions: hasMenu && narrow.value ? [viewGirl] : undefined,
    })
    this.grid.rows = section.value ?? []
  }
}
