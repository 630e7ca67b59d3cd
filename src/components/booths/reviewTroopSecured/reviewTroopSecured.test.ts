/*
 * Drives the review screen against a practice server, covering denial, change of time, deletion
 * and the limits of a service unit. Each test signs in and opens the screen through openAs, then
 * works by visible labels and texts, and turns to the server or the service for what the screen
 * cannot show. Failures are brought about either by the server failing one request or by a spy
 * that rejects once.
 */
import { expect, test, vi } from 'vitest'
import { pressInRow } from '@practice/testing/lists'
import { rewriteAnswers } from '@practice/testing/answers'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { usePractice } from '@practice/testing/usePractice'
import { FailedAnswer } from '@/services/requests/http'
import { reviewTroopSecuredBoothService as service } from './reviewTroopSecuredBoothService'

const server = usePractice()

async function openAs(username: string) {
  await server.signInAs(username)
  await openScreen('/booths/review-troop-secured')
}

test('a denial needs a reason, which is sent as it was typed', async () => {
  await openAs('council')
  await press('Deny')
  await fill('Reason', '  ')
  await press('Save')
  await sees('Reason is required.')
  await fill('Reason', ' Taken ')
  await seesNoMore('Reason is required.')
  await press('Save')
  await sees(/troop 40001 .* booth St. Anne's Parish Hall - .* from 4:00 PM - 6:00 PM has been denied/)
  // The single body proves two things: the attempt with a blank reason sent nothing, and the
  // spaces around the accepted one were kept.
  expect(server.changes().map(({ body }) => body)).toEqual([{ is_approved: false, reason: ' Taken ' }])
})

test('a time must end after it starts, and its dialog stays when the save fails', async () => {
  await openAs('council')
  await press('Change Time')
  // The end is left alone here, so the start is no longer before it and the save is refused
  // without a request.
  await fill('Start Time', '06:00 PM')
  await press('Save')
  await sees('End Time cannot be ealier than Start Time.')
  await fill('End Time', '10:00 PM')
  // Reading and saving a slot share one path, so the path of the dialog's earlier read serves to
  // make the save fail. Only the next request is hit, and the second Save goes through.
  server.practice.failNext(server.requests.find(({ path }) => path.includes('/timeslots/'))!.path)
  await press('Save')
  await sees('An error has occurred')
  await press('Save')
  await seesNoMore('Edit Booth Time')
  await sees('6:00 PM - 10:00 PM')
})

test('a reason stays in its dialog when the denial fails', async () => {
  await openAs('council')
  await press('Deny')
  await fill('Reason', 'The store is closed.')
  // Rejects a single call in place of the real request, so the denial fails without reaching the
  // server.
  vi.spyOn(service, 'updateStatus').mockRejectedValueOnce(new FailedAnswer({ method: 'POST', url: '' }, 500))
  await press('Save')
  await sees('An error has occurred')
  expect(document.querySelector('textarea')?.value).toBe('The store is closed.')
})

test('a requested time is deleted after a question', async () => {
  await openAs('council')
  await pressInRow('Denied', 'Delete')
  await press('Yes')
  await seesNoMore('Denied')
  // The other request must survive, which shows that only the chosen row went.
  await sees(/Ice Rink.*Pending/)
})

test('times outside the lists show in the dialog', async () => {
  await openAs('council')
  // 05:15 lies before the first choice, 06:00, and 23:00 after the last, 22:00, so neither stands
  // in the lists of review.ts.
  rewriteAnswers('/timeslots/', text => JSON.stringify({ ...JSON.parse(text), start_time: '05:15', end_time: '23:00' }))
  await press('Change Time')
  await sees(/Start Time.* 05:15 AM .*End Time.* 11:00 PM/)
})

test('a service unit decides for its own troops alone, and only reads the request', async () => {
  await openAs('serviceunit')
  await press('Approve')
  await sees(/sent to troop 40001 .* has been approved/)
  const slot = [...server.practice.council.boothSlots.values()].find(({ booth }) => booth.troop?.number === '40002')!
  // Hands the slot to another troop directly on the server. The approval is then sent through the
  // service, past the screen, so the 400 is the server's own refusal.
  slot.booth.troop = server.practice.council.troops.get(1005)
  await expect(service.updateStatus(slot.id, { is_approved: true, reason: '' })).rejects.toMatchObject({ status: 400 })
  await press('Booth Details')
  await sees(/To Review Troop Secured Booths Booth Details.*Troop Contact/)
  await seesNoMore('Next')
})
