import type { AddressRecord } from '@/filters/address'
import type { Day } from '@/services/tools/days'
import type { Id } from '@/services/vocabulary/id'
import type { DocumentRecord } from '@/widgets/files/VelFileUploader.vue'

// All days and times of booths are the council's wall-clock values: nothing converts them.

export interface BoothPosition { latitude?: number | null, longitude?: number | null }
export interface BoothAddress extends AddressRecord, BoothPosition {}

/** Where a booth stands: what the council's booths and those that a troop has secured have in common. */
export interface BoothPlace {
  store_name: string
  location_information: string
  address: BoothAddress
}

export interface BoothContact {
  role: string
  contact: { first_name: string, last_name: string, email: string | null, phone_number: string, full_name?: string }
  show_when_scheduling?: boolean
}

export interface BoothReservedFor {
  role?: 'DISTRICT' | 'SERVICE_UNIT'
  id?: number | null
  expiry_date?: Day | null
  description?: string
}

export interface BoothRecord extends BoothPlace {
  id: number
  primary_contact: BoothContact
  location_contact: BoothContact | null
  reservation_type: 'LOTTERY' | 'FCFS'
  location_type: 'PREMIUM' | 'REGULAR'
  status: string
  editable: boolean
  notes: { troop: string, restricted: string }
  documents: DocumentRecord[] | null
  reservation: BoothReservedFor | null
}

export interface BoothBody extends Omit<BoothRecord, 'id' | 'status' | 'documents'> { documents: number[] }

/** The times are "HH:mm" of a 24-hour clock. */
export interface BoothTime { date: Day, start_time: string, end_time: string }

export interface BoothTimeSlot extends BoothTime {
  id: number
  status: string
  /** Only for the times of a troop-secured booth. */
  editable?: boolean
}

export interface BoothTimeSlotRule {
  booth_id: Id
  months: string[]
  days: string[]
  start_time: string
  end_time: string
  /** Minutes. */
  duration: string
  dates?: number[]
}

/** The time stamps are "YYYY-MM-DDTHH:mm:ss". */
export interface BoothWindow {
  id?: number
  start_timestamp: string
  end_timestamp: string
  premium_wins?: number | null
  total_wins?: number | null
  has_troop_requests?: boolean
}

export interface LotteryWindow extends BoothWindow {
  generate_timestamp: string
  troop_requests?: number | null
  lottery_last_run?: string
}

export interface BoothPreferences {
  /** 0 while the council has saved none. */
  id?: number
  lottery?: LotteryWindow | null
  fcfs?: BoothWindow[] | null
}

export interface TroopBoothKpis {
  can_view_reservation?: boolean
  lottery?: Record<'premium_wins' | 'total_wins' | 'premium_wins_max' | 'total_wins_max' | 'requests' | 'requests_max', number>
  fcfs?: Record<`${'premium' | 'total'}_reservations${'' | '_max'}`, number>
  troop_secured?: Record<'approved' | 'pending' | 'denied', number>
  council_reservations?: Record<'premium' | 'total', number>
}

export type ReservationType =
  'LOTTERY' | 'FCFS' | 'TROOP_SECURED' | 'COUNCIL_RESERVED' | 'VIRTUAL_DELIVERY' | 'VIRTUAL_PICK_UP'
export type ReservationStatus = 'WIN' | 'APPROVED' | 'DENIED' | 'PENDING' | 'REQUESTED'

export interface TroopReservation {
  id: number
  booth: {
    /** For a booth that the troop has secured, the id of its request. */
    booth_id: number
    store_name: string
    location_info?: string
    address: BoothAddress
    reservation_type: ReservationType
    location_type: 'PREMIUM' | 'REGULAR'
    status: string | null
    is_distributed: boolean
    is_virtually_distributed: boolean
  }
  timeslot: BoothTime
  cookies?: { id: Id, quantity: number }[] | null
}

export interface TroopSecuredBoothRequest extends BoothPlace {
  troop_desc?: string
  is_virtual_booth: boolean
  primary_contact: BoothContact
  booth_sharing: boolean
  notes: string
  /** Only sent. */
  timeslots?: BoothTime[]
  location_contact: BoothContact | null
  /** Only answered. */
  editable?: boolean
}
