/*
 * Checks the rules for pick-up spans directly and the cupboard form through its screen against a
 * practice server. The screen tests sign in as the council, open the form of one library and work
 * it by its labels. They then look at what is shown and at what reached the server, so a save that
 * was held back shows as an empty list of changes.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { holdBack } from '@practice/testing/answers'
import { pressInRow } from '@practice/testing/lists'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { cutIntoSlots, objectionTo } from './pickUpSlots'

const server = usePractice()

// The last slot takes what is left, even a single minute: 661 is one past the full hour from 600.
test.each([
  [600, 660, [60]],
  [600, 661, [60, 1]],
  [600, 750, [60, 60, 30]],
])('the span from %i to %i gives slots of %j minutes', (start, end, lengths) => {
  expect(cutIntoSlots({ start, end }).map(slot => slot.end - slot.start)).toEqual(lengths)
})

// Eleven o'clock is minute 660, so on the same day a start at 600 is past and one at 690 is still
// ahead. Months count from 0 in Date, which makes 2 March.
test.each([
  ['', 600, 660, 'You must enter a date to add a cupboard time.'],
  ['2027-03-08', 600, 600, 'The start time must be less than the end time.'],
  ['2027-03-07', 600, 900, 'You cannot enter a date in the past.'],
  ['2027-03-07', 690, 900, undefined],
])('%s from %i to %i, asked at eleven on the 7th', (day, start, end, objection) => {
  expect(objectionTo(day, { start, end }, new Date(2027, 2, 7, 11))).toBe(objection)
})

test('the form offers the units of the district chosen last and chooses none; a master cupboard has no order settings', async () => {
  await server.signInAs('council')
  await openScreen('/cupboards')
  await pressInRow('North Fork Library', 'Edit')
  await sees('Gets Its Cookies From')
  const units = () => [...document.querySelectorAll('#serviceUnit option')].map(option => option.textContent)
  const unit = () => document.querySelector<HTMLSelectElement>('#serviceUnit')!.selectedOptions[0]!.text
  await fill('Serves Service Unit', 'Willow Bend')
  // Keeps the answer for South Prairie waiting, so that it can arrive after that of North Fork.
  const answer = holdBack('district=12')
  await fill('District', 'South Prairie')
  // The units of the former district are gone before any answer comes; only the empty choice is
  // left.
  expect(units()).toEqual([''])
  await fill('District', 'North Fork')
  await eventually(() => expect(units()).toContain('Cedar Ridge'))
  // The late answer is let through now and must change nothing.
  answer()
  expect(unit()).toBe('Willow Bend')
  await fill('District', 'South Prairie')
  await eventually(() => expect(units()).toContain('Prairie Rose'))
  // No unit was ever chosen for South Prairie, so none is restored.
  expect(unit()).toBe('')
  await fill('District', 'North Fork')
  await eventually(() => expect(units()).toContain('Cedar Ridge'))
  await fill('Limit', 'Cases per order')
  await sees('At most')
  await press('Yes')
  await seesNoMore(/Gets Its Cookies From|At most/)
  // Turning the cupboard into a master leaves the units alone.
  expect(units()).toContain('Cedar Ridge')
})

test('Enter in the date of a slot doesn\'t save the cupboard without it', async () => {
  await server.signInAs('council')
  await openScreen('/cupboards')
  await pressInRow('North Fork Library', 'Edit')
  await fill('Date', '2099-03-08')
  // The listener sits on the box around the editor, so the event must bubble, and preventDefault
  // only works on a cancelable one.
  const enter = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true })
  document.querySelector('#avt_dateEditor')!.dispatchEvent(enter)
  await flushPromises()
  expect(server.changes()).toEqual([])
})

test('a pick-up time that was entered and not added is saved too, or she hears what it lacks', async () => {
  await server.signInAs('council')
  await openScreen('/cupboards')
  await pressInRow('North Fork Library', 'Edit')
  await fill('Date', '2099-03-08')
  await press('Save')
  // The hours were not touched, so the start isn't below the end and the save is held back.
  await sees('The start time must be less than the end time.')
  expect(server.changes()).toEqual([])
  await fill('From', '10:00 AM')
  await fill('Until', '11:00 AM')
  await press('Save')
  await seesNoMore('Edit Cupboard')
  const { cupboards } = server.practice.council
  const library = [...cupboards.values()].find(({ name }) => name === 'North Fork Library')!
  // 10:00 and 11:00 AM are minutes 600 and 660, a single slot.
  expect(library.slots.at(-1)).toEqual({ day: '2099-03-08', start: 600, end: 660 })
})

test('who has touched the hours of a pick-up time and wants none can save the cupboard', async () => {
  await server.signInAs('council')
  await openScreen('/cupboards')
  await pressInRow('North Fork Library', 'Edit')
  // An hour without a date can't be added, so the form asks instead of objecting.
  await fill('From', '10:00 AM')
  await press('Save')
  await sees('Continue without adding the pick-up time?')
  await press('Continue')
  await seesNoMore('Edit Cupboard')
})
