import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { holdBack } from '@practice/testing/answers'
import { pressInRow } from '@practice/testing/lists'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { cutIntoSlots, objectionTo } from './pickUpSlots'

const server = usePractice()

test.each([
  [600, 660, [60]],
  [600, 661, [60, 1]],
  [600, 750, [60, 60, 30]],
])('the span from %i to %i gives slots of %j minutes', (start, end, lengths) => {
  expect(cutIntoSlots({ start, end }).map(slot => slot.end - slot.start)).toEqual(lengths)
})

test.each([
  ['', 600, 660, 'You must enter a date to add a cupboard time.'],
  ['2027-03-08', 600, 600, 'The start time must be less than the end time.'],
  ['2027-03-07', 600, 900, 'You cannot enter a date in the past.'],
  ['2027-03-07', 690, 900, undefined],
])('%s from %i to %i, asked at eleven on the 7th', (day, start, end, objection) => {
  expect(objectionTo(day, { start, end }, new Date(2027, 2, 7, 11))).toBe(objection)
})

test('the form offers only the units of the district chosen last, and a master cupboard has no order settings', async () => {
  await server.signInAs('council')
  await openScreen('/cupboards')
  await pressInRow('North Fork Library', 'Edit')
  await sees('Gets Its Cookies From')
  const units = () => [...document.querySelectorAll('#serviceUnit option')].map(option => option.textContent)
  const answer = holdBack('district=12')
  await fill('District', 'South Prairie')
  expect(units()).toEqual([])
  await fill('District', 'North Fork')
  await eventually(() => expect(units()).toContain('Cedar Ridge'))
  answer()
  await fill('Limit', 'Cases per order')
  await sees('At most')
  await press('Yes')
  await seesNoMore(/Gets Its Cookies From|At most/)
  expect(units()).toContain('Cedar Ridge')
})

test('Enter in the date of a slot doesn\'t save the cupboard without it', async () => {
  await server.signInAs('council')
  await openScreen('/cupboards')
  await pressInRow('North Fork Library', 'Edit')
  await fill('Date', '2099-03-08')
  const enter = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true })
  document.querySelector('#avt_dateEditor')!.dispatchEvent(enter)
  await flushPromises()
  expect(server.changes()).toEqual([])
})
