/*
 * Works out which plans a troop has and which ones it could be given. A troop's ids come from
 * council.troopPlans or, without an entry there, from the defaults at that moment, and are then
 * looked up in the two plan maps. The id 0 stands for no plan throughout. Defaults are found step
 * by step, as the main plan depends on the proceed plan and the early plan on both.
 */
import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { Council, Troop } from '../council/model'
import type { Plan, StoredProceedPlan, StoredRecognitionPlan, TroopPlanIds } from './planRecords'

/**
 * A plan is absent when its id is 0 or when it has been deleted since.
 */
export interface TroopPlans {
  proceed?: StoredProceedPlan
  main?: StoredRecognitionPlan
  early?: StoredRecognitionPlan
  troop?: StoredRecognitionPlan
}

/** The plans that a troop has. One that was never given any, as an imported one, has the default plans. */
export function plansOf(council: Council, { id }: Pick<Troop, 'id'>): TroopPlans {
  const { proceedPlans, recognitionPlans } = council
  const ids = council.troopPlans.get(id) ?? defaultPlanIds(council)
  return {
    proceed: proceedPlans.get(ids.proceed),
    main: recognitionPlans.get(ids.main),
    early: recognitionPlans.get(ids.early),
    troop: recognitionPlans.get(ids.troop),
  }
}

/**
 * The same plans as ids, with 0 in place of a deleted plan.
 */
export function planIdsOf(council: Council, troop: Pick<Troop, 'id'>): TroopPlanIds {
  const plans = plansOf(council, troop)
  const idOf = (plan?: Plan) => plan?.id ?? 0
  return { proceed: idOf(plans.proceed), main: idOf(plans.main), early: idOf(plans.early), troop: idOf(plans.troop) }
}

function defaultPlanIds(council: Council): TroopPlanIds {
  const proceed = [...council.proceedPlans.values()].find(plan => plan.isDefault)?.id ?? 0
  // A default main plan counts here only if it belongs to the default proceed plan.
  const main = mainPlansUnder(council, proceed).find(plan => plan.isDefault)?.id ?? 0
  return { proceed, main, early: plansOnOffer(council, proceed, main).early?.id ?? 0, troop: 0 }
}

/**
 * An id of 0 has to give an empty list: early and troop plans store 0 as their proceed plan and
 * would match it.
 */
export const mainPlansUnder = (council: Council, proceedPlanId: number) =>
  [...council.recognitionPlans.values()].filter(plan => proceedPlanId && plan.proceedPlanId === proceedPlanId)

/** The active recognition plans that go with a proceed plan. Who opts out has only those that the main plan allows. */
export function plansOnOffer(council: Council, proceedPlanId: number, mainPlanId: number) {
  const active = [...council.recognitionPlans.values()].filter(plan => plan.active)
  const kind = council.proceedPlans.get(proceedPlanId)?.recognitionType
  const main = council.recognitionPlans.get(mainPlanId)
  // Under a full plan both extras are open; under an opt-out plan the main plan's own permission
  // decides, so without a main plan there are none; any other kind has none.
  const allows = (permission?: boolean) => enumHelper.isProceedPlanRecognitionTypeFull(kind)
    || (enumHelper.isProceedPlanRecognitionTypeOptOut(kind) && permission)
  // Early plans also need the council's preference, which troop plans don't.
  const hasEarly = council.preferences.allows_early_recognition_plan && allows(main?.allowsEarly)
  return {
    main: mainPlansUnder(council, proceedPlanId).filter(plan => plan.active),
    early: hasEarly ? active.find(plan => enumHelper.isRecognitionPlanTypeEarly(plan.type)) : undefined,
    troop: allows(main?.allowsTroop) ? active.filter(plan => enumHelper.isRecognitionPlanTypeTroop(plan.type)) : [],
  }
}

/** Whether any plan holds this item of the catalogue. */
export const isInAPlan = (council: Council, itemId: number) => [...council.recognitionPlans.values()]
  .some(({ rows, extras }) => extras.includes(itemId) || rows.some(row => row.groups.flat().includes(itemId)))
