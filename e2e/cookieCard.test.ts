/*
 * Checks typing and tapping of package counts on a phone, where Enter moves on to the next field.
 * What is typed must reach the sum and the field before the next action uses it.
 */
import { expect } from 'vitest'
import { journey } from './journey'

journey('counts cookies with the thumb', async ({ open, page, press, sees, signIn, practice: { council } }) => {
  await signIn('troop')
  await sees('Troop Dashboard')
  await open('/orders/damaged/')
  await press('One more Trail Mints')
  await page.getByLabel('Order notes').fill('Crushed')
  await press('Save')
  await page.waitForURL('**/#/orders/damaged/70001')
  // A product that this screen doesn't list.
  council.orders.get(70_001)!.packages[9] = 4
  await page.reload()
  const box = (name: string) => page.getByRole('textbox', { name: `${name} Packages` })

  // The 12 goes to Campfire Caramels, and Enter moves to Peanut Butter Paws, which takes the 8.
  // The press makes that 9; had the typed 8 not counted yet, it would be 1.
  await box('Campfire Caramels').tap()
  await page.keyboard.type('12')
  await page.keyboard.press('Enter')
  await page.keyboard.type('8')
  // What was typed counts before the step does.
  await press('One more Peanut Butter Paws Packages')
  expect(await box('Peanut Butter Paws').inputValue()).toBe('9')
  await sees('$132.00')

  // Clearing covers the products on the screen, and the 4 packages written into the record above
  // must survive it.
  await press('Clear Quantities')
  expect(await box('Trail Mints').inputValue()).toBe('0')
  await sees('Packages of other products, which stay as they are: 4')
})

journey('Enter leads from one girl\'s count to the next', async ({ open, page, signIn, tap, practice: { council } }) => {
  await signIn('troop')
  await open('/orders/virtual/')
  const [first, second] = council.troops.get(1001)!.girls.map(({ firstName }) => page.getByLabel(`Total for ${firstName}`).first())
  await tap(first!, '3')
  await page.keyboard.press('Enter')
  await page.keyboard.type('2')
  expect([await first!.inputValue(), await second!.inputValue()]).toEqual(['3', '2'])
})
