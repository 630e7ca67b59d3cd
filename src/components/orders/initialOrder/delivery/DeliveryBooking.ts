/*
 * Keeps the choices that lead to a delivery booking, loads the list that each choice needs, and
 * saves the result. Control runs down a chain: a station resets the day, a day resets the part of
 * the day, that resets the hour, and the hour resets the time, so a later choice can't outlast the
 * one it was made for. Stations without appointments skip days and times altogether. Saving also
 * keeps mayBeBooked up to date, a promise that callers can await after a failed or unanswered
 * save.
 */
import { toast } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { mayBeSaved } from '@/services/requests/http'
import { LoadedList } from '@/services/requests/LoadedList'
import type { Id } from '@/services/vocabulary/id'
import type { DeliveryStation } from '../../appointments/deliveryStationService'
import { initialOrderService, type DeliveryDay } from '../initialOrderService'
import { hourOf, hoursIn, type PartOfDay } from './startTimes'

export type BookingStep = 'map' | 'date' | 'appointment'

/** Where and when a troop fetches its initial order. Each choice clears those after it. */
export class DeliveryBooking {
  stations = new LoadedList<DeliveryStation>()
  days = new LoadedList<DeliveryDay>()
  times = new LoadedList<string>()
  station?: DeliveryStation
  day?: DeliveryDay
  part?: PartOfDay
  hour?: string
  time?: string
  /** A phone shows one step at a time. */
  step: BookingStep = 'map'
  /** Whether a save has booked it, or may have. Waits for one that is still unanswered. */
  mayBeBooked = Promise.resolve(false)

  constructor(private troopId: Id, private orderId: number, private _service = initialOrderService) {}

  get hours() { return this.part ? hoursIn(this.part, this.times.entries) : [] }
  get startTimes() { return this.times.entries.filter(time => hourOf(time) === this.hour) }
  /**
   * Two slots of 15 minutes make 30. Missing or zero slots count as one, and without a day the
   * result is 0.
   */
  get minutes() { return (this.day?.slots_required || 1) * (this.day?.slot_duration ?? 0) }

  /** A station without appointments has no third step. */
  private get steps(): BookingStep[] {
    return this.station?.schedulable ? ['map', 'date', 'appointment'] : ['map', 'date']
  }

  /**
   * On the first step the index is -1, which gives undefined, just as stepAfter does past the last
   * step.
   */
  get stepBefore() { return this.steps[this.steps.indexOf(this.step) - 1] }
  get stepAfter() { return this.steps[this.steps.indexOf(this.step) + 1] }

  get isStepDone() {
    if (this.step === 'map') return !!this.station
    return !this.station?.schedulable || !!(this.step === 'date' ? this.day : this.time)
  }

  offerStations() {
    return this.stations.loadAfresh(async () => (await this._service.getDeliveryStations(this.troopId))?.stations)
  }

  onSelectLocation(station: DeliveryStation) {
    this.station = station
    // Clears the day, the times and all that hangs on them before the days of the new station are
    // asked for.
    this.onSelectDate(undefined)
    this.days.forget()
    if (station.schedulable) void this.days.loadAfresh(() => this._service.getDeliveryDaysAvailable(station.id, this.troopId))
  }

  onSelectDate(day: DeliveryDay | undefined) {
    this.day = day
    this.onSelectTimeOfDay(undefined)
    this.times.forget()
    if (!day) return
    const { id } = this.station!
    void this.times.loadAfresh(async () => (await this._service.getDeliveryTimesAvailable(id, day.date, day.slots_required))?.times)
  }

  onSelectTimeOfDay(part: PartOfDay | undefined) {
    this.part = part
    this.onSelectHour(undefined)
  }

  onSelectHour(hour: string | undefined) {
    this.hour = hour
    this.time = undefined
  }

  onSelectAppointment(time: string) { this.time = time }

  /** True once it is booked. */
  async save() {
    const { station, day, time } = this
    if (!station || (station.schedulable && !time)) {
      toast(station ? 'Please select a time' : 'Please Select a location', 'warning')
      return false
    }
    // The day is certain here: a time is only kept while its day is, since onSelectDate clears it.
    const appointment = station.schedulable && { date: day!.date, time, slots: day!.slots_required }
    const post = () => {
      const sent = this._service.postDeliveryStation({ order_id: this.orderId, station_id: station.id, ...appointment })
      // Read before the field is replaced. Inside the callback the field would already hold the
      // new promise, which can't resolve to itself.
      const earlier = this.mayBeBooked
      // A failure that surely saved nothing falls back to the earlier answer, so a booking from a
      // previous save still counts.
      this.mayBeBooked = sent.then(() => true, (failure: unknown) => mayBeSaved(failure) || earlier)
      return sent
    }
    // Somebody else may have taken the time meanwhile.
    const booked = await act(() => post().catch((failure: unknown) => {
      // Choosing the same day again drops the time and loads the start times anew. The failure is
      // thrown on so that act still learns of it.
      this.onSelectDate(day)
      throw failure
    }), { done: 'Delivery Station Saved Successfully.' })
    return !!booked
  }
}
