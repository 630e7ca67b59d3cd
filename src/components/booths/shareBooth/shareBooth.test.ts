/*
 * Checks that a failed read shows an error without claiming that there are no booths, and that a
 * retry can succeed.
 */
import { test } from 'vitest'
import { openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { usePractice } from '@practice/testing/usePractice'

const server = usePractice()

test('the public page tells of no booths only after a good answer', async () => {
  // Fails one request only, so "Try Again" gets a real answer.
  server.practice.failNext('/webapi/api/troops/reservations/share')
  await openScreen('/share-booths/1003')
  await sees('An error has occurred')
  await seesNoMore('There are no')
  await press('Try Again')
  await sees('There are no Wrenfold Cookie Booths for Troop 40003 available at this time.')
})
