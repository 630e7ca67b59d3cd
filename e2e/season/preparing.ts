/*
 * Brings a troop and its girl from nothing to packages in hand, through the same screens that
 * people use. `setUpTroop` comes first, since it makes the plans and sends the invitations whose
 * links the two registrations open. The initial order needs the girl on the troop's list, and
 * handing packages to her needs that order's stock.
 */
import type { Journey } from '../journey'
import { choosePassword, fillHomeAddress, lastLinkTo } from '../steps/accountSteps'
import { beginTransferTo, bookDelivery } from '../steps/orderSteps'
import { addGirl, addTroop } from '../steps/organisationSteps'
import { makePlans } from '../steps/planSteps'
import { ada, mira, miraInFull, password, troopNumber } from './cast'

/** The bottle's range is narrow: a sale that is lost or counted twice earns something else. */
export async function setUpTroop(office: Journey) {
  // The plans come before the troop, which names one of them. With 72 packages the troop stays in
  // the first row, at 0.7; the girl's 61 lie just above 60 and so earn the bottle.
  await makePlans(office, {
    proceeds: { name: 'Spring Proceeds', upTo: [['99.99', '0.7'], ['5000', '0.85']] },
    rewards: { name: 'Spring Rewards', upTo: [['60', 'Trail Journal'], ['62', 'Water Bottle'], ['999', 'Camp Lantern']] },
  })
  const unit = office.practice.council.units.values().next().value!.name
  await addTroop(office, { number: troopNumber, unit, plan: 'Spring Proceeds', leader: ada, invites: true })
  await addGirl(office, troopNumber, mira)
}

export async function registerLeader(leader: Journey) {
  // Reads the newest link mailed to this address, so the invitation must have been sent by now.
  await leader.open(lastLinkTo(leader, ada.email))
  await fillHomeAddress(leader)
  await leader.fill('Phone', '4065550142')
  await choosePassword(leader.page, password)
  await leader.press('Submit')
  await leader.sees(`Cookie Program, ${ada.firstName}!`)
  await leader.signIn(ada.email, password)
}

export async function registerGirl(girl: Journey) {
  await girl.open(lastLinkTo(girl, mira.email))
  await girl.page.getByLabel('Yes').check()
  await girl.fill('Phone', '4065550143')
  // Unlike the leader, she picks a name to sign in with, since the mail address isn't her own.
  await girl.fill('Username', mira.username)
  await choosePassword(girl.page, password)
  await girl.press('Submit')
  await girl.sees('You\'ve successfully registered!')
  await girl.signIn(mira.username, password)
}

/** Cases by product. */
export async function placeInitialOrder(leader: Journey, cases: Record<'girl' | 'booth', Record<string, number>>) {
  const { page, open, press, fill, sees } = leader
  await open('/orders/initial-troop/')
  for (const [row, products] of [[miraInFull, cases.girl], ['Booth', cases.booth]] as const) {
    // The row has to be opened before its fields can be filled; their labels begin with the row's
    // name.
    await page.getByRole('main').getByRole('button', { name: row }).click()
    for (const [product, count] of Object.entries(products)) await fill(`${row} ${product} Cases`, String(count))
  }
  await page.getByLabel('READY FOR REVIEW').first().check()
  await press('Save')
  await sees('Order Saved and Submitted Successfully.')
  // The delivery can be booked only for an order that is saved and submitted.
  await bookDelivery(leader)
}

export async function handToGirl(leader: Journey, packages: Record<string, number>) {
  await beginTransferTo(leader, miraInFull)
  // These counts are single packages, not cases as in the initial order.
  for (const [product, count] of Object.entries(packages)) await leader.tap(`${product} Regular`, String(count))
  await leader.tap('Save')
  await leader.sees('successfully saved.')
}
