/*
 * Follows cookies on their way between two owners, checking the screen as well as the stock in the
 * practice council. One journey goes from a troop to a girl through a lost connection, a receipt
 * and a later change; the other goes from a cupboard to a troop and meets the limits of the form
 * and of the stock.
 */
import { expect } from 'vitest'
import { deskJourney, journey } from './journey'
import { beginTransferTo } from './steps/orderSteps'

journey('moves cookies from the troop to a girl, prints the receipt and finds the new stock on both sides', async (user) => {
  const { signIn, goOutdoors, tap, press, sees, page, practice, expectError } = user
  // The request that is cut off below leaves a network error in the browser, which would otherwise
  // count against the journey.
  expectError(/ERR_/)
  const troop = practice.council.troops.get(1001)!
  const girl = troop.girls[3]!
  const name = `${girl.firstName} ${girl.lastName}`
  // The numbers are taken before anything moves, since the stock objects are read again after each
  // save.
  const before = [troop.stock[1], girl.stock[1]] as [number, number]
  const mints = page.getByRole('textbox', { name: 'Trail Mints Regular' })

  await signIn('troop')
  await sees('Troop Dashboard')
  await goOutdoors()
  await beginTransferTo(user, name)
  await tap(mints, '12')
  await tap('Order Notes', 'Für Zoë, 李娜 🍪')

  // Going back with unsaved entries asks first. After the cancel, the 12 must still be in the
  // form, as the later check shows.
  await page.goBack()
  await sees('Are you sure you want to leave this page?')
  await press('Cancel')

  // Just the first save loses its connection; the next request goes through.
  await page.route('**/orders/transfer', route => route.abort('connectionreset'), { times: 1 })
  await press('Save')
  await sees('Please save again')
  expect(await mints.inputValue()).toBe('12')
  // Two quick clicks may make one order only: a second one would move 24 packages, not 12.
  await page.getByRole('button', { name: 'Save' }).dblclick()
  await sees('Transfer order 4070001 successfully saved.')
  await sees('Transfer Order 4070001')
  expect([troop.stock[1], girl.stock[1]]).toEqual([before[0] - 12, before[1] + 12])

  // Adds up the packages of all kinds, so a stock of { 1: 5, 2: 7 } gives 12.
  const sum = (stock: Record<number, number>) => Object.values(stock).reduce((all, packages) => all + packages, 0)
  // The receipt tells the stock that the screen shows, and that is read anew after a save.
  for (const { stock } of [troop, girl]) await sees(`${sum(stock)} Packages`)
  // The wait for the popup starts along with the click, so that a window that opens at once isn't
  // missed.
  const [receipt] = await Promise.all([page.waitForEvent('popup'), press('Print Receipt')])
  for (const text of ['Für Zoë, 李娜 🍪', `${sum(troop.stock)} PACKAGES`, `${sum(girl.stock)} PACKAGES`, name]) {
    await receipt.getByText(text).waitFor()
  }
  const paper = await receipt.pdf({ format: 'Letter' })
  // Latin-1 turns each byte into one character, which makes the binary file searchable. The word
  // boundary leaves out "/Type /Pages", so one match means one sheet.
  expect(paper.toString('latin1').match(/\/Type \/Page\b/g)).toHaveLength(1)
  await receipt.close()

  await page.reload()
  await sees(name)
  await mints.fill('3')
  await press('Save')
  await sees('Transfer order 4070001 successfully updated.')
  // The change replaces the first amount and doesn't add to it: counted from the start, 3 packages
  // have moved, so 9 of the 12 went back.
  expect([troop.stock[1], girl.stock[1]]).toEqual([before[0] - 3, before[1] + 3])
})

deskJourney('gives a troop cases from the own cupboard, as long as there are any', async ({
  signIn, open, press, fill, sees, seesNoMore, page, practice,
}) => {
  const cupboard = practice.council.cupboards.get(502)!
  const troop = practice.council.troops.get(1003)!
  // Small enough for the third case to fail: at twelve packages to a case, 3 cases need 36 of the
  // 30.
  cupboard.stock[1] = 30
  troop.stock = { 1: 700 }

  await signIn('cupboard')
  await sees('Dashboard')
  await open('/orders/transfer/')
  await sees('North Fork Fire Hall')
  await press('Open the lists')
  await page.getByRole('option', { name: 'Troop 40003' }).click()
  await press('Apply')
  // The keyboard goes on from where the lists were.
  await expect.poll(() => page.locator(':focus').getAttribute('aria-label')).toBe('Open the lists')
  await page.getByRole('textbox', { name: 'Trail Mints Cases' }).fill('3')
  // These are 23 characters, 8 over the limit; the shorter number that follows has 8.
  await fill('Receipt Number', 'Receipt 12/7-b of May 3')
  await press('Save')
  await sees('At most 15 characters')
  await fill('Receipt Number', 'A 12/7-b')
  await press('Save')
  await sees('This transaction will increase the receiving Troop\'s financial responsibility.')
  await press('Yes')
  await sees('There are only 30 packages of Trail Mints to give.')

  await page.getByRole('textbox', { name: 'Trail Mints Cases' }).fill('2')
  await press('Save')
  await press('Yes')
  await sees('Transfer order 4070001 successfully saved.')
  // Two cases are 24 packages: 30 - 24 leaves 6, and 700 + 24 makes 724. The refused attempt has
  // moved nothing.
  expect([cupboard.stock[1], troop.stock[1]]).toEqual([6, 724])

  await press('Make Another Transfer')
  await seesNoMore('Transfer Order 4070001')
  await sees('Choose who receives the cookies.')
})
