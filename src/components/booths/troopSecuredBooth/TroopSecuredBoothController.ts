/*
 * Runs the form of a troop's booth request through two views, first its information and then its
 * times. The id in the route decides the course: with one, init loads the saved request and saving
 * updates it; without one, the form begins with the user as contact and saving creates it. The
 * times are kept by RequestedTimes, and onSave joins its rows with the form into one request.
 * Until init has finished, the form is blank and the flags hold their defaults.
 */
import { state } from '@/app/state'
import { FormRecord } from '@/forms/form'
import { confirm } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { showFromTop } from '@/platform/page'
import { act } from '@/services/requests/act'
import { Reading } from '@/services/requests/Reading'
import { soon } from '@/services/requests/soon'
import { sessionService, type MeInfo } from '@/services/session/sessionService'
import { i18n } from '@/services/vocabulary/i18n'
import type { BoothPosition, BoothTimeSlot, TroopSecuredBoothRequest } from '../boothTypes'
import { boothIdOfRoute, createLocator, isCouncilUser, userAsContact, views } from '@/components/booths/parts/boothForm'
import { contactRoleOf, faultOf, toForm, toRequest } from './boothRequestForm'
import { RequestedTimes } from './RequestedTimes'
import strings from './strings'
import { troopSecuredBoothService } from './troopSecuredBoothService'

export class TroopSecuredBoothController {
  readonly texts = i18n.getResource(strings)
  readonly form = new FormRecord()
  readonly reading = new Reading()
  /** None for a new request. */
  readonly boothId = boothIdOfRoute()
  readonly previousState = state.params.previousState as string | undefined ?? 'reservation'
  readonly times = new RequestedTimes(this.boothId)
  view: string = views.information
  booth = toForm()
  mapData: BoothPosition = {}
  readOnly = false
  hideLocationContact = false
  isCouncil = false
  isVirtualBoothEnabled = false
  /** A new request that has not yet passed "Next". */
  boothNotCompleted = !this.boothId

  private readonly _locate = createLocator()

  constructor(private readonly _service = troopSecuredBoothService, private readonly _session = sessionService) {}

  async init() {
    // The three run side by side, and only the saved request can fail the whole read: the user
    // falls back to undefined, and the preferences catch their own failure. The latter set their
    // flag themselves, so their place in the answer is not used.
    const answers = Promise.all([
      this.boothId ? this._service.getBoothById(this.boothId) : undefined,
      this._session.getMeInfo().catch(() => undefined),
      soon(this.readPreferences()),
    ])
    // A saved request that comes back empty has not been read.
    await this.reading.read(answers.then(all => (all[0] === null ? null : all)), ([request, me]) => {
      // Stays false for a new request, whoever the user is, since the role matters only for times
      // that are already saved.
      this.isCouncil = !!request && isCouncilUser(me)
      if (request) this.take(request)
      else if (me) this.beginWith(me)
    })
  }

  private async readPreferences() {
    // When the preferences cannot be read, virtual booths stay off and the form opens all the
    // same.
    const preferences = await this._service.getCouncilPreferences().catch(() => null)
    this.isVirtualBoothEnabled = !!preferences?.is_virtual_booth_enabled
  }

  private beginWith(me: MeInfo) {
    this.booth = toForm({ primary_contact: userAsContact(me, contactRoleOf(me.role)), troop_desc: me.role?.troop_name })
  }

  private take(request: TroopSecuredBoothRequest) {
    this.booth = toForm(request)
    this.mapData = request.address ?? {}
    // Only an explicit false locks the form; a request without this field can be edited.
    this.readOnly = request.editable === false
    this.hideLocationContact = !request.location_contact
  }

  get flowTitle() {
    return this.readOnly ? 'Booth Details' : 'Troop Secured Booth'
  }

  toggleView(view: string) {
    this.view = view
    if (view !== views.times) return
    // The times of a saved request can be read again from the server, so the old ones are dropped
    // first. Those of a new request exist nowhere but in the grid and must not be forgotten.
    if (this.boothId) this.times.grid.forget()
    return this.times.grid.reload()
  }

  async onBlurAddressHandler() {
    // The lookup needs both fields, and one that finds nothing leaves the former position on the
    // map.
    if (this.booth.store_name && this.booth.location_information) this.mapData = await this._locate(this.booth) ?? this.mapData
  }

  saveBoothInformation() {
    // A fault is the key of its own message, and it keeps the user on this view with
    // boothNotCompleted unchanged.
    const fault = faultOf(this.booth)
    if (fault) return toast(this.texts.validation[fault])
    this.boothNotCompleted = false
    showFromTop()
    return this.toggleView(views.times)
  }

  /** Only the council edits a time that was approved. */
  actionsOf(slot: BoothTimeSlot) {
    if (this.readOnly || slot.editable === false) return []
    const edit = { label: 'Edit', callback: () => this.times.edit(slot) }
    const remove = { label: 'Delete', removes: true, callback: () => this.times.deleteTimeslot(slot) }
    // For a troop an approved time can still be deleted, but not edited.
    return this.isCouncil || slot.status !== 'APPROVED' ? [edit, remove] : [remove]
  }

  async onSave() {
    const { createBooth: done } = this.texts.success
    // Built before anything is sent, so both ways of saving carry the same form and times.
    const request = toRequest(this.booth, this.times.grid.rows)
    // A saved request ends here and stays on its page, as its id is already in the route.
    if (this.boothId) return act(() => this._service.putTroopBooth(request, this.boothId!), { done })
    const created = await act(() => this._service.postTroopBooth(request), { done, failed: this.texts.errors.createBooth })
    // After a failure there may be no answer, and without an id the user stays on the form with
    // what was entered.
    const { id } = created?.answer ?? {}
    // Opens the created request under its id in place of the blank form, so a further save updates
    // it rather than creating a second one.
    if (id) await state.go('troopSecuredBooth', { id, previousState: 'reservation' }, { replace: true })
  }

  async assignToCouncil() {
    const { assign, success, errors } = this.texts
    const text = i18n.format(assign.text, { '@p0': this.booth.troop_name })
    const agrees = () => confirm({ title: assign.title, text, yes: 'Assign to Council', no: 'Cancel' })
    // Needs the id of a saved request, so this must not be called for a new one.
    const work = () => this._service.patchAssignToCouncil({ id: this.boothId! })
    await act(work, { agrees, done: success.assignToCouncil, failed: errors.assignToCouncil })
  }
}
