import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { TroopActions } from './troopService'

/** The parts of a troop's form that the user can change. */
export type Editable = Partial<Record<
  | 'expectedGirls' | 'numberAndUnit' | 'level' | 'proceedPlan' | 'mainPlan' | 'troopPlan' | 'questions' | 'owing' | 'bank'
  | 'primaryContact' | 'alternateContact' | 'notes',
  boolean
>>

const anywhere = (action: TroopActions): Editable => ({
  expectedGirls: action.can_edit && action.require_girls_selling,
  bank: action.can_edit && action.can_edit_bank_info,
  alternateContact: action.can_edit && action.can_manage_alternate_contact,
})

/** In the dialog of the list. Whether a troop owes money is not for districts and service units to say. */
export const editableInDialog = (action: TroopActions, role = ''): Editable => ({
  ...anywhere(action),
  numberAndUnit: action.can_edit && action.can_manage_troop,
  level: action.can_edit && action.can_manage_troop_level,
  proceedPlan: action.can_edit && action.can_manage_proceed_plan,
  mainPlan: action.can_edit && action.can_edit_main_plan,
  troopPlan: action.can_edit && action.can_edit_troop_plan,
  primaryContact: action.can_edit && action.can_manage_primary_contact,
  questions: true,
  owing: !enumHelper.isUserRoleServiceUnit(role) && !enumHelper.isUserRoleDistrict(role),
  notes: true,
})

/** On the page of the troop's own volunteer. */
export const editableOnPage = (action: TroopActions): Editable => ({
  ...anywhere(action),
  level: action.can_manage_troop_level,
  proceedPlan: action.can_manage_proceed_plan,
  mainPlan: action.can_edit_main_plan,
  troopPlan: action.can_edit_troop_plan,
  notes: action.can_edit,
})
