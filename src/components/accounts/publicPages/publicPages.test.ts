/*
 * Opens the public pages without signing in and looks for a passage of each. The reading tests
 * also check that the practice server got no request.
 */
import { expect, test } from 'vitest'
import { openScreen, press, sees } from '@practice/testing/screen'
import { usePractice } from '@practice/testing/usePractice'
import { i18n } from '@/services/vocabulary/i18n'

const server = usePractice()

test.each([
  ['privacy-policy', 'Do-Not-Track Signals.'],
  ['coppa-statement', '11. Withdrawing Consent'],
  ['terms-and-conditions', 'I will keep my girl safe'],
  ['terms-of-use', 'DISCLAIM ALL WARRANTIES'],
  ['contact', 'For questions about Biscova'],
  ['not-in-season', 'Oops! Wrenfold Cookie Sale hasn\'t started yet.'],
])('anybody can read /%s, in English, without asking the server', async (page, text) => {
  // With Spanish chosen, finding the English passage shows that the language setting doesn't
  // affect these pages.
  i18n.lang = 'ES'
  await openScreen(`/${page}`)
  await sees(text)
  await sees('Privacy Policy')
  expect(server.requests).toEqual([])
  i18n.lang = 'EN'
})

test('anybody is told that the online store is closed', async () => {
  await openScreen('/shopify-unavailable')
  await sees('Direct Ship Order Sorry, Direct Ship orders are not currently available.')
  expect(server.requests).toEqual([])
})

test('a legal text opens another one in a second window', async () => {
  const opened: unknown[] = []
  // Notes the address and opens nothing; null is also what a browser returns when no window opens.
  window.open = (url) => {
    opened.push(url)
    return null
  }
  await openScreen('/terms-and-conditions')
  await press('Privacy Notice')
  // Only the start and the end of the address are matched, so the host may be anything.
  expect(opened).toEqual([expect.stringMatching(/^http.*\/#\/privacy-policy$/)])
  await sees('I will keep my girl safe')
})
