/*
 * Checks the rules that turn a stored event into form data and back, the reasons that lock an
 * event, and how the form's end day follows its beginning. The rules are called directly; the form
 * is mounted with a mocked save.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import VelDatePicker from '@/forms/VelDatePicker.vue'
import EventForm from './EventForm.vue'
import { bodyOf, entryOf, lockOf } from './eventRules'
import type { EventRecord } from './eventService'

const stored: EventRecord = { ID: 7, text: 'Rally', startDate: '2027-03-12T00:00:00', endDate: '2027-03-14T23:59:59.999', ownerId: 1 }

test('an event ends with its last day, however often it is saved', () => {
  const once = bodyOf(entryOf(stored), stored)
  const saved = { ...stored, ...once }
  // Months count from 0 here, so the end is one millisecond before 15 March: the last moment of
  // the 14th.
  expect(once).toEqual({
    ID: 7, text: 'Rally', description: '', startDate: new Date(2027, 2, 12).getTime(), endDate: new Date(2027, 2, 15).getTime() - 1,
  })
  // The second round starts from milliseconds instead of date texts and must not move the end by a
  // day.
  expect(bodyOf(entryOf(saved), saved)).toEqual(once)
})

test.each([
  [{ is_automated: true, can_edit: true }, 'Unable to edit automated calendar events.'],
  [{ can_edit: false }, 'Only Council users and Admins can edit calendar events.'],
  [{}, undefined],
])('an event with %o', (flags, lock) => {
  expect(lockOf({ ...stored, ...flags })).toBe(lock)
})

test.each([
  ['a new event', '', '2027-01-10'],
  ['a stored one', '2027-01-17', '2027-01-17'],
])('the end of %s that moved with its beginning moves back with it', async (_, end, expected) => {
  const save = vi.fn()
  const form = mount(EventForm, { props: { title: '', entry: { text: 'Rally', start: '2027-01-15', end, description: '' }, save } })
  // The first picker is the beginning. Going to the 20th passes the stored end of the 17th; going
  // back to the 10th must restore it.
  for (const day of ['2027-01-20', '2027-01-10']) await form.getComponent(VelDatePicker).setValue(day)
  await form.get('form').trigger('submit')
  expect(save).toHaveBeenCalledWith(expect.objectContaining({ start: '2027-01-10', end: expected }))
})
