import type { Day } from '@/services/tools/days'
import type { BoothTime, BoothTimeSlot } from '../boothTypes'
import { fromClock, noTime, toClock } from './clock'

/** What the dialog "pick a date, pick a time" holds. */
export class SlotEditor {
  isOpen = false
  /** The slot that is being changed; none while one is added. */
  slot?: BoothTimeSlot
  date: Day | null = null
  start = noTime(null)
  end = noTime(null)
  /** Counts how often it was opened, and so tells one time from the next. */
  opening = 0

  add() {
    this.opening++
    Object.assign(this, { isOpen: true, slot: undefined, date: null, start: noTime(null), end: noTime(null) })
  }

  /** Shows the slot at once, and then what the server has of it, should that be newer. */
  async edit(slot: BoothTimeSlot, stored?: Promise<BoothTime | null>) {
    const opening = ++this.opening
    Object.assign(this, { isOpen: true, slot })
    this.show(slot)
    const time = await stored?.catch(() => null)
    if (time && opening === this.opening && !isSameTime(time, slot)) this.show(time)
  }

  /** What was chosen; nothing while a part is missing. */
  get time(): BoothTime | undefined {
    const [start_time, end_time] = [this.start, this.end].map(fromClock)
    return this.date && start_time && end_time ? { date: this.date, start_time, end_time } : undefined
  }

  private show({ date, start_time, end_time }: BoothTime) {
    Object.assign(this, { date: date?.slice(0, 10), start: toClock(start_time), end: toClock(end_time) })
  }
}

const isSameTime = (a: BoothTime, b: BoothTime) =>
  a.date === b.date && a.start_time === b.start_time && a.end_time === b.end_time

export const incompleteSlot = 'All fields must be filled to submit a time slot'
