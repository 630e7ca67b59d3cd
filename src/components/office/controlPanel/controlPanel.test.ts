/*
 * Opens the control panel pages as an admin against the practice server and checks both what they
 * show and what they send. A prepared answer for one path stages a refusal, an empty result or a
 * missing key. The card test is one long visit, in which each part goes on from the screen the
 * last one left.
 */
import { expect, test } from 'vitest'
import { useCardFields } from '@practice/testing/cardFields'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { usePractice } from '@practice/testing/usePractice'
import { globalSetting } from '@/app/config'

const server = usePractice()
const fillCard = useCardFields()

test.each([
  ['/cp-archivelinks', 'Initialize Archive Links', '-1 - All', 'archivelinks', 'Initialize archive links complete'],
  ['/cp-dashboard', 'Refresh Dashboard', '1 - Silver Creek Council', 'dashboard', 'scheduled for refresh'],
  ['/cp-cache', 'Clear Council Cache', '1 - Silver Creek Council', 'clearcouncilcache', 'Cache is Cleared'],
])('%s needs a council and tells what became of its job', async (address, button, council, action, done) => {
  const path = `/webapi/api/controlpanel/${action}`
  await server.signInAs('admin')
  await openScreen(address)
  await sees(council)
  await press(button)
  await sees('Please select a council')
  await fill('Council', council)
  // Prepared only after the press without a council, so that the first real request meets the
  // refusal and the second one succeeds.
  server.practice.failNext(path, 500, { Message: 'Not now.' })
  await press(button)
  await sees('Not now.')
  await press(button)
  await sees(done)
  // Two requests: the refused one and its repetition. The press without a council must not have
  // added a third. The id is the start of the entry's text, so "-1 - All" gives "-1".
  expect(server.sentBy('POST')).toMatchObject(Array(2).fill({ path, query: { id: council.split(' ')[0] } }))
})

test('the global cache needs no council', async () => {
  await server.signInAs('admin')
  await openScreen('/cp-cache')
  await press('Clear Global Cache')
  await sees('Global Cache is Cleared')
  expect(server.changes()).toMatchObject([{ method: 'POST', path: '/webapi/api/controlpanel/clearglobalcache' }])
})

test('the card test shows a refusal, and no fields for a council whose key is missing', async () => {
  // Set before the screen opens, because the test environment is chosen at the start and its key
  // is fetched as soon as the councils are loaded.
  globalSetting.creditCardDevPublicKey = 'test-key'
  await server.signInAs('admin')
  await openScreen('/cc-integration')
  await fill('Order Amount', '2.00')
  await fillCard('declined')
  await press('Submit')
  await sees('Payment Failed. Response Code : 05 Response Message : The card was declined.')
  expect(server.sentBy('POST')).toMatchObject([{ body: { id: 100, amount: '2.00', council_id: '0', zip_code: '59011' } }])

  await press('OK')
  // Status 200 with {} has no status, code or errors, so the page can call it neither paid nor
  // failed.
  server.practice.failNext(server.sentBy('POST')[0]!.path, 200, {})
  await fillCard('declined')
  await press('Submit')
  await sees('the card may have been charged')

  await press('OK')
  // The fields for the test environment were on the screen until now; they must go although no new
  // key comes.
  server.practice.failNext('/webapi/api/controlpanel/creditCardKey')
  await fill('Council', 'Silver Creek Council')
  await sees('The card key of this council could not be loaded.')
  await seesNoMore('Card Number')
})
