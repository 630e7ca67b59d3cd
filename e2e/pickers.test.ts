/*
 * Walks through the troop picker's three steps on a narrow screen, turns the phone in the middle
 * of the last one, and checks that nothing chosen or typed gets lost.
 */
import { expect } from 'vitest'
import { journey } from './journey'

journey('finds a troop step by step, also when the phone is turned', async ({ page, signIn, open, sees }) => {
  await signIn('council')
  await page.waitForURL(/dashboard/)
  await open('/booths/reservations')
  const picker = page.locator('.velTroopSelection')
  const dialog = page.getByRole('dialog')
  const step = (name: string) => dialog.getByRole('button', { name }).click()

  await picker.getByRole('button', { name: 'DISTRICT' }).click()
  await dialog.getByRole('option', { name: 'South Prairie' }).click()
  await step('Next')
  await dialog.getByRole('option', { name: 'Lantern Hill' }).click()
  await step('Next')
  await dialog.getByRole('searchbox').fill('18')

  await page.setViewportSize({ width: 844, height: 390 })
  // Looked up in the picker, not in the dialog, while the screen is wide: the choice of the second
  // step must still be selected.
  await picker.getByRole('option', { name: 'Lantern Hill', selected: true }).waitFor()
  await page.setViewportSize({ width: 390, height: 844 })

  // One option is left only if the search for 18 outlived both turns.
  await expect.poll(() => dialog.getByRole('option').count()).toBe(1)
  await dialog.getByRole('option', { name: 'Troop 40018' }).click()
  await step('Apply')
  await dialog.waitFor({ state: 'hidden' })
  await sees('This Troop has no booth reservations.')
  await picker.getByText('40018').filter({ visible: true }).first().waitFor()
})
