/*
 * Works out what a girl or a whole troop has earned under an order's plan, and what of it was
 * chosen. `figuresOf` measures the sales, `detailOf` matches them with the plan's rows and extras
 * and lays the stored choices over the result, and `choicesIn` reduces an edited detail to such
 * choices again. Both directions must use the same group ids and item keys, as nothing else ties a
 * stored choice to its place in the plan. Completeness and cost are derived from the detail alone.
 */
import {
  areExtrasComplete, chosenGroup, hasInsufficientSales, isOrderedExtra, isRowComplete, rowsOf,
} from '@/components/recognitions/detailRules'
import type { DetailPlanRow, RecognitionOrderDetail } from '@/components/recognitions/recognitionOrder'
import { toCents } from '@/services/tools/money'
import { utilityHelper } from '@/services/tools/utilityHelper'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { OrderedItem } from '@/widgets/recognitionItems/recognitionItem'
import { pictureUrl } from '../accounts/profiles'
import { countTracked } from '../boothSales/trackedShares'
import { levels } from '../council/data/placeNames'
import type { Council, Girl, Troop } from '../council/model'
import { isGirl } from '../orders/order'
import { countOf } from '../orders/packageCounts'
import { salesOf } from '../orders/sales'
import { earnedExtras, earnedRows, metricOf } from '../plans/earnings'
import { planLabels } from '../plans/planEntries'
import type { RewardRow } from '../plans/planRecords'
import { itemEntry } from './itemRecords'
import type { Choices, StoredRecognitionOrder } from './recognitionOrderRecords'

export const isTroopOrder = ({ plan }: StoredRecognitionOrder) => enumHelper.isRecognitionOrderTypeTroop(plan.type)

/** Whom the order has a detail for. A detail has its seller's id. */
export const sellersOf = (order: StoredRecognitionOrder): (Girl | Troop)[] =>
  (isTroopOrder(order) ? [order.troop] : order.troop.girls)

/** All that plans and patches measure. */
export function figuresOf(council: Council, seller: Girl | Troop) {
  const sales = salesOf(council, seller)
  // For a girl the list holds just her, so `girlsRegistered` is 1 and `girlsSelling` 0 or 1, while
  // the level is still her troop's.
  const [troop, girls] = isGirl(seller) ? [seller.troop, [seller]] : [seller, seller.girls]
  const glutenFree = council.products.find(product => product.code === 'GF')
  return {
    packages: countOf(sales.all),
    level: troop.level,
    girlsRegistered: girls.length,
    girlsSelling: girls.filter(girl => countOf(salesOf(council, girl).all) > 0).length,
    booths: council.orders.ofTroop(troop).filter(order => order.divider && order.to === seller).length,
    virtualShares: countOf(sales.cookieShare),
    trackedShares: countTracked(council, girls),
    glutenFree: sales.all[glutenFree?.id ?? 0],
    online: countOf(sales.shippedEcard) + countOf(sales.shippedKeyed) + countOf(sales.shippedSocial),
  }
}

/** Works out what a girl or the troop has earned by the plan, with the choices made so far. */
export function detailOf(council: Council, order: StoredRecognitionOrder, seller: Girl | Troop, requestUrl: string) {
  const { plan, troop } = order
  const figures = figuresOf(council, seller)
  const choices = order.choices.get(seller.id)
  // Once choices are stored for a seller, even empty ones, nothing is filled in for her any more;
  // otherwise a selection she had cleared would come back.
  const takesFirst = order.isPrefilled && !choices

  /** Troops say how many of everything. A girl gets one of each, unless the older screens ask for more of an extra. */
  const quantityOf = (isExtra: boolean, value?: number | null) => {
    // In a troop of 12 girls the range is 1 to 14. Where this method gives null there is no
    // quantity to ask for, and `costOf` counts the item once.
    if (isTroopOrder(order)) return { min: 1, max: troop.girls.length + 2, value }
    return isExtra ? { value: value ?? 1 } : null
  }

  // Group 0 stands for the extras. Choices are keyed by group and item, as in '31 502', so one
  // item in two groups keeps a size and quantity for each. Items that are gone or inactive are
  // left out, even if they were chosen earlier.
  const itemsOf = (groupId: number, ids: number[]) => ids.flatMap((id): OrderedItem[] => {
    const stored = council.recognitionItems.get(id)
    if (!stored?.is_active) return []
    const item = itemEntry(stored, requestUrl)
    // Filling in gives the first listed size and a quantity of one, but `taken` stays false, so no
    // item comes marked as selected.
    const first = takesFirst ? { size: item.reward?.sizes?.[0]?.id, quantity: 1, taken: false } : {}
    const { size = null, quantity, taken = false } = choices?.items[`${groupId} ${id}`] ?? first
    return [{
      ...item,
      reward: { ...item.reward, selected_size_id: size },
      quantity: quantityOf(groupId === 0, quantity),
      selected: taken,
      mandatory: false,
    }]
  })

  const rowOf = ({ id: rowId, low, high, level, groups }: RewardRow): DetailPlanRow => ({
    ...(level ? { troop_level: levels[level - 1]?.name } : { low, high }),
    items_list: groups.map((ids, place) => {
      // The second group of row 7 is 72. Stored choices refer to these ids, so changing the
      // formula or the order of groups would move them to other groups. Up to ten groups fit in a
      // row: an eleventh in row 7 would be 81, the first of row 8.
      const id = rowId * 10 + place + 1
      // A row with a single group leaves nothing to choose, so that group is selected whatever is
      // stored.
      const isGiven = place === 0 && (takesFirst || groups.length === 1)
      return { id, selected: isGiven || !!choices?.groups.includes(id), items: itemsOf(id, ids) }
    }),
  })

  const isByLevel = enumHelper.isRecognitionPlanBasisLevelType(plan.basis)
  // Rows without groups are dropped, except the last one reached, which still shows how far the
  // seller has come.
  const reached = earnedRows(council, plan, figures).filter((row, place, all) => row.groups.length || place === all.length - 1)
  // Who has reached no range gets the first, which tells that she is below it.
  const rows = (reached.length || isByLevel ? reached : plan.rows.slice(0, 1)).map(rowOf)
  // The extras at the end are the earned ones and those that `isOrderItemSelectable` lets through;
  // the plan's others are left out.
  const earned = earnedExtras(council, plan, figures)
  const person = isGirl(seller) ? seller : troop.leader
  return {
    type_id: plan.type,
    first_name: person.firstName,
    last_name: person.lastName,
    image_url: isGirl(seller) ? pictureUrl(seller) : '',
    girls_registered: figures.girlsRegistered,
    girls_selling: figures.girlsSelling,
    total_sales: figures.packages,
    metric: { id: plan.basis, name: planLabels.recognitionBases[plan.basis - 1]!, value: metricOf(plan, figures) },
    range_items: isByLevel ? [] : rows,
    level_items: isByLevel ? rows : [],
    extra_items: itemsOf(0, plan.extras)
      .filter(item => earned.includes(item.id) || utilityHelper.isOrderItemSelectable(item, plan.type, true)),
  } satisfies RecognitionOrderDetail
}

/**
 * A detail may hold a first range that its seller has not reached. Where sales are insufficient no
 * row counts, which keeps such a range out of completeness and cost.
 */
export const reachedRows = (detail: RecognitionOrderDetail) => (hasInsufficientSales(detail) ? [] : rowsOf(detail))

/**
 * With no reached rows `every` gives true, so the extras alone decide.
 */
export const isComplete = (detail: RecognitionOrderDetail) =>
  reachedRows(detail).every(row => isRowComplete(row, detail.type_id))
  && areExtrasComplete(detail.extra_items ?? [], detail.type_id)

/** In cents. */
export function costOf(detail: RecognitionOrderDetail) {
  const items = [
    ...reachedRows(detail).flatMap(row => chosenGroup(row)?.items ?? []),
    ...detail.extra_items?.filter(item => isOrderedExtra(item, detail.type_id)) ?? [],
  ]
  return items.reduce((cents, { price, reward, quantity }) => {
    // The chosen size's own price goes before the item's: three hoodies in XXL cost three times
    // 23, not 21. A quantity object without a value counts as 0.
    const size = reward?.sizes?.find(({ id }) => id === reward.selected_size_id)
    return cents + toCents(size?.price ?? price) * (quantity ? quantity.value ?? 0 : 1)
  }, 0)
}

/** What is kept of a detail that was sent back. */
export function choicesIn(detail: RecognitionOrderDetail): Choices {
  // Sizes and quantities in groups that were not chosen are dropped here.
  const groups = rowsOf(detail).flatMap(row => chosenGroup(row) ?? [])
  // The extras join as group 0, so their keys, such as '0 505', are the ones `itemsOf` looks up.
  const items = [...groups, { id: 0, items: detail.extra_items }].flatMap(group => (group.items ?? []).map(item =>
    [`${group.id} ${item.id}`, { size: item.reward?.selected_size_id, quantity: item.quantity?.value, taken: item.selected }]))
  return { groups: groups.map(group => group.id), items: Object.fromEntries(items) }
}
