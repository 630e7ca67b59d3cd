/*
 * Translates recognition orders into the flat shape of the older screens and takes their
 * selections back. On the way out `portedOrder` joins the list row with one seller's detail, cut
 * into sections and lines. On the way in `keepSelections` gets the detail from the desk again,
 * writes the sent selections into it and hands it back to be saved. Lines are matched by
 * `RecognitionID`, which is a group's id or, for an extra, the item's, so both directions must
 * agree on it.
 */
import { chosenGroup, isOrderedExtra, isRowComplete, areExtrasComplete } from '@/components/recognitions/detailRules'
import type {
  RecognitionItemEntry, RecognitionOrder, RecognitionSection,
} from '@/components/recognitions/portedRecognitionOrder/portedOrder'
import type { DetailPlanRow, ItemGroup, RecognitionOrderDetail } from '@/components/recognitions/recognitionOrder'
import { fullName } from '@/filters/fullName'
import { utilityHelper } from '@/services/tools/utilityHelper'
import { sizeLabels, type OrderedItem } from '@/widgets/recognitionItems/recognitionItem'
import { may } from '../council/rights'
import { isTroopOrder, reachedRows, sellersOf } from './orderDetails'
import type { RecognitionDesk } from './RecognitionDesk'
import type { StoredRecognitionOrder as Order } from './recognitionOrderRecords'

/** An order as the older list has it. */
export function portedRow(desk: RecognitionDesk, order: Order, entry = desk.entry(order)): RecognitionOrder {
  // `portedOrder` passes in the entry it already has; other callers leave it to the default.
  const { actions } = entry
  // Levels above 1 may review all orders at once, but committing them all also needs the right to
  // submit.
  const reviews = desk.level > 1
  return {
    id: order.id,
    district_desc: entry.district_desc,
    serviceunit_desc: entry.service_unit_desc,
    troop_desc: entry.troop_desc,
    orderType: entry.type,
    orderDate: entry.order_date,
    orderCost: entry.total_cost,
    orderStatus: entry.order_status,
    change_orderstatus: actions.saveable,
    delete_permission: actions.deletable,
    show_commit: actions.submittable,
    show_uncommit: actions.unsubmittable,
    show_review: !entry.read,
    reviewall_permission: reviews,
    commitall_permission: reviews && may(desk.role, 'has_permission_submit_recognition_order'),
    uncommit_permission: may(desk.role, 'has_permission_unsubmit_recognition_order'),
  }
}

/** An order as the older dialog has it, with the selections of one girl or of the troop. */
export function portedOrder(desk: RecognitionDesk, order: Order, sellerId = sellersOf(order)[0]?.id): RecognitionOrder {
  const entry = desk.entry(order)
  const sales = [...entry.girl_orders, ...entry.troop_orders].reduce((sum, row) => sum + row.total_sales, 0)
  // An order by girls in a troop without girls has no seller. It then has no detail, and the
  // selections are left out of the answer.
  const detail = sellerId ? desk.detail(order, sellerId) : undefined
  const registered = order.troop.girls.length
  // A troop order has no row for each girl to count, so the number comes from the troop's detail.
  const selling = isTroopOrder(order) ? detail!.girls_selling : entry.girl_orders.filter(row => row.total_sales).length
  // With no girls the average is '0.00' instead of a division by zero; sales of 250 among 8 girls
  // give '31.25'.
  const average = (girls: number) => (girls ? sales / girls : 0).toFixed(2)
  return {
    ...portedRow(desk, order, entry),
    troop_id: order.troop.id,
    selectedPlanType: order.plan.type,
    recognitionPlan_name: order.plan.name,
    girls_reg: registered,
    girls_selling: selling,
    troop_sales: sales,
    sales_registered: average(registered),
    sales_selling: average(selling),
    girls: entry.girl_orders.map(row =>
      ({ GirlID: row.id, Name: fullName(row), NeedsReview: !row.read, NeedsReviewForSelection: !row.is_complete })),
    girl_id: sellerId,
    currentGirl_id: sellerId,
    ...detail && selectionsOf(detail),
  }
}

function selectionsOf(detail: RecognitionOrderDetail): Partial<RecognitionOrder> {
  // These ids are just positions among the reached rows, 1, 2, 3, so they cannot be used to find a
  // row when the selections come back.
  const rows = reachedRows(detail).map((row, place) => ({ row, id: place + 1, section: sectionOf(row, detail.type_id) }))
  // A single row with a troop level makes this a detail by level: that row fills `troop_level`,
  // and `ranges` stays empty.
  const level = rows.find(({ row }) => row.troop_level)
  // Each extra passes through `lineOf` as a group of one under its item's id; then `IsExtraItem`
  // and `Quantity` are replaced. An extra that is not ordered shows 0, which `keepSelections`
  // reads back as not taken.
  const extras = detail.extra_items ?? []
  return {
    currentGirlName: fullName(detail),
    curSelectedGirlTotalSales: `[Sales - ${detail.total_sales}]`,
    curSelectedGirlHasRecognitions: rows.length ? '' : '(no recognitions earned yet)',
    ranges: level ? [] : rows.map(({ row, id, section }) => ({ ...section, RangeID: id, Low: row.low, High: row.high })),
    troop_level: level ? { ...level.section, LevelID: level.id, LevelName: level.row.troop_level } : null,
    extraItem_list: {
      NeedsSelection: !areExtrasComplete(extras, detail.type_id),
      Items: extras.map(item => ({
        ...lineOf({ id: item.id, items: [item] }),
        IsExtraItem: utilityHelper.isOrderItemSelectable(item, detail.type_id, true),
        Quantity: isOrderedExtra(item, detail.type_id) ? item.quantity?.value ?? 1 : 0,
      })),
    },
  }
}

/**
 * `SelectionType` is true for a row with exactly one group, where there is nothing to choose
 * between.
 */
const sectionOf = (row: DetailPlanRow, orderType: unknown): RecognitionSection => ({
  NeedsSelection: !isRowComplete(row, orderType),
  SelectionType: row.items_list?.length === 1,
  SelectedItemRecognitionID: chosenGroup(row)?.id,
  Items: row.items_list?.map(lineOf),
})

/** The older screens know no groups: each stands there as one item, with one size and one quantity. */
function lineOf({ id, items: given }: Omit<ItemGroup, 'selected'>): RecognitionItemEntry {
  const items = given ?? []
  // The first item that shows a size supplies the sizes for the whole line, while picture and
  // quantity come from the group's first item. `SizeID` is null when no size is needed and 0 when
  // one is still to be chosen.
  const { reward } = items.find(utilityHelper.isOrderItemShowSize) ?? {}
  return {
    RecognitionID: id,
    RecognitionName: items.map(item => item.item_name).join(' + '),
    ImageUrl: items[0]?.image_url,
    Image: null,
    IsExtraItem: Boolean(items[0]?.quantity),
    Quantity: items[0]?.quantity?.value,
    SizeID: reward ? reward.selected_size_id ?? 0 : null,
    Varieties: reward?.sizes?.map(size => ({ SizeId: size.id!, SizeName: sizeLabels[size.type_id - 1]! })) ?? [],
  }
}

/** Keeps the selections that the older dialog sends, for the girl whose they are. */
export function keepSelections(desk: RecognitionDesk, order: Order, sent: RecognitionOrder) {
  // In a request to switch girls `girl_id` is the next one, so the selections belong to
  // `currentGirl_id`. For a troop order that field holds the troop's id.
  const sellerId = Number(sent.currentGirl_id)
  // Names, prices and sizes come from this detail; the sent order adds only its selections.
  const detail = desk.detail(order, sellerId)
  const sections = [...sent.ranges ?? [], sent.troop_level]
  const take = (item: OrderedItem, line?: RecognitionItemEntry) => {
    // A size id that is not among the item's own sizes is dropped, and the item is left without a
    // size.
    const size = item.reward?.sizes?.find(({ id }) => id === line?.SizeID)
    item.reward = { ...item.reward, selected_size_id: size?.id }
    // A quantity that is missing, zero, negative or not a number becomes undefined, which also
    // makes `selected` false below.
    const quantity = Number(line?.Quantity) > 0 ? Number(line!.Quantity) : undefined
    if (item.quantity) item.quantity.value = quantity
    item.selected = Boolean(line?.IsExtraItem && quantity)
  }
  const lineFor = (id: number, section?: RecognitionSection | null) => section?.Items?.find(line => line.RecognitionID === id)

  for (const group of reachedRows(detail).flatMap(row => row.items_list ?? [])) {
    // The section is found by the line it contains, as its own id is only a position. If none has
    // the group, the group and its items lose their selections.
    const section = sections.find(section => lineFor(group.id, section))
    group.selected = section?.SelectedItemRecognitionID === group.id
    group.items?.forEach(item => take(item, lineFor(group.id, section)))
  }
  // Extras are looked up in their own list, so an item id that equals some group's id cannot be
  // mistaken for it.
  for (const item of detail.extra_items) take(item, lineFor(item.id, sent.extraItem_list))
  desk.save(order, sellerId, detail)
}
