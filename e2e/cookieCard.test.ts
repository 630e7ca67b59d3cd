import { expect } from 'vitest'
import { journey } from './journey'

journey('counts cookies with the thumb', async ({ open, page, press, sees, signIn }) => {
  await signIn('troop')
  await sees('Troop Dashboard')
  await open('/control-gallery/orders')
  const box = (name: string) => page.getByRole('textbox', { name: `${name} Packages` })

  await box('Campfire Caramels').tap()
  await page.keyboard.type('12')
  await page.keyboard.press('Enter')
  await page.keyboard.type('8')
  // What was typed counts before the step does.
  await press('One more Peanut Butter Paws Packages')
  expect(await box('Peanut Butter Paws').inputValue()).toBe('9')
  await sees('$288.00')

  await press('Clear Quantities')
  expect(await box('Trail Mints').inputValue()).toBe('0')
  await sees('Packages of other products, which stay as they are: 4')
})
