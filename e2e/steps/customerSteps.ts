/*
 * Steps around customers for the end-to-end journeys: saving a contact, moving the wizard of
 * e-cards on, and entering an order form through a mailed link.
 */
import type { Journey } from '../journey'
import { lastLinkTo } from './accountSteps'
import type { Named } from './organisationSteps'

export async function addContact({ open, tap, sees }: Journey, { firstName, lastName, email }: Required<Named>) {
  await open('/contacts')
  await tap('Add Contact')
  await tap('First Name', firstName)
  await tap('Last Name', lastName)
  await tap('Email', email)
  await tap('Save')
  await sees(`${firstName} ${lastName}`)
}

export const nextEcardStep = ({ page }: Journey) => page.locator('.wizardButtons').getByRole('button', { name: 'Next' }).click()

/** From a customer's mail to her order form. */
export async function followEcard(customer: Journey, email: string) {
  // The link comes out of the mail, so the mail must have been sent before this step runs.
  await customer.open(lastLinkTo(customer, email))
  await customer.fill('Enter your Email Address', email)
  await customer.page.getByLabel('I\'m not a robot').check()
  await customer.press('Submit')
}
