/*
 * Holds the state of the screen on which the items and extras of one order detail are chosen. init
 * reads the detail, settles one group for each row and sets up the open sections; the getters then
 * derive headers, rows and extras from that one record. Choices change the record in place, and
 * onSave sends it back and reloads the screen. Most getters also work before the detail has come,
 * giving empty values.
 */
import { state } from '@/app/state'
import { fullName } from '@/filters/fullName'
import { FormRecord } from '@/forms/form'
import { act } from '@/services/requests/act'
import { Reading } from '@/services/requests/Reading'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { i18n } from '@/services/vocabulary/i18n'
import type { Id } from '@/services/vocabulary/id'
import type { OrderedItem } from '@/widgets/recognitionItems/recognitionItem'
import { chosenGroup, hasInsufficientSales, isOrderedExtra, rowsOf } from '../../detailRules'
import { readByIds } from '../../readByIds'
import type { DetailPlanRow, RecognitionOrderDetail } from '../../recognitionOrder'
import { completeOrderItemsService } from './completeOrderItemsService'
import { extrasByKind } from './itemCards'
import strings from './strings'

/** The choices of one girl, or of the troop. They are made in the record that was read, which goes back whole. */
export class CompleteOrderItemsController {
  readonly _text = i18n.getResource(strings)
  readonly _params = state.params as { id: string, detailId: string, previousState?: string }
  readonly form = new FormRecord()
  orderDetail?: RecognitionOrderDetail
  readonly reading = new Reading()
  /**
   * The label itself tells which tab is open, and showsItems compares against it.
   */
  currentTab = this._text.LABEL.ITEMS
  /** Which sections are open, by tab. */
  accordion = { items: [] as boolean[], extras: [] as boolean[] }

  constructor(private readonly _service = completeOrderItemsService) {}

  async init() {
    const request = readByIds(this._service.getRecognitionOrderDetail, this._params.id, this._params.detailId)
    await this.reading.read(request, (detail) => {
      this.orderDetail = detail
      // A stored row may have several groups selected. Selecting the chosen one again clears the
      // others: with 7 and 8 both selected, 7 stays.
      for (const row of this.rows) this.onGroupSelected(row, chosenGroup(row)?.id)
      // A single section starts open, while two or more all start closed. The flags are matched to
      // the sections by position.
      const closedUnlessAlone = (sections: unknown[]) => sections.map(() => sections.length === 1)
      this.accordion = { items: closedUnlessAlone(this.rows), extras: closedUnlessAlone(this.extras) }
    })
  }

  get isTroopOrder() {
    return enumHelper.isRecognitionOrderTypeTroop(this.orderDetail?.type_id)
  }

  /**
   * Only an explicit false locks the order; a detail without actions can be saved.
   */
  get isReadOnly() {
    return this.orderDetail?.actions?.saveable === false
  }

  get name() {
    return this.orderDetail && (this.isTroopOrder ? this._text.LABEL.TROOP_ORDER : '') + fullName(this.orderDetail)
  }

  /**
   * A level basis shows the troop level of the first level item, any other basis its value: "Sold"
   * with 60 gives "Sold: 60" where the basis has no decimals.
   */
  get metric() {
    const { metric, level_items } = this.orderDetail ?? {}
    if (!metric) return ''
    const isLevel = enumHelper.isRecognitionPlanBasisLevelType(metric.id)
    return `${metric.name}: ${isLevel ? level_items?.[0]?.troop_level ?? '' : this.figure(metric.value)}`
  }

  get troopFigures() {
    const { LABEL } = this._text
    return {
      [LABEL.GIRLS_REGISTERED]: this.orderDetail?.girls_registered,
      [LABEL.GIRLS_SELLING]: this.orderDetail?.girls_selling,
      [LABEL.TOTAL_SALES]: this.orderDetail?.total_sales,
    }
  }

  getRowHeader({ troop_level, low, high }: DetailPlanRow) {
    return this.hasLevels ? troop_level ?? '' : `${this.figure(low)} - ${this.figure(high)}`
  }

  /** The kind of these extras, and how many of them are part of the order. */
  getExtraHeader(items: OrderedItem[]) {
    const ordered = items.filter(item => isOrderedExtra(item, this.orderDetail?.type_id))
    return `${items[0]?.type ?? ''} (${ordered.length})`
  }

  /** Averages have two decimals; packages stand as they come. */
  figure(value?: number | null) {
    const basis = this.orderDetail?.metric?.id
    return enumHelper.isRecognitionPlanRangeTypeDecimalBasis(basis)
      ? enumHelper.formatNumberByRecognitionPlanBasisType(value, basis)
      : String(value ?? '')
  }

  get rows() {
    return this.orderDetail && !hasInsufficientSales(this.orderDetail) ? rowsOf(this.orderDetail) : []
  }

  /**
   * A missing or empty list of ranges counts as an order by levels.
   */
  get hasLevels() {
    return !this.orderDetail?.range_items?.length
  }

  /**
   * Needs a detail that has been read. The first name is put before the text, which continues the
   * sentence.
   */
  get whyNoRows() {
    const { LABEL } = this._text
    const detail = this.orderDetail!
    if (!hasInsufficientSales(detail)) return LABEL.NO_RECOGNITION_ITEMS
    return `${detail.first_name ?? ''} ${LABEL.INSUFFICIENT_SALES}`
  }

  get extras() {
    return extrasByKind(this.orderDetail?.extra_items ?? [])
  }

  get showsItems() {
    return this.currentTab === this._text.LABEL.ITEMS
  }

  /**
   * Also true when the tab has no sections, as every holds for an empty list.
   */
  get isExpanded() {
    return this.openSections.every(Boolean)
  }

  /**
   * The tab is set first because openSections depends on it. A section that stands alone is opened
   * again even if it had been closed.
   */
  onTabSelected(label: string) {
    this.currentTab = label
    if (this.openSections.length === 1) this.openSections.fill(true)
  }

  onToggleExpand() {
    this.openSections.fill(!this.isExpanded)
  }

  /**
   * Without an id the selection stays as it is. Ids are compared as numbers, so "7" finds group 7.
   */
  onGroupSelected(row: DetailPlanRow, id?: Id | null) {
    if (id == null) return
    for (const group of row.items_list ?? []) group.selected = Number(group.id) === Number(id)
  }

  /** What is incomplete may be saved too: the order shows it as such. */
  async onSave() {
    if (this.isReadOnly) return
    const { ALERT, ERROR } = this._text
    const { id, detailId } = this._params
    const kind = this.isTroopOrder ? 'TROOP_ORDER' : 'GIRL_ORDER'
    // Brings out the errors of the fields, but its result doesn't stop the save.
    this.form.invalidate()
    const save = () => this._service.updateRecognitionOrderDetail(this.orderDetail!, id, detailId)
    // A failed save returns before the reload, which would replace the choices made so far.
    if (!await act(save, { done: ALERT.SAVED[kind], failed: ERROR[kind] })) return
    this.form.markSubmitted()
    await state.reload()
  }

  toPreviousState() {
    const { id, previousState = 'edit-recognition-order' } = this._params
    return state.go(previousState, { id })
  }

  private get openSections() {
    return this.showsItems ? this.accordion.items : this.accordion.extras
  }
}
