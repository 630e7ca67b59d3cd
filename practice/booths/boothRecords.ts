import type {
  BoothContact, BoothPlace, BoothReservedFor, BoothTime, BoothWindow, LotteryWindow, ReservationStatus, ReservationType,
} from '@/components/booths/boothTypes'
import { day } from '../council/dates'
import type { Packages, Role, Troop } from '../council/model'
import type { Records } from '../council/records'
import { beginBooths } from './firstBooths'

export interface Booth extends BoothPlace {
  id: number
  /** How its slots are given out. */
  type: ReservationType
  premium: boolean
  active: boolean
  /** Whose own it is, unless it is the council's. */
  troop?: Troop
  /** Who has entered it may change it, as the council's staff may. */
  maker?: Role
  /** The troop lets the council take it over. */
  shared?: boolean
  primary_contact: BoothContact
  location_contact: BoothContact | null
  notes: { troop: string, restricted: string }
  documents: number[]
  heldFor: BoothReservedFor | null
  slots: Slot[]
}

export interface Slot extends BoothTime {
  id: number
  booth: Booth
  /** Several only while troops wish for it in the lottery. */
  reservations: Reservation[]
}

export interface Reservation {
  id: number
  troop: Troop
  slot: Slot
  type: ReservationType
  status: ReservationStatus
  /** What was sold there. */
  sold: Packages
  /** What was sold has been divided among the girls. */
  distributed: boolean
}

declare module '../council/model' {
  interface Council {
    booths: Map<number, Booth>
    boothSlots: Map<number, Slot>
    reservations: Map<number, Reservation>
    /** When troops may wish for slots, and when they may take them. */
    boothWindows: { lottery?: LotteryWindow, fcfs: BoothWindow[] }
    /** The id that a booth, a slot, a reservation or a window was given last. */
    lastBoothId: number
  }
}

export const records: Records = {
  booths: () => new Map(),
  boothSlots: () => new Map(),
  lastBoothId: () => 2000,
  // Whoever builds on the reservations finds them made, with their booths.
  reservations(council) {
    council.reservations = new Map()
    beginBooths(council)
    return council.reservations
  },
  boothWindows(council) {
    const at = (distance: number, hour: string) => `${day(council, distance)}T${hour}:00:00`
    const span = (from: number, to: number) => ({ start_timestamp: at(from, '09'), end_timestamp: at(to, '17') })
    // First come, first served begins only after the lottery, so one of the two is always closed.
    return {
      lottery: { ...span(-20, -13), generate_timestamp: at(-12, '09'), troop_requests: 10, premium_wins: 2, total_wins: 4 },
      fcfs: [
        { id: 1, ...span(-11, 20), premium_wins: 3, total_wins: 12 },
        { id: 2, ...span(21, 60), premium_wins: 2, total_wins: 8 },
      ],
    }
  },
}
