import { toast } from '@/platform/messages'
import { LoadedList } from '@/services/requests/LoadedList'
import type { Day } from '@/services/tools/days'
import type { Party } from '@/widgets/pickers/CupboardOrTroopController'
import { plannedOrderService, type CupboardRecord, type PlannedOrder, type PlannedOrderSlot } from './plannedOrderService'

export const steps = ['place', 'date', 'time'] as const
export type Step = typeof steps[number]

const missing = { place: 'Please Select a location', date: 'Please Select a date', time: 'Please Select a Time' }

/** Place, day and time at which one party gets its cookies, chosen step by step. Another party has another one. */
export class Handover {
  places = new LoadedList<CupboardRecord>()
  dates = new LoadedList<Day>()
  times = new LoadedList<PlannedOrderSlot>()
  place?: CupboardRecord
  day?: Day
  slot?: PlannedOrderSlot
  /** The one that is open; those before it are done. */
  step: Step | 'done' = 'place'
  /** On a phone the open step stands in a dialog. */
  showOverlay = false

  constructor(readonly party: Party, private _service = plannedOrderService) {}

  get isCupboardOrder() { return this.party.type === 'CUPBOARD' }
  get hasOtherPlaces() { return this.places.entries.length > 1 }

  /** What is still to be chosen, in words. */
  get missing() {
    const step = steps.find(each => !this.choiceOf(each))
    return step && missing[step]
  }

  get appointment() {
    const { start_time, end_time } = this.slot!
    return { id: this.place!.id, date: this.day!, start_time, end_time }
  }

  choiceOf(step: Step) { return { place: this.place, date: this.day, time: this.slot }[step] }

  /** Two slots may begin at one time. */
  hasTimesOf(other: Pick<PlannedOrderSlot, 'start_time' | 'end_time'>) {
    return other.start_time === this.slot?.start_time && other.end_time === this.slot.end_time
  }

  isDone(step: Step) { return this.step === 'done' || steps.indexOf(step) < steps.indexOf(this.step) }

  /** A troop has its choice among the cupboards that are offered to it. */
  async offerPlaces() {
    if (!await this.places.loadAfresh(() => this._service.getCupboards(this.party.id))) return
    const [first] = this.places.entries
    if (!first) return
    this.place = first
    this.open(this.hasOtherPlaces ? 'place' : 'date')
  }

  beginAt(place: CupboardRecord) {
    this.place = place
    this.open('date')
  }

  restore({ appointment, quantity_left, planned_order_uom }: PlannedOrder) {
    const { id, name, address, date: day, start_time, end_time } = appointment
    const place = { id, name, address, planned_order_uom }
    Object.assign(this, { place, day, slot: { start_time, end_time, quantity_left }, step: 'done' })
  }

  choosePlace(place: CupboardRecord) { this.place = place }
  chooseSlot(slot: PlannedOrderSlot) { this.slot = slot }
  hideOverlay() { this.showOverlay = false }

  chooseDay(day: Day) {
    this.day = day
    this.slot = undefined
  }

  /** Ends the open step and opens the next one. */
  goOn() {
    if (this.step === 'done') return
    if (!this.choiceOf(this.step)) return toast(missing[this.step], 'warning')
    const next = steps[steps.indexOf(this.step) + 1]
    if (next) this.open(next)
    else Object.assign(this, { step: 'done', showOverlay: false })
  }

  /** What was chosen after a step goes when it opens, and what it offers is read anew. */
  open(step: Step) {
    this.step = step
    this.showOverlay = true
    if (step === 'time') return void this.readTimes()
    this.slot = undefined
    this.times.forget()
    if (step === 'date') return void this.readDates()
    this.day = undefined
    this.dates.forget()
  }

  private readDates() {
    const { getMasterDeliveryDates, getPickupDates } = this._service
    const get = this.isCupboardOrder ? getMasterDeliveryDates : getPickupDates
    return this.dates.loadAfresh(async () => (await get(this.place!.id, this.party.id))?.dates)
  }

  private readTimes() {
    const { getMasterDeliveryTimeRanges, getPickupTimeRanges } = this._service
    const get = this.isCupboardOrder ? getMasterDeliveryTimeRanges : getPickupTimeRanges
    return this.times.loadAfresh(async () => (await get(this.place!.id, this.day!, this.party.id))?.times)
  }
}
