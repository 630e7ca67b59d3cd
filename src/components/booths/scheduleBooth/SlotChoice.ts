import { toastIfNotAlready } from '@/platform/messages'
import { showDay, type Day } from '@/services/tools/days'
import type { BoothTimeSlot } from '../boothTypes'
import { showSpan } from '@/components/booths/parts/clock'
import type { BoothAvailability } from './scheduleBoothService'

export interface OfferedSlot { id: number, label: string, day: Day }

export interface MonthEntry {
  month: string
  days: Day[]
  /** The day that is picked in its calendar. */
  selected: Day | null
  /** The day that was picked last, and its slots once they are there. */
  day?: Day
  times?: OfferedSlot[]
  chosen: OfferedSlot[]
}

/** The days of one booth, month by month, and the slots that the user has chosen there. */
export class SlotChoice {
  readonly type: 'LOTTERY' | 'FCFS'
  readonly editable: boolean
  readonly months: MonthEntry[] = []
  /** First come, first served shows one month at a time. */
  selectedMonth?: string

  constructor(availability: BoothAvailability, private readonly _readSlots: (day: Day) => Promise<BoothTimeSlot[] | null>) {
    this.type = availability.location_type === 'LOTTERY' ? 'LOTTERY' : 'FCFS'
    this.editable = availability.editable
    const days = (availability.dates ?? []).map(date => showDay(date, 'YYYY-MM-DD'))
    const monthOf = (day: Day) => showDay(day, 'MMMM')
    for (const month of new Set(days.map(monthOf))) {
      this.months.push({ month, days: days.filter(day => monthOf(day) === month), selected: null, chosen: [] })
    }
    this.selectedMonth = this.months[0]?.month
  }

  get chosen() {
    return this.months.flatMap(({ chosen }) => chosen)
  }

  isChosen(slot: OfferedSlot) {
    return this.chosen.some(({ id }) => id === slot.id)
  }

  async getAvailableTimes(day: Day, entry: MonthEntry) {
    Object.assign(entry, { day, times: undefined })
    const slots = await this._readSlots(day).then(answer => answer ?? [], () => undefined)
    if (entry.day !== day) return
    if (slots) {
      entry.times = slots.map(slot => ({ id: slot.id, label: showSpan(slot), day }))
    } else {
      toastIfNotAlready()
      Object.assign(entry, { day: undefined, selected: null })
    }
  }

  /** A lottery takes any number of slots, and a second press gives one up. Else there is only one. */
  choose(slot: OfferedSlot, entry: MonthEntry) {
    if (this.type === 'FCFS') for (const month of this.months) month.chosen = []
    if (this.isChosen(slot)) this.giveUp([slot])
    else entry.chosen = [...entry.chosen, slot]
  }

  giveUp(slots: OfferedSlot[]) {
    const ids = slots.map(({ id }) => id)
    for (const month of this.months) month.chosen = month.chosen.filter(({ id }) => !ids.includes(id))
  }
}

export const dayHeading = (day?: Day) => showDay(day, 'dddd, MMMM DD')
