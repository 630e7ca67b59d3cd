/*
 * Leads a troop from choosing a booth to requesting its appointment times. onApplyTroop sets the
 * troop that the later requests are made for, onSelectLocation loads a booth's times and opens the
 * picker for its type, and onSaveReservation sends what was chosen. The address and choice have to
 * agree: followAddress drops the choice and returns to the map when they do not. Answers may come
 * after the user has moved on, so they are checked before they are used.
 */
import { watch } from 'vue'
import { state } from '@/app/state'
import { generalError } from '@/platform/firstStrings'
import { toast } from '@/platform/messages'
import { focusScreen } from '@/platform/page'
import { act, waitFor } from '@/services/requests/act'
import { Loaded } from '@/services/requests/Loaded'
import { Reading } from '@/services/requests/Reading'
import type { Id } from '@/services/vocabulary/id'
import { isClosed, kpiCards, windowCards, type BoothKpiCard } from './boothCards'
import type { BoothMapLocation } from './mapLocations'
import { scheduleBoothService } from './scheduleBoothService'
import { SlotChoice } from './SlotChoice'

const map = 'scheduleBooth.map'
const pickers = { LOTTERY: 'scheduleBooth.lottery', FCFS: 'scheduleBooth.fcfs' }

export class ScheduleBoothController {
  troopId?: number
  location?: BoothMapLocation
  /** There is one while a picker shows. */
  choice?: SlotChoice
  readonly preferences = new Loaded(() => this._service.getBoothPreferences())
  kpis: BoothKpiCard[] = []
  canViewReservation = false

  /**
   * The entry that was current when this controller was made. Once state.entry is another one,
   * isShown is false and followAddress keeps its hands off the address.
   */
  private readonly _entry = state.entry
  private readonly kpisReading = new Reading()

  constructor(private readonly _service = scheduleBoothService) {}

  init() {
    // Runs at once as well as on each change, so arriving at a picker's address with no choice
    // made leads to the map.
    watch(() => state.name, this.followAddress, { immediate: true })
    void this.preferences.load()
  }

  get boothCards() {
    return windowCards(this.preferences.value ?? {})
  }

  get isLotteryClosed() {
    const lottery = this.preferences.value?.lottery
    return !!lottery && isClosed(lottery)
  }

  private get isShown() {
    return state.entry === this._entry
  }

  /** The picker shows with its address: a quick Back would else leave the screen. */
  get shownChoice() {
    return this.choice && state.name === pickers[this.choice.type] ? this.choice : undefined
  }

  /** Every address but that of the open picker means the map, with nothing chosen. */
  private followAddress() {
    if (!this.isShown || (this.choice && state.name === pickers[this.choice.type])) return
    this.location = this.choice = undefined
    if (state.name !== map) void state.go(map, {}, { replace: true })
  }

  onApplyTroop(id: Id) {
    // Another troop's figures are cleared before the new ones are read, while those of the same
    // troop stay in view during a refresh.
    if (Number(id) !== this.troopId) this.kpis = []
    this.troopId = Number(id)
    return this.getKpis()
  }

  private async getKpis() {
    await this.kpisReading.follow(() => this._service.getTroopKpis(this.troopId!), (kpis) => {
      this.kpis = kpiCards(kpis)
      this.canViewReservation = !!kpis.can_view_reservation
    })
  }

  async onSelectLocation(location: BoothMapLocation) {
    const { id } = location
    const asked = await waitFor(() => {
      // Set before the request, so that the check below can tell whether this booth is still the
      // selected one.
      this.location = location
      return this._service.getBoothAvailability(this.troopId!, id)
    })
    // followAddress clears the location and a later selection replaces it; in either case this
    // answer belongs to a booth no longer wanted and is dropped.
    if (!asked || this.location?.id !== id) return
    if (!asked.answer) return toast()
    const choice = new SlotChoice(asked.answer, day => this._service.getBoothAvailabilityTimes(this.troopId!, id, day))
    // Only an FCFS booth is turned away for having no months; a lottery opens its picker
    // regardless.
    if (choice.type === 'FCFS' && !choice.months.length) return toast('This booth has no available times.', 'warning')
    // Must come before the change of address: followAddress would otherwise find a picker's
    // address without a choice and go back to the map.
    this.choice = choice
    await state.go(pickers[choice.type])
    focusScreen()
  }

  async onSaveReservation() {
    const choice = this.choice!
    const { type, chosen } = choice
    if (!chosen.length) return toast('Please select an appointment time.', 'warning')
    const request = { troop_id: this.troopId!, type, timeslots: chosen.map(({ id }) => id) }
    // Read before sending, because the location may be cleared or replaced by the time the answer
    // arrives.
    const about = this.location?.name
    const sent = await act(() => this._service.postBoothsReservation(request), { open: () => this.choice, about })
    if (!sent) return
    // The figures are read again even when some times were refused, since others in the same
    // request may have gone through.
    void this.getKpis()
    const whose = sent.isLeft ? `${about}: ` : ''
    const refused = (sent.answer ?? []).filter(({ status }) => status?.toUpperCase() === 'FAILED')
    // One refused time is enough to end here with the choice kept. The message is the first
    // error_code among the refused, or the general error when none has one.
    if (refused.length) return toast(whose + (refused.find(({ error_code }) => error_code)?.error_code ?? generalError))
    toast(`${whose}You have successfully requested this ${type} booth`, 'success')
    if (sent.isLeft) return
    choice.giveUp(chosen)
    // What she has chosen since is still to be saved.
    if (choice.chosen.length) return
    this.choice = undefined
    // Called by hand because the address has not changed and the watch stays silent. With the
    // choice gone, the picker's address no longer holds and the map comes back.
    this.followAddress()
  }
}
