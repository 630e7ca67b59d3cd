/*
 * Collects the months, days or dates, times and duration from which a booth's slots are made, and
 * sends them as one rule. `init` has to succeed first, since the months on offer come from the
 * council's order dates and a rule without a month is refused. `save` then builds the rule, has
 * `faultOf` check it, and sends it only when nothing is lacking.
 */
import { toast } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { Reading } from '@/services/requests/Reading'
import { i18n } from '@/services/vocabulary/i18n'
import type { Id } from '@/services/vocabulary/id'
import type { BoothTimeSlotRule } from '../boothTypes'
import { fromClock, noTime } from '@/components/booths/parts/clock'
import { manageBoothsService } from './manageBoothsService'
import { faultOf, monthsBetween, weekdays } from './slotRule'
import strings from './strings'

interface Tile { label: string, active: boolean }

const tilesOf = (labels: string[]): Tile[] => labels.map(label => ({ label, active: false }))
const chosen = (tiles: Tile[]) => tiles.filter(({ active }) => active).map(({ label }) => label.toUpperCase())

/** The rule from which the server makes a booth's slots. Its choices stay, so that the next rule can begin with them. */
export class CreateAppointmentTimeController {
  readonly texts = i18n.getResource(strings)
  readonly reading = new Reading()
  months: Tile[] = []
  readonly days = tilesOf(weekdays)
  enteredDates = ''
  readonly startTime = noTime()
  readonly endTime = noTime()
  interval = ''

  constructor(
    private readonly _dialog: { close: () => void, created: () => void },
    private readonly _service = manageBoothsService,
  ) {}

  init() {
    return this.reading.read(this._service.getCouncilPreferences(), ({ order_dates }) => {
      const { order_creation_start_date: first, council_end_date: last } = order_dates ?? {}
      // Both ends of the range are needed to list its months. Without them `months` stays empty
      // and the user is told to set the preferences.
      if (first && last) this.months = tilesOf(monthsBetween(first, last))
      else toast(this.texts.errors.noCouncilPref)
    })
  }

  async save(booth_id: Id) {
    // Empty `enteredDates` adds no `dates` key at all, which is how `faultOf` tells dates from
    // days; "5, 12" becomes [5, 12].
    const rule: BoothTimeSlotRule = {
      booth_id,
      months: chosen(this.months),
      days: chosen(this.days),
      start_time: fromClock(this.startTime) ?? '',
      end_time: fromClock(this.endTime) ?? '',
      duration: this.interval,
      ...(this.enteredDates && { dates: this.enteredDates.split(',').map(Number) }),
    }
    const fault = faultOf(rule)
    if (fault) return toast(this.texts.errors[fault])
    const created = await act(() => this._service.postTimeSlot(rule), { done: this.texts.success.timeslot })
    if (!created) return
    // If the user has left meanwhile, the dialog isn't closed from here, but the owner still hears
    // of the new slots.
    if (!created.isLeft) this._dialog.close()
    this._dialog.created()
  }
}
