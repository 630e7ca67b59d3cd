/*
 * Adds what is particular to recognition plans to the shared plan routes, and accepts the forms of
 * both the current and the older editor. Items arrive as objects and are stored as catalogue ids:
 * those of a row in groups, the extras in one flat list. The items routes serve the catalogue with
 * the picture under the older field name too. Assigning a plan to the troops writes to
 * council.troopPlans, which the functions of troopPlans read back.
 */
import type { RecognitionItem, RecognitionPlan, RecognitionPlanRow } from '@/components/plans/recognitionPlan'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { itemEntry, offeredItems, type Item } from '../recognitions/itemRecords'
import { found } from '../server/guard'
import type { Subject } from '../server/subject'
import { optionList, planLabels, recognitionPlanEntry } from './planEntries'
import type { StoredRecognitionPlan } from './planRecords'
import { planResource, readRows } from './planResource'
import { planIdsOf } from './troopPlans'

/** The older editor sends one list of items, and whether all or one of them is earned. */
interface SentRow extends Omit<RecognitionPlanRow, 'items_list'> {
  items_list?: RecognitionItem[][] | RecognitionItem[] | null
  select_items_operator?: boolean
}
/**
 * Both lists are retyped so that rows of either editor fit.
 */
type SentPlan = Omit<RecognitionPlan, 'range_items' | 'level_items'> & { range_items?: SentRow[], level_items?: SentRow[] }

const root = '/webapi/api/recognitionplan'
/**
 * The older editor sends extras as rows with a negative id, among the ordinary ones.
 */
const isExtrasRow = (row: SentRow) => Number(row.id) < 0

/** What girls and troops earn for their sales. */
export const routes: Subject = (app, council) => {
  const plans = council.recognitionPlans
  // Each id is looked up in the catalogue, so that a plan can't take in an item that isn't there.
  const idsOf = (items: RecognitionItem[]) => items.map(({ id }) => found(council.recognitionItems.get(Number(id))).id)
  // Flattening makes one list of either form: nested groups lose a level, and a plain list stays
  // as it is.
  const allItemsOf = (row: SentRow) => idsOf((row.items_list ?? []).flat())
  const defaultProceedPlanId = () => [...council.proceedPlans.values()].find(plan => plan.isDefault)?.id ?? 0

  function groupsOf(row: SentRow) {
    // A missing operator marks the current editor, whose lists are groups already. For the older
    // one, items 5 and 8 become one group [[5, 8]] when all are earned, and two groups [[5], [8]]
    // when one is to be chosen. Without items there is no group at all, rather than an empty one.
    if (row.select_items_operator === undefined) return ((row.items_list ?? []) as RecognitionItem[][]).map(idsOf)
    const ids = allItemsOf(row)
    return row.select_items_operator && ids.length ? [ids] : ids.map(id => [id])
  }

  const { named } = planResource<StoredRecognitionPlan, SentPlan>(app, {
    root,
    plans,
    entry: (plan, requestUrl) => recognitionPlanEntry(council, plan, requestUrl),
    read(sent, id, known) {
      const type = known?.type ?? Number(sent.type_id)
      const basis = known?.basis ?? Number(sent.basis_id)
      const isMain = enumHelper.isRecognitionPlanTypeMain(type)
      // The basis chooses the list, as for proceed plans; a list that wasn't sent counts as empty.
      const rows = (enumHelper.isRecognitionPlanBasisLevelType(basis) ? sent.level_items : sent.range_items) ?? []
      // The older editor never sees the stored extras: its own are added to them.
      const extras = sent.extra_items
        ? idsOf(sent.extra_items)
        : [...known?.extras ?? [], ...rows.filter(isExtrasRow).flatMap(allItemsOf)]
      // The link to a proceed plan is made once, for a main plan alone: the one sent, else the
      // default one. Other types store 0, which mainPlansUnder relies on to leave them out. Extras
      // pass through a Set, since the older editor's may repeat stored ones. The set orderedBy is
      // carried over, as without it a plan with orders would seem free to delete.
      return {
        id,
        type,
        basis,
        name: sent.name,
        proceedPlanId: known?.proceedPlanId ?? (isMain ? Number(sent.proceed_plan_id) || defaultProceedPlanId() : 0),
        active: known?.active ?? false,
        isDefault: isMain && sent.is_default,
        isBarPatch: sent.is_barpatch ?? known?.isBarPatch ?? false,
        allowsEarly: sent.allow_early_plan ?? known?.allowsEarly ?? false,
        allowsTroop: sent.allow_troop_plan ?? known?.allowsTroop ?? false,
        rows: readRows(rows.filter(row => !isExtrasRow(row)), { id }, row => ({ groups: groupsOf(row) })),
        extras: [...new Set(extras)],
        orderedBy: known?.orderedBy ?? new Set(),
      }
    },
    keeps: ({ name, orderedBy }) => (orderedBy.size ? `Recognitions have been ordered under ${name}.` : undefined),
  })

  /** A council has one early plan at most. */
  app.get(`${root}/plantypes`, (c) => {
    const hasEarly = [...plans.values()].some(plan => enumHelper.isRecognitionPlanTypeEarly(plan.type))
    // The early type comes first in the labels, so slicing off one option hides it, unless the
    // request asks for all.
    return c.json(optionList(planLabels.recognitionTypes).slice(c.req.query('all') !== 'true' && hasEarly ? 1 : 0))
  })

  /** Averages are a troop's alone. */
  app.get(`${root}/planbasis`, (c) => {
    const isForTroops = enumHelper.isRecognitionPlanTypeTroop(c.req.query('planTypeId'))
    const bases = optionList(planLabels.recognitionBases)
    return c.json(bases.filter(({ value }) => isForTroops || !enumHelper.isRecognitionPlanRangeTypeDecimalBasis(value)))
  })

  function olderEntry(item: Item, requestUrl: string) {
    // The older screens read the picture from image, so the same address is given under both
    // names.
    const entry = itemEntry(item, requestUrl)
    return { ...entry, image: entry.image_url }
  }
  app.get(`${root}/items`, c => c.json(offeredItems(council).map(item => olderEntry(item, c.req.url))))
  app.get(`${root}/item`, c => c.json(olderEntry(found(council.recognitionItems.get(Number(c.req.query('id')))), c.req.url)))

  app.post(`${root}/assigntotroops`, (c) => {
    const { id, type, proceedPlanId } = named(c)
    // A main plan brings its proceed plan along, so that the two ids of a troop stay a matching
    // pair.
    const change = enumHelper.isRecognitionPlanTypeMain(type) ? { proceed: proceedPlanId, main: id } : { troop: id }
    // Going through planIdsOf writes down a troop's default plans as its own; a later change of
    // the defaults no longer reaches that troop.
    for (const troop of council.troops.values()) council.troopPlans.set(troop.id, { ...planIdsOf(council, troop), ...change })
    return c.json(true)
  })
}
