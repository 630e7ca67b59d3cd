/*
 * Plays a whole season with four people, each in a browser session of their own, and checks that
 * the books balance. The steps come from the season folder and must run in this order, since each
 * uses what the one before left on the server. The council has other troops with their own sales,
 * so its figures are taken before and after, and only the growth is compared. The new troop starts
 * from nothing, so its figures are compared as they are.
 */
import { expect } from 'vitest'
import { deskJourney, type Journey } from './journey'
import { ada, mira, miraInFull, password, troopNumber } from './season/cast'
import { booksOf, cardShows, financialSummary, openDashboard, readMoney, shows } from './season/figures'
import { handToGirl, placeInitialOrder, registerGirl, registerLeader, setUpTroop } from './season/preparing'
import { bookBooth, orderAndPay, passDaysUntil, sellAtBooth, sendEcard } from './season/selling'
import { bookDeposit, orderReward, takeGirlsCash } from './season/settling'

// The season on paper:      Trail Mints, $6   Golden Fields, $7   packages   worth   paid by card
// Mira's initial order                   24                   -         24    $144
// handed to her later                    10                   2         12     $74            $25
// sold at the booth                      20                   5         25    $155             $7
// left with the troop                     6                   5         11     $71
// the troop's initial order              60                  12         72    $444            $32
const [mints, fields] = ['Trail Mints', 'Golden Fields']

/** In cents. The troop keeps 70 for each package. */
const settled = {
  'Total Sales': 44_400,
  'Troop Proceeds': 5040,
  'Council Proceeds': 39_360,
  'Credits': 3200,
  'Deposits': 36_160,
  'Debt': 0,
  'Amount Collected': 39_360,
  'Balance Due': 0,
}

deskJourney('a new troop and its girl go through a season, and no package or cent is lost or made', async (office) => {
  const { council } = office.practice
  const leader = await office.another('phone')
  const girl = await office.another('phone')
  const customer = await office.another('phone')
  await office.signIn('council')
  // Must be read before the troop exists, or its own figures would be subtracted from themselves.
  const before = { books: booksOf(council), money: await readMoney(office), charges: council.charges.length }

  await setUpTroop(office)
  // The two can register side by side, as each has an invitation and a page of their own.
  await Promise.all([registerLeader(leader), registerGirl(girl)])
  // A case holds 12 packages: 2 cases for the girl make 24, and 4 for the booth make 48, together
  // 72.
  await placeInitialOrder(leader, { girl: { [mints]: 2 }, booth: { [mints]: 3, [fields]: 1 } })
  await handToGirl(leader, { [mints]: 10, [fields]: 2 })
  await sendEcard(girl)
  await orderAndPay(customer, { [mints]: 3, [fields]: 1 }, '$25.00')
  const boothDay = await bookBooth(leader)

  await passDaysUntil(boothDay, [office, leader, girl])
  // Everyone signs in anew once the days have passed.
  await Promise.all([office.signIn('council'), leader.signIn(ada.email, password), girl.signIn(mira.username, password)])
  await sellAtBooth(leader, { all: { [mints]: 20, [fields]: 5 }, oneByCard: fields })
  await checkGirlsDashboard(girl)
  await checkTroopsDashboard(leader)

  // What she still owes: $144 and $74 make $218, less the $25 that her customer paid by card.
  await takeGirlsCash(leader, '193')
  // $444 less the troop's 72 times $0.70, which is $50.40, leaves $393.60. Less $32 paid by card,
  // $361.60 remains to be deposited.
  await bookDeposit(office, '361.60')
  await orderReward(leader, 'Water Bottle')

  await openDashboard(girl)
  await shows(girl.page.getByRole('main'), { 'Amount Paid': '$218.00', 'Balance Owed': '$0.00' })
  expect(await readMoney(leader)).toEqual(settled)
  // Cents are whole numbers, so the differences are exact.
  const grown = Object.entries(await readMoney(office)).map(([name, cents]) => [name, cents - before.money[name]!])
  expect(Object.fromEntries(grown)).toEqual(settled)

  const troop = [...council.troops.values()].at(-1)!
  // The stocks of all other holders must be as before. The girl ends with 24 + 10 + 20 = 54 of
  // product 1 and 2 + 5 = 7 of product 8, the 61 packages credited to her.
  expect(booksOf(council)).toEqual({
    stocks: {
      ...before.books.stocks,
      [`Troop ${troopNumber} (${troop.id})`]: { 1: 6, 8: 5 },
      [`${miraInFull} (${troop.girls[0]!.id})`]: { 1: 54, 8: 7 },
    },
    accounts: { ...before.books.accounts, [troopNumber]: expect.objectContaining({ balanceDue: 0 }) },
  })
  // The array must match in length, so a third charge would fail the test.
  expect(council.charges.slice(before.charges)).toMatchObject([{ cents: 2500, state: 'charged' }, { cents: 700, state: 'charged' }])
}, 240_000)

/** Her customer's four packages are among those that she was given, and count once. */
async function checkGirlsDashboard(girl: Journey) {
  // Booth packages count as credited to her but not as owed: 61 less the booth's 25 leaves 36,
  // worth $218.
  await openDashboard(girl)
  await girl.sees(/Sales credited to me: 61$/)
  await girl.sees(/Packages sold \(from on hand inventory\): 4$/)
  const figures = { 'Total Owed': '$218.00', 'Amount Paid': '$25.00', 'Balance Owed': '$193.00', 'Booth': '25' }
  await shows(girl.page.getByRole('main'), figures)
}

async function checkTroopsDashboard(leader: Journey) {
  await openDashboard(leader)
  await cardShows(leader, 'INVENTORY: TOTAL ORDERED', ['72', '0'])
  // All but the 11 packages on hand count as sold: $444 less $71 is $373.
  await cardShows(leader, 'TOTAL SOLD', ['61', '$373.00', '0', '$0.00'])
  await cardShows(leader, 'TOTAL ON HAND', ['11', '$71.00'])
  // Nothing is deposited yet, so the balance is still the full $361.60.
  await shows(financialSummary(leader), { 'Credits': '$32.00', 'Deposits': '$0.00', 'Balance Due': '$361.60' })
  await leader.page.getByText('Girl Financial Responsibility').click()
  await shows(leader.page.locator('.salesGrids > dl'), {
    'Initial Order #': '24',
    'Net Transfer #': '12',
    'Total Owed': '$218.00',
    'Amount Collected': '$25.00',
    'Balance Due': '$193.00',
  })
}
