import { mapById } from '../council/ids'
import type { Records } from '../council/records'
import { firstProceedPlans, firstRecognitionPlans, firstTroopPlans } from './firstPlans'

/** A row holds for a range of the plan's metric, or for a troop level. */
export interface PlanRow { id: number, low?: number, high?: number, level?: number }

export interface ProceedRow extends PlanRow {
  /** Dollars a package. */
  proceed: number
  glutenFree: boolean
}

export interface RewardRow extends PlanRow {
  /** Ids of the catalogue's items. One group is chosen, with all of its items. */
  groups: number[][]
}

/** `type` and `basis` are the app's codes, which differ between the two kinds of plans. */
export interface Plan<Row = PlanRow> {
  id: number
  name: string
  type: number
  basis: number
  active: boolean
  isDefault: boolean
  rows: Row[]
}

export interface StoredProceedPlan extends Plan<ProceedRow> {
  recognitionType: number
  notes: string
}

export interface StoredRecognitionPlan extends Plan<RewardRow> {
  /** Of a main plan; else 0. */
  proceedPlanId: number
  extras: number[]
  isBarPatch: boolean
  /** Of a main plan under an opt-out plan: its troops take part in these too. */
  allowsEarly: boolean
  allowsTroop: boolean
  /** The troops that have a recognition order under it. */
  orderedBy: Set<number>
}

/** Ids of plans; 0 is none. */
export interface TroopPlanIds { proceed: number, main: number, early: number, troop: number }

declare module '../council/model' {
  interface Council {
    proceedPlans: Map<number, StoredProceedPlan>
    recognitionPlans: Map<number, StoredRecognitionPlan>
    /** By troop id. To be read with `plansOf`. */
    troopPlans: Map<number, TroopPlanIds>
    /** The proceed plans of the service units that have one, by unit id. */
    unitPlans: Map<number, number>
  }
}

export const records: Records = {
  proceedPlans: () => mapById(firstProceedPlans()),
  recognitionPlans: () => mapById(firstRecognitionPlans()),
  troopPlans: council => new Map([...council.troops.keys()].map((id, place) => [id, firstTroopPlans(place)])),
  unitPlans: council => new Map([...council.units.keys()].slice(0, 2).map(id => [id, 66])),
}
