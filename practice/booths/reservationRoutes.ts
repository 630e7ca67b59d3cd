/*
 * Serves a troop's reservations: the list, a single one, its removal, a public schedule and the
 * figures for the dashboard. Apart from the public schedule, the routes that read or remove
 * reservations first settle who is acting and which troop or reservation that role may reach,
 * through troopFor or reservationFor. Entries are built by reservationEntry, and the figures are
 * counted afresh from the reservations at each request.
 */
import type { ReservationType, TroopBoothKpis } from '@/components/booths/boothTypes'
import { day } from '../council/dates'
import { acting, found } from '../server/guard'
import type { Subject } from '../server/subject'
import {
  isConfirmed, removeReservation, removeSlot, reservationEntry, reservationFor, reservationsOf, troopFor,
} from './boothBook'
import { fcfsLimit } from './boothLimits'

const root = '/webapi/api/troops/reservations'

export const routes: Subject = (app, council) => {
  app.get(root, (c) => {
    const troop = troopFor(council, acting(c), c.req.query('troop_id'))
    return c.json({ reservations: reservationsOf(council, troop).map(reservationEntry) })
  })

  // The pattern lets only digits through. Without it this route, which is registered earlier,
  // would also catch "/share" and treat that word as an id.
  app.get(`${root}/:id{[0-9]+}`, c => c.json(reservationEntry(reservationFor(council, acting(c), c.req.param('id')))))

  app.delete(`${root}/:id{[0-9]+}`, (c) => {
    const reservation = reservationFor(council, acting(c), c.req.param('id'))
    removeReservation(council, reservation)
    // A time of a troop's own booth lives and dies with its reservation: statusOf in
    // securedBoothRoutes.ts reads the first reservation of such a slot without a check. A slot of
    // a council booth stays, for other troops to take.
    if (reservation.slot.booth.troop) removeSlot(council, reservation.slot)
    return c.body(null, 204)
  })

  // Open to everybody, so it tells only where and when.
  app.get(`${root}/share`, (c) => {
    const troop = found(council.troops.get(Number(c.req.query('troop_id'))))
    // Dates and times are compared as text, so both need a fixed width with leading zeros: "09:00"
    // sorts before "10:00", but "9:00" would not. The sort works on the new array that filter
    // made. The last step copies named fields only, so a field added to reservationEntry doesn't
    // become public by itself.
    const reservations = reservationsOf(council, troop)
      .filter(reservation => isConfirmed(reservation) && reservation.type !== 'VIRTUAL_DELIVERY')
      .filter(({ slot }) => slot.date >= day(council))
      .sort((a, b) => (a.slot.date + a.slot.start_time).localeCompare(b.slot.date + b.slot.start_time))
      .map(reservationEntry)
      .map(({ booth: { store_name, location_info, address }, timeslot }) =>
        ({ booth: { store_name, location_info, address }, timeslot }))
    return c.json({ name: troop.number, timezone: council.timeZone, reservations })
  })

  app.get('/webapi/api/troops/kpis/booths', (c) => {
    const all = reservationsOf(council, troopFor(council, acting(c), c.req.query('troop_id')))
    // The counts go by the type of the reservation, not of its booth, because the two can differ
    // once the council has taken a booth over.
    const ofType = (type: ReservationType) => all.filter(reservation => reservation.type === type)
    const total = (type: ReservationType) => ofType(type).filter(isConfirmed).length
    const premium = (type: ReservationType) => ofType(type).filter(isConfirmed).filter(({ slot }) => slot.booth.premium).length
    // Counts one exact status, so the three troop_secured figures never overlap.
    const secured = (wanted: string) => ofType('TROOP_SECURED').filter(({ status }) => status === wanted).length
    // Without a lottery the maxima are sent as 0. The requests figure counts lottery reservations
    // of every status: the draw changes a status but not the type, so a troop with one win and one
    // open request has 2 requests.
    const { lottery } = council.boothWindows
    return c.json<TroopBoothKpis>({
      can_view_reservation: true,
      lottery: {
        premium_wins: premium('LOTTERY'),
        total_wins: total('LOTTERY'),
        requests: ofType('LOTTERY').length,
        premium_wins_max: lottery?.premium_wins ?? 0,
        total_wins_max: lottery?.total_wins ?? 0,
        requests_max: lottery?.troop_requests ?? 0,
      },
      fcfs: {
        premium_reservations: premium('FCFS'),
        total_reservations: total('FCFS'),
        premium_reservations_max: fcfsLimit(council).premium_wins,
        total_reservations_max: fcfsLimit(council).total_wins,
      },
      troop_secured: { approved: secured('APPROVED'), pending: secured('PENDING'), denied: secured('DENIED') },
      council_reservations: { premium: premium('COUNCIL_RESERVED'), total: total('COUNCIL_RESERVED') },
    })
  })

  app.get('/webapi/api/orders/tdsisenable', c => c.json(!!acting(c)))
}
