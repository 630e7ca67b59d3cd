/*
 * Lets those who may edit a council booth manage its time slots, one by one or by a rule that
 * stands for many. timesOf turns such a rule into single times, and the route adds those for which
 * the booth is free. Every change passes boothToEdit first, while reading asks only for an acting
 * user.
 */
import type { BoothTime, BoothTimeSlot, BoothTimeSlotRule } from '@/components/booths/boothTypes'
import { showDay } from '@/services/tools/days'
import { toMinutes, toServerTime } from '@/services/tools/minutes'
import { day } from '../council/dates'
import type { Council } from '../council/model'
import { acting, found, invalid, refuse } from '../server/guard'
import type { Subject } from '../server/subject'
import { addSlot, checkedTime, inOrder, isFreeAt, isTaken, removeSlot, timeOf } from './boothBook'
import type { Slot } from './boothRecords'
import { boothToEdit } from './boothRoutes'

const root = '/webapi/api/booths/timeslots'

/**
 * The order of the tests matters: a slot that one troop has and others wished for is BOOKED. A
 * slot with nothing but denied wishes is AVAILABLE again.
 */
export const slotEntry = (slot: Slot): BoothTimeSlot => ({
  id: slot.id,
  ...timeOf(slot),
  status: isTaken(slot) ? 'BOOKED' : slot.reservations.some(({ status }) => status === 'REQUESTED') ? 'REQUESTED' : 'AVAILABLE',
})

/** The times that a rule stands for, from today on. */
function timesOf(council: Council, rule: BoothTimeSlotRule): BoothTime[] {
  const { months, days, dates = [], start_time, end_time, duration } = rule
  if (dates.some(date => date > 31)) invalid('A month has 31 days at most.')
  const length = Number(duration)
  const first = toMinutes(start_time)
  // Only whole appointments count. From 10:00 to 13:00 with 50 minutes each, 180 / 50 = 3.6 gives
  // 3: at 10:00, 10:50 and 11:40. The last ends at 12:30 and the rest of the time stays unused.
  const count = Math.floor((toMinutes(end_time) - first) / length)
  // Written this way round so that NaN, which comes from a duration that isn't a number, is
  // refused too; count <= 0 would let it pass.
  if (!(count > 0)) invalid('No appointment fits between the start time and the end time.')
  const says = (date: string, format: string) => showDay(date, format).toUpperCase()
  // Looks at today and the 299 days after it, less than a year, so no calendar day comes up twice.
  // The month must match, and then either the weekday or the day of the month: MARCH with SATURDAY
  // and 1 gives every Saturday in March and also the 1st.
  return Array.from({ length: 300 }, (_, distance) => day(council, distance))
    .filter(date => months.includes(says(date, 'MMMM')))
    .filter(date => days.includes(says(date, 'dddd')) || dates.includes(Number(says(date, 'D'))))
    .flatMap(date => Array.from({ length: count }, (_, i) =>
      ({ date, start_time: toServerTime(first + i * length), end_time: toServerTime(first + (i + 1) * length) })))
}

export const routes: Subject = (app, council) => {
  const slotOf = (id: unknown) => found(council.boothSlots.get(Number(id)))

  app.get(root, (c) => {
    acting(c)
    return c.json(inOrder(found(council.booths.get(Number(c.req.query('booth_id')))).slots).map(slotEntry))
  })

  app.post(root, async (c) => {
    const rule = await c.req.json<BoothTimeSlotRule>()
    const booth = boothToEdit(c, council, rule.booth_id)
    // Times that are not free are left out without a word, and the request fails only if none
    // remains. All are tested before the first is added, which works because the times of one rule
    // follow each other and never overlap.
    const times = timesOf(council, rule).filter(time => isFreeAt(booth, time))
    if (!times.length) refuse('These times are over, or the booth has them already.')
    for (const time of times) addSlot(council, booth, time)
    return c.body(null, 204)
  })

  app.get(`${root}/:id`, (c) => {
    acting(c)
    return c.json(slotEntry(slotOf(c.req.param('id'))))
  })

  app.put(`${root}/:id`, async (c) => {
    const slot = slotOf(c.req.param('id'))
    // Called for its check; the slot must not be touched before it.
    boothToEdit(c, council, slot.booth.id)
    Object.assign(slot, checkedTime(await c.req.json()))
    return c.body(null, 204)
  })

  app.delete(root, async (c) => {
    const slots = (await c.req.json<{ ids: number[] }>()).ids.map(slotOf)
    // Everything is looked up and checked before the first removal, so one booked slot in the list
    // keeps all the others as well.
    for (const slot of slots) boothToEdit(c, council, slot.booth.id)
    if (slots.some(isTaken)) refuse('A time that a troop has booked can\'t be deleted.')
    for (const slot of slots) removeSlot(council, slot)
    return c.body(null, 204)
  })
}
