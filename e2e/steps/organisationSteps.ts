/*
 * Sets up troops and girls through the office's dialogs, for journeys that need them. Both steps
 * speak to the form through one small vocabulary bound to the topmost dialog, and end when the
 * dialog is hidden.
 */
import type { Journey } from '../journey'

export interface Named { firstName: string, lastName: string, email?: string }

interface NewTroop { number: string, unit: string, plan: string, leader: Required<Named>, invites?: boolean }

/** The words of a journey, said to the dialog that lies on top. */
export function inDialog({ page, tap }: Journey) {
  // A locator is looked up at each action, so the words may be made before the dialog opens.
  const dialog = page.locator('.velOverlay[open]').last()
  // A label also matches by a part of its text, so the search is narrowed to inputs and selects,
  // and the first of them is taken.
  const field = (label: string) => dialog.getByLabel(label).and(page.locator('input, select')).first()
  return {
    fill: (label: string, text: string) => field(label).fill(text),
    tap: (label: string, text: string) => tap(field(label), text),
    choose: (label: string, option: string) => field(label).selectOption({ label: option }),
    tick: (label: string) => field(label).check(),
    press: (name: string) => dialog.getByRole('button', { name }).first().click(),
  }
}

export async function addTroop(office: Journey, { number, unit, plan, leader, invites }: NewTroop) {
  const form = inDialog(office)
  await office.open('/troops')
  await office.press('Add New Troop')
  await form.tap('Troop Number', number)
  await form.choose('Level', 'Robins')
  await form.choose('Service Unit', unit)
  await form.choose('Proceed Plan', plan)
  await form.tap('Email', leader.email)
  await form.tap('First Name', leader.firstName)
  await form.tap('Last Name', leader.lastName)
  if (invites) await form.tick('Create User Account')
  await form.press('Save')
  // Waiting for the dialog to go keeps the next step from running into a save that is still under
  // way.
  await office.page.getByRole('dialog').first().waitFor({ state: 'hidden' })
}

/** With her caregiver's address, she is invited to an account. */
export async function addGirl(office: Journey, troop: string, { firstName, lastName, email }: Named) {
  const form = inDialog(office)
  await office.open(`/troopgirls?troop=${troop}`)
  await office.press('Add New Girl')
  await form.tap('First Name:', firstName)
  await form.tap('Last Name:', lastName)
  await form.choose('Troop:', troop)
  // Without an address the girl is saved with no account.
  if (email) {
    await form.tap('Email', email)
    await form.tick('Create User Account')
  }
  await form.press('Save')
  await office.page.getByRole('dialog').first().waitFor({ state: 'hidden' })
}
