/*
 * Searches for booths and decides which of those found are hidden. Filtering happens in two
 * places: applied goes to the server with each search, while filters only sets the hide flag on
 * booths already loaded. Choices wait in draft until one of the onApply methods copies them to
 * applied and searches again. init starts the watch on filters and the first search.
 */
import { watch } from 'vue'
import { toastIfNotAlready } from '@/platform/messages'
import { Reading } from '@/services/requests/Reading'
import { showDay, type Day } from '@/services/tools/days'
import type { BoothMarker, OverlayMarker } from '@/widgets/maps/BoothMarker'
import { fromClock, noTime, type ClockTime } from '@/components/booths/parts/clock'
import { isHidden, toLocation, type BoothMapLocation, type DeviceFilters } from './mapLocations'
import { scheduleBoothService, type BoothSearchQuery } from './scheduleBoothService'

/** What the server narrows the list by. */
interface ServerFilters { date?: Day, start?: ClockTime, end?: ClockTime, proximity?: BoothSearchQuery['proximity'] }

export class BoothMapController {
  /** Once a search has been answered, a failed one leaves its booths. */
  isRead = false
  locations: BoothMapLocation[] = []
  overlay?: OverlayMarker
  readonly filters: DeviceFilters = { searchValue: '', lottery: true, fcfs: true, premium: true }
  /** What stands in the drop-downs. It counts once it is applied. */
  readonly draft = { date: null as Day | null, start: noTime('AM'), end: noTime('PM'), range: '5', zipcode: '' }
  /**
   * Changed in place and never replaced, so applying or removing one filter leaves the others as
   * they were.
   */
  readonly applied: ServerFilters = {}

  private hovered?: BoothMarker
  private readonly reading = new Reading()

  constructor(private readonly _troopId: () => number, private readonly _service = scheduleBoothService) {}

  get failed() { return this.reading.failed }

  init() {
    watch(this.filters, this.filterLocations)
    return this.searchBooths()
  }

  async searchBooths() {
    const { date, start, end, proximity } = this.applied
    // Put together before the request starts, so a later change to applied does not alter a search
    // under way. A time that was not applied stays undefined and is not converted.
    const query = {
      troop_id: this._troopId(),
      date,
      start_time: start && fromClock(start),
      end_time: end && fromClock(end),
      proximity,
    }
    const request = () => this._service.postBoothsSearch(query).then(booths => (booths ?? []).map(toLocation))
    await this.reading.follow(request, (locations) => {
      this.locations = locations
      this.isRead = true
      // Booths arrive without regard to the filters on the device, and the watch reacts to the
      // filters rather than to new booths, so they are filtered here as well.
      this.filterLocations()
    }, () => toastIfNotAlready())
  }

  filterLocations() {
    for (const location of this.locations) location.hide = isHidden(location, this.filters)
  }

  /**
   * With no day in the draft nothing happens, and a day applied earlier stays in force.
   */
  onApplyDate() {
    if (this.draft.date) return this.apply({ date: this.draft.date })
  }

  onApplyTime() {
    // Copies the clock, so that further changes in the drop-down do not reach what is applied. A
    // clock without a time becomes undefined, which means that applying two blank clocks clears
    // the earlier hours.
    const chosen = (clock: ClockTime) => (clock.time ? { ...clock } : undefined)
    return this.apply({ start: chosen(this.draft.start), end: chosen(this.draft.end) })
  }

  onApplyZip() {
    const { zipcode, range } = this.draft
    // Any length but five is ignored without a search, and an earlier proximity remains.
    if (zipcode.length === 5) return this.apply({ proximity: { zipcode, range } })
  }

  private apply(change: ServerFilters) {
    // Object.assign copies undefined too, which is how { date: undefined } takes the day off while
    // the other keys stay.
    Object.assign(this.applied, change)
    return this.searchBooths()
  }

  /** The filters that are on. Only the day's removal searches anew. */
  get chips() {
    const { applied, filters } = this
    const { date, proximity } = applied
    // All five are built each time, and those without a text are filtered out, so a chip shows
    // only while its filter is on.
    return [
      { text: showDay(date, 'MMM DD'), remove: () => this.apply({ date: undefined }) },
      { text: timeChip(applied), remove: () => Object.assign(applied, { start: undefined, end: undefined }) },
      { text: proximity && `Within ${proximity.range} miles of ${proximity.zipcode}`, remove: () => delete applied.proximity },
      { text: filters.lottery ? 'Lottery' : '', remove: () => { filters.lottery = false } },
      { text: filters.fcfs ? 'FCFS' : '', remove: () => { filters.fcfs = false } },
    ].filter(({ text }) => text)
  }

  onHoverLocation({ mapMarker }: BoothMapLocation) {
    // The marker itself is kept, so that onExitLocation switches off the one that was lit. A booth
    // without a marker lights nothing and leaves the overlay alone.
    this.hovered = mapMarker
    mapMarker?.setActive()
    if (mapMarker) this.overlay?.show()
  }

  /** A filter may have put another booth into the row meanwhile. */
  onExitLocation() {
    this.hovered?.removeActive()
    this.overlay?.hide()
  }
}

/**
 * Both times give '4:00 PM - 6:00 PM', and one alone gives 'Start Time: 4:00 PM' or 'End Time:
 * 6:00 PM'. With neither the result is undefined, which removes the chip.
 */
function timeChip({ start, end }: ServerFilters) {
  const [from, to] = [start, end].map(clock => clock && `${clock.time} ${clock.period}`)
  if (from && to) return `${from} - ${to}`
  return from ? `Start Time: ${from}` : to && `End Time: ${to}`
}
