/*
 * Runs the girl's profile against a practice server, from the figures in its panels to saving
 * orders, activities and cheers. A test either changes the practice records or queues a reply with
 * failNext, then opens the screen and checks what it shows. Some also look at the stored records
 * or the requests that were sent.
 */
import { expect, test } from 'vitest'
import { progressOf } from '@practice/dashboards/dashboardRecords'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { usePractice } from '@practice/testing/usePractice'

/**
 * A function, so that each call looks the girl up again in the practice data of that moment.
 */
const server = usePractice()
const progress = () => progressOf(server.practice.council, server.practice.council.girls.get(10_001)!)

async function openProfile(id = '10001') {
  await server.signInAs('troop')
  await openScreen(`/volunteer/troop/girl-profile/${id}`)
}

test('the panels add her sales up', async () => {
  // With status 200 this queues a made-up reply rather than a failure. Sold is 10 + (5 + 2) + (1 +
  // 2 + 3) = 23, delivered is 4 + 1 = 5, and the balance is 120 - 150 = -30.
  server.practice.failNext('/webapi/api/girls/sales/10001', 200, {
    sales: { quantity: 10, total_owed: 120, amount_paid: 150 },
    booth: { quantity: 5, cookie_share: 2 },
    online_order: { ecard_quantity: 1, biscova_keyed: 2, social_link: 3 },
    girl_delivery: { ecard_quantity: 4, biscova_keyed: null, biscova_social: 1 },
    cookies: [{ id: 1, quantity: 2 }, { id: 2, quantity: 3 }],
    sales_goal: 0,
  })
  await openProfile()
  await sees(/Zoë O'Leary 23\/N\/A SOLD/)
  await sees(/Balance Owed \$-30.00 Booth \/ Cookie Share 7 .* inventory\): 10 .* Packages Delivered 5/)
})

test('what her record lacks is called so', async () => {
  server.practice.failNext('/webapi/api/girls/10001', 200, { first_name: 'Zoë', parent: null })
  await openProfile()
  await sees(/Parent\/Guardian: ?N\/A ?Phone: ?N\/A/)
})

test('other orders are offered only once they are known, and those of unlisted products are kept', async () => {
  progress().otherOrders = { 1: 4, 7: 9 }
  await openProfile()
  await sees('Packages Delivered 13')
  // Queued only after the profile has shown its sales, so that the dialog's request meets the
  // failure and not the page's own.
  server.practice.failNext('/webapi/api/girls/sales/10001')
  await press('Update Other Orders')
  await sees('The orders could not be loaded.')
  expect(document.querySelector<HTMLButtonElement>('dialog [type=submit]')!.disabled).toBe(true)

  await press('Try Again')
  await fill('Lemon Sunrise', '3')
  // 4 + 3: the 9 packages of product 7, which the dialog doesn't list, are left out here but still
  // count in the 16 delivered.
  await sees('Total 7')
  await press('Save')
  await sees('Packages Delivered 16')
  expect(progress().otherOrders).toMatchObject({ 1: 4, 2: 0, 4: 3, 7: 9 })
})

test('a planned activity earns its patch once it is saved as achieved', async () => {
  progress().activities[3]!.achieved = true
  await openProfile()
  await press('Practise what to say')
  // The tick alone changes no patch; People Skills appears after the update.
  await sees('Virtual Patches Goal Setting Zoë\'s Activity Plans')
  await press('Update')
  await sees('Virtual Patches Goal Setting People Skills Zoë\'s')
  expect(server.requests.find(({ method }) => method === 'PATCH')!.body).toContainEqual({ id: 4, girl_id: '10001', achieved: true })

  await press('Remove María Núñez')
  await seesNoMore('What a start')
})

test('without a girl nothing is asked for', async () => {
  await openProfile('')
  await sees('Cannot pass a Girl ID of null.')
  // The toast has been seen by now, so init() has already returned.
  expect(server.requests.filter(({ path }) => /girls|cheers/.test(path))).toEqual([])
})
