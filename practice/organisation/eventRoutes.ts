/*
 * Serves the calendar of events. Entered events live in `council.events` and can be changed by
 * staff; the season's dates are worked out from the preferences at each request and are marked as
 * automated, so they can't be edited here. The list joins both kinds, and a plain table of
 * important dates shows the season's alone.
 */
import dayjs from 'dayjs'
import { html } from 'hono/html'
import type { EventBody, EventList, EventRecord } from '@/components/organisation/eventManagement/eventService'
import { showDay } from '@/services/tools/days'
import type { Council } from '../council/model'
import { isStaff, staff } from '../council/staff'
import { acting, found, refuse } from '../server/guard'
import type { Subject } from '../server/subject'
import { idsAfter } from './register'

/** The troops' dates among the preferences, with their kinds. */
function seasonDates({ preferences: { order_dates, recognition_order_dates } }: Council) {
  const dates = [
    { ownerId: 2, text: 'Initial orders due', day: order_dates.troop_due_date },
    { ownerId: 3, text: 'Early recognition orders due', day: recognition_order_dates.troop_early_order_due_date },
    { ownerId: 4, text: 'Recognition orders due', day: recognition_order_dates.troop_main_order_due_date },
    { ownerId: 5, text: 'The sale ends', day: order_dates.troop_end_date },
  ]
  // Dates that aren't set drop out first, which is what allows the sort to take `day` as present.
  return dates.filter(({ day }) => day).sort((a, b) => a.day!.localeCompare(b.day!))
}

/**
 * Local time without an offset, in the same form as the season's dates below.
 */
const stamp = (time: number) => dayjs(time).format('YYYY-MM-DDTHH:mm:ss.SSS')

export const routes: Subject = (app, council) => {
  const { events } = council
  const nextId = idsAfter(events)

  app.get('/webapi/api/events', (c) => {
    const mayEdit = isStaff(acting(c))
    const entered = [...events.values()].map(({ id, text, start, end, description }): EventRecord =>
      ({ ID: id, text, description, startDate: stamp(start), endDate: stamp(end), ownerId: 1, is_automated: false, can_edit: mayEdit }))
    // The season's dates have no time of day, so each covers its whole day, from midnight to the
    // last second. Their kind serves as the id too.
    const automated = seasonDates(council).map(({ ownerId, text, day }): EventRecord =>
      ({ ID: ownerId, text, ownerId, startDate: `${day}T00:00:00`, endDate: `${day}T23:59:59`, is_automated: true, can_edit: false }))
    return c.json<EventList>({ items: [...automated, ...entered], usercanaddevent: mayEdit })
  })

  app.post('/webapi/api/events', async (c) => {
    acting(c, ...staff)
    const { ID, text, startDate: start, endDate: end, description } = await c.req.json<EventBody>()
    if (!text) refuse('Please enter the event\'s name.')
    // Written as a negation so that a missing start or end is refused too, since comparing with
    // undefined is false. An event may end at the moment it begins.
    if (!(start <= end)) refuse('An event can\'t end before it begins.')
    // Without an ID the event is new. With one, it must exist already, and the entry is then
    // replaced as a whole.
    const id = ID === undefined ? nextId() : found(events.get(ID)).id
    events.set(id, { id, text, start, end, description })
    return c.json({ ID: id })
  })

  app.post('/webapi/api/events/delete', (c) => {
    acting(c, ...staff)
    events.delete(found(events.get(Number(c.req.query('id')))).id)
    return c.body(null, 204)
  })

  // Open to whoever is signed in: `acting` is called for its check, and its result only lets the
  // page follow.
  app.get('/legacy/importantdates/index', c => acting(c) && c.html(html`
    <table>
      <thead><tr><th>Date</th><th>What happens</th></tr></thead>
      <tbody>${seasonDates(council).map(({ day, text }) => html`<tr><td>${showDay(day, 'MMMM D, YYYY')}</td><td>${text}</td></tr>`)}</tbody>
    </table>`))
}
