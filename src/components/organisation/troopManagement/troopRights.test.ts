/*
 * Checks which parts of the form a right opens, in the dialog and on the volunteer's page. Each
 * row of the table is tried four times: in both places, with `can_edit` and without it.
 */
import { expect, test } from 'vitest'
import { editableInDialog, editableOnPage, type Editable } from './troopRights'

/**
 * Names the open parts in the order of the object's keys, which the expected lists must follow.
 * False and undefined both count as closed.
 */
const partsOf = (editable: Editable) => Object.entries(editable).flatMap(([part, isOpen]) => (isOpen ? part : []))
const inAnyDialog = ['questions', 'owing', 'notes']

test.each([
  // the right; what it opens in the dialog, on the volunteer's page, and there without `can_edit`
  ['show_banking_info', [], [], []],
  ['can_edit_bank_info', ['bank'], ['bank'], []],
  ['require_girls_selling', ['expectedGirls'], ['expectedGirls'], []],
  ['can_manage_alternate_contact', ['alternateContact'], ['alternateContact'], []],
  ['can_manage_primary_contact', ['primaryContact'], [], []],
  ['can_manage_troop', ['numberAndUnit'], [], []],
  ['can_manage_troop_level', ['level'], ['level'], ['level']],
  ['can_manage_proceed_plan', ['proceedPlan'], ['proceedPlan'], ['proceedPlan']],
  ['can_edit_main_plan', ['mainPlan'], ['mainPlan'], ['mainPlan']],
  ['can_edit_troop_plan', ['troopPlan'], ['troopPlan'], ['troopPlan']],
])('%s opens %j and nothing else', (right, inDialog, onPage, withoutEdit) => {
  const action = { can_edit: true, [right]: true }
  expect(partsOf(editableInDialog(action))).toEqual([...inDialog, ...inAnyDialog])
  expect(partsOf(editableOnPage(action))).toEqual([...onPage, 'notes'])
  // Without `can_edit` a right opens nothing in the dialog, but the page still lets level and
  // plans follow their own rights.
  expect(partsOf(editableInDialog({ [right]: true }))).toEqual(inAnyDialog)
  expect(partsOf(editableOnPage({ [right]: true }))).toEqual(withoutEdit)
})

test('whether a troop owes is not for a district or a service unit to say', () => {
  expect(['Council', 'District', 'Service Unit'].filter(role => editableInDialog({}, role).owing)).toEqual(['Council'])
})
