/*
 * Builds the pair of plans that later steps rely on: a proceed plan by average sales, then a
 * recognition plan under it, and at last the switch that activates them together. The order
 * matters, as each part is made on the screen that the one before it leaves.
 */
import type { Page } from 'playwright-core'
import type { Journey } from '../journey'

/** Each range's maximum, with the dollars for a package or the reward. */
interface Plan { name: string, upTo: [max: string, earned: string][] }

export const activeBox = (page: Page, plan: string) => page.getByRole('region', { name: plan }).getByLabel('Active').first()

/** Makes a proceed plan with its main recognition plan, and switches both on. */
export async function makePlans({ page, open, press, fill, sees }: Journey, { proceeds, rewards }: Record<'proceeds' | 'rewards', Plan>) {
  const dialog = page.getByRole('dialog')
  const inDialog = (name: string) => dialog.getByRole('button', { name, exact: true }).click()

  await open('/manage-plans')
  await press('Create Proceed Plan')
  await fill('Plan Name', proceeds.name)
  await page.getByLabel('Full Recognition').check()
  await page.getByLabel('Proceed Metric').selectOption('Average per Girl Selling')
  for (const [i, [max, proceed]] of proceeds.upTo.entries()) {
    // The form starts with one row, so two ranges press the button once and fill rows 1 and 2.
    if (i) await press('Add Range')
    await fill(`Max of row ${i + 1}`, max)
    await fill(`Proceed of row ${i + 1}`, proceed)
  }
  await press('Save')

  await press('Add Recognition Plan')
  await sees(`Proceed Plan: ${proceeds.name}`)
  await fill('Plan Name', rewards.name)
  for (const [max, item] of rewards.upTo) {
    await press('Add Items to a new row')
    await dialog.getByLabel('Max').fill(max)
    await dialog.getByLabel(item).check()
    await inDialog('Add')
    await inDialog('Save')
    await sees(`(${item})`)
  }
  await press('Save')
  // The number in the address shows that the plan is stored; leaving earlier could overtake the
  // save.
  await page.waitForURL(/recognition-plan\/\d+/)
  await press('Manage Plans')

  await press('Page 2')
  // This click opens a dialog, where the recognition plan is chosen before the activation is
  // saved.
  await activeBox(page, proceeds.name).click()
  await dialog.getByRole('combobox').selectOption(rewards.name)
  await inDialog('Save')
  await sees('Successfully activated proceed plan.')
}
