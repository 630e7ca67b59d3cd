import { expect } from 'vitest'
import type { Journey } from '../journey'

export interface Named { firstName: string, lastName: string, email?: string }

interface NewTroop { number: string, unit: string, plan: string, leader: Required<Named>, invites?: boolean }

/** The words of a journey, said to the dialog that lies on top. */
export function inDialog({ page }: Journey) {
  const dialog = page.locator('.velOverlay[open]').last()
  const field = (label: string) => dialog.getByLabel(label).and(page.locator('input, select')).first()
  return {
    // While a contact is looked up or plans are loaded, no field takes a key.
    fill: (label: string, text: string) =>
      expect.poll(() => field(label).fill(text).then(() => field(label).inputValue()), { timeout: 20_000 }).toBe(text),
    choose: (label: string, option: string) => field(label).selectOption({ label: option }),
    tick: (label: string) => field(label).check(),
    press: (name: string) => dialog.getByRole('button', { name }).first().click(),
  }
}

export async function addTroop(office: Journey, { number, unit, plan, leader, invites }: NewTroop) {
  const form = inDialog(office)
  await office.open('/troops')
  await office.press('Add New Troop')
  await form.fill('Troop Number', number)
  await form.choose('Level', 'Robins')
  await form.choose('Service Unit', unit)
  await form.choose('Proceed Plan', plan)
  await form.fill('Email', leader.email)
  await form.fill('First Name', leader.firstName)
  await form.fill('Last Name', leader.lastName)
  if (invites) await form.tick('Create User Account')
  await form.press('Save')
  await office.page.getByRole('dialog').first().waitFor({ state: 'hidden' })
}

/** With her caregiver's address, she is invited to an account. */
export async function addGirl(office: Journey, troop: string, { firstName, lastName, email }: Named) {
  const form = inDialog(office)
  await office.open(`/troopgirls?troop=${troop}`)
  await office.press('Add New Girl')
  await form.fill('First Name:', firstName)
  await form.fill('Last Name:', lastName)
  await form.choose('Troop:', troop)
  if (email) {
    await form.fill('Email', email)
    await form.tick('Create User Account')
  }
  await form.press('Save')
  await office.page.getByRole('dialog').first().waitFor({ state: 'hidden' })
}
