/*
 * Turns a council's booking windows and a troop's reservation counts into plain records of labels
 * and figures, without asking the server or keeping state. Each window passes through one helper,
 * which writes its two ends as text, asks isClosed about the current moment and adds the maximums.
 * The counts are split into premium and the rest, except for the troop's own booths, which are
 * told by status. A part that is absent from the input gives no card, whereas an absent date or
 * maximum still shows, as N/A.
 */
import dayjs from 'dayjs'
import type { BoothPreferences, BoothWindow, TroopBoothKpis } from '../boothTypes'
import { showStamp } from '../parts/clock'

export interface BoothWindowCard { label: string, closed: boolean, figures: Record<string, string | number> }

export interface BoothKpiCard {
  /** Which of the troop's reservations it stands for. */
  key: 'LOTTERY' | 'FCFS' | 'TROOPSECURED' | 'COUNCILRESERVATIONS'
  label: string
  value?: number
  items: Record<string, number>
}

/** At the very moment of its start or its end, a window is closed. */
export const isClosed = ({ start_timestamp, end_timestamp }: BoothWindow, now = dayjs()) =>
  !(now.isAfter(start_timestamp) && now.isBefore(end_timestamp))

/**
 * An absent stamp gives N/A, and "2026-02-01T09:00:00" gives "Feb 01 @ 09:00 AM".
 */
function show(stamp?: string) {
  if (!stamp) return 'N/A'
  const { day, time } = showStamp(stamp, 'MMM DD')
  return `${day} @ ${time}`
}

function windowCard(label: string, window: BoothWindow, maximums: Record<string, number | null | undefined>): BoothWindowCard {
  // Whether it is closed is settled when the card is built, so a card that is kept does not follow
  // the clock. A maximum of 0 reads N/A just as null does, because of the ||.
  return {
    label,
    closed: isClosed(window),
    figures: {
      'Opens On:': show(window.start_timestamp),
      'Closes On:': show(window.end_timestamp),
      ...Object.fromEntries(Object.entries(maximums).map(([name, most]) => [name, most || 'N/A'])),
    },
  }
}

/** One group for the lottery and one for the first-come windows, as far as the council has them. */
export function windowCards({ lottery, fcfs }: BoothPreferences): BoothWindowCard[][] {
  const lotteryCard = lottery && windowCard('Lottery', lottery, {
    'Max Requests': lottery.troop_requests,
    'Max Premium Wins': lottery.premium_wins,
    'Max Total Wins': lottery.total_wins,
  })
  // The number comes from the place in the list, counted from 1, so dropping a window renumbers
  // those after it.
  const fcfsCards = (fcfs ?? []).map((window, i) => windowCard(`First Come, First Served - Reservation ${i + 1}`, window, {
    'Max Premium Reservations': window.premium_wins,
    'Max Total Reservations': window.total_wins,
  }))
  // A group without cards is left out, so a council without windows gives an empty list.
  return [lotteryCard ? [lotteryCard] : [], fcfsCards].filter(group => group.length)
}

export function kpiCards(kpis: TroopBoothKpis): BoothKpiCard[] {
  const { lottery, fcfs, troop_secured: secured, council_reservations: reserved } = kpis
  // The rest is a bare difference: 5 in total with 2 premium leaves 3, and 1 with 2 leaves -1.
  const split = (total = 0, premium = 0) =>
    ({ value: total, items: { 'Premium': premium, 'Non-premium': total - premium } })
  const cards: (BoothKpiCard | undefined)[] = [
    lottery && { key: 'LOTTERY', label: 'Lottery Wins', ...split(lottery.total_wins, lottery.premium_wins) },
    fcfs && { key: 'FCFS', label: 'First Come First Served', ...split(fcfs.total_reservations, fcfs.premium_reservations) },
    secured && {
      key: 'TROOPSECURED',
      label: 'Troop Secured',
      items: { Approved: secured.approved, Pending: secured.pending, Denied: secured.denied },
    },
    reserved && { key: 'COUNCILRESERVATIONS', label: 'Council Reservations', ...split(reserved.total, reserved.premium) },
  ]
  // An absent part has left a gap in the list, and the empty array in its place makes flatMap drop
  // it.
  return cards.flatMap(card => card ?? [])
}
