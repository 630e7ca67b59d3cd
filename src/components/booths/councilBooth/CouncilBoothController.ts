/*
 * Backs the form on which a council creates, edits or views a booth. With an id in the route,
 * `init` reads the booth into the form and notes whether it may be edited; without one it starts
 * an empty form with the user as contact. The role under `reservation` decides which organizations
 * are offered as holders, so that list is read after loading and again on each change of role.
 * `save` then updates or creates, depending on `boothId`.
 */
import { state } from '@/app/state'
import { FormRecord } from '@/forms/form'
import { PerChoice } from '@/forms/PerChoice'
import { toastIfNotAlready } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { latest } from '@/services/requests/latest'
import { Reading } from '@/services/requests/Reading'
import { sessionService } from '@/services/session/sessionService'
import { i18n } from '@/services/vocabulary/i18n'
import type { BoothPosition } from '../boothTypes'
import { boothIdOfRoute, createLocator, userAsContact, views } from '@/components/booths/parts/boothForm'
import { toBody, toForm } from './councilBoothForm'
import { councilBoothService } from './councilBoothService'
import strings from './strings'

export class CouncilBoothController {
  readonly texts = i18n.getResource(strings)
  readonly form = new FormRecord()
  readonly reading = new Reading()
  /** None for a new booth. */
  readonly boothId = boothIdOfRoute()
  readonly previousState = state.params.previousState as string | undefined
  view: string = views.information
  booth = toForm()
  mapData: BoothPosition = {}
  reservationList: { code: number, value: string }[] = []
  readOnly = false
  /** A file is on its way. */
  isUploading = false
  /**
   * Starts without a role and is replaced once a booth is loaded.
   */
  private holders = new PerChoice<number | null | undefined>(undefined)

  private readonly _locate = createLocator()
  private readonly _search

  constructor(private readonly _service = councilBoothService, private readonly _session = sessionService) {
    // Wrapped once and kept, so that successive searches pass through the same wrapper.
    this._search = latest(_service.postOrganizationsSearch)
  }

  async init() {
    if (!this.boothId) return this.beginBooth()
    await this.reading.read(this._service.getBoothById(this.boothId), (booth) => {
      this.booth = toForm(booth)
      // Built again from the loaded role, so that the first change of kind starts from the booth's
      // own holder.
      this.holders = new PerChoice(this.booth.reservation.role)
      this.mapData = booth.address ?? {}
      // Only an explicit false locks the form; a booth that says nothing about it stays editable.
      this.readOnly = booth.editable === false
    })
    if (!this.readOnly) await this.listHolders()
  }

  private async beginBooth() {
    // A failed read of the user merely leaves the contact blank; a new booth can be entered
    // without it.
    const me = await this._session.getMeInfo().catch(() => undefined)
    if (me) Object.assign(this.booth.primary_contact, userAsContact(me, me.role?.role))
    // There is no booth to read, so the reading is skipped, but only after the contact is filled
    // in.
    this.reading.skip()
  }

  get flowTitle() {
    return this.readOnly ? 'Booth Details' : 'Council Booth'
  }

  get backLabel() {
    const { reservation, manageBooths } = this.texts.backLabel
    // An unknown or absent previous state falls through to "Go back"; `manage-booths` gets its own
    // label.
    return { reservation, 'manage-booths': manageBooths }[this.previousState ?? ''] ?? 'Go back'
  }

  goBack() {
    if (this.previousState) void state.go(this.previousState)
    else window.history.back()
  }

  async checkAddress() {
    // Keeps the last known position when the address can't be located.
    this.mapData = await this._locate(this.booth) ?? this.mapData
  }

  /** The id of a district means nothing among service units. */
  changeHolderKind() {
    const { reservation } = this.booth
    // Expects `role` to hold the new kind already, while `id` still belongs to the old one.
    reservation.id = this.holders.turnTo(reservation.role, reservation.id)
    // Emptied before the search, so the old kind's organizations can't be picked while the new
    // ones load or after a failure.
    this.reservationList = []
    return this.listHolders()
  }

  private async listHolders() {
    const type = this.booth.reservation.role
    // A booth reserved for nobody in particular has no holders to offer.
    if (!type) return
    try {
      // Empty filters ask for every organization of the type.
      const everywhere = { query: '', district: [], cupboard: [], service_unit: [], ignore_troop_exists: true }
      const hits = await this._search({ type, ...everywhere })
      // A missing answer counts as an empty list.
      this.reservationList = (hits ?? []).map(({ id, description }) => ({ code: id, value: description }))
    } catch {
      toastIfNotAlready(this.texts.errors.reservations)
    }
  }

  async save() {
    // A save during an upload would send the booth without the file still on its way.
    if (this.readOnly || this.isUploading) return
    const body = toBody(this.booth)
    const texts = { done: this.texts.success.onSave, failed: this.texts.errors.onSave }
    if (this.boothId) return act(() => this._service.putUpdateBooth(this.boothId!, body), texts)
    const created = await act(() => this._service.postCreatedBooth(body), texts)
    // A creation that gave no answer yields no id, so the form stays where it is with its
    // contents.
    const { id } = created?.answer ?? {}
    // `boothId` is read once, when the controller is built, and a save without it posts a new
    // booth; hence the move to the route that carries the new id.
    if (id) await state.go('councilBooth', { id, previousState: this.previousState }, { replace: true })
  }
}
