/*
 * Leads through two steps: the sales of a booth are entered and saved, then divided among girls.
 * For a troop's total the first step is closed. `Division` holds the counts, the girls and the
 * form, while this controller decides what is sent, where to, and what is asked before. `init`
 * must have run before sales are saved, because it finds out whether the server has some already,
 * and that chooses between creating and updating.
 */
import { state } from '@/app/state'
import type { TroopReservation } from '@/components/booths/boothTypes'
import { confirm } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { waitsForChange } from '@/services/requests/unanswered'
import { FirstSave, saveAgain } from '@/services/requests/FirstSave'
import { Division } from '@/widgets/division/Division'
import { clearingBody, isTracked, toWire } from '@/widgets/division/shares'
import { tovrinBoothDividerService, type DividerBody } from './dividerServices'
import { boothTexts as texts } from './strings'

/** What was sold at one booth is entered and then divided; what the troop sold at all of them is only divided. */
export class TovrinBoothDividerController {
  readonly division = new Division(texts)
  readonly isTotalDistribution = !!state.params.isTotalDistribution
  reservation?: TroopReservation | null
  private readonly troopId = String(state.params.troopId ?? '')
  private readonly reservationId = String(state.params.reservationId ?? '')
  /** The server holds sales of this booth. */
  private hasExistingCookies = false
  /** The user has agreed to lose the saved division. */
  private isEditingDivided = false
  private readonly firstSave = new FirstSave()

  constructor(private readonly _service = tovrinBoothDividerService) {}

  async init() {
    const { troopId, isTotalDistribution } = this
    // One booth needs both ids. The address is replaced, so that going back doesn't lead here
    // again.
    if (!isTotalDistribution && !(troopId && this.reservationId)) return state.go('reservation', {}, { replace: true })
    const reply = await this.division.load(this.read, { troopId, withTracked: true, asksForGirls: isTotalDistribution })
    this.hasExistingCookies = !!reply?.cookies?.length
  }

  /** Saving sales ends their division, so a saved one keeps this step shut even while its grid is not there. */
  get isCookieCountsEditable() {
    const { hasGrid, hasExistingDistribution } = this.division
    return !this.isTotalDistribution && !hasGrid && (!hasExistingDistribution || this.isEditingDivided)
  }

  async onSaveBoothSales(action: 'BACK' | 'DISTRIBUTE') {
    // Sales that an unanswered first save did store are found here, and the save below then
    // updates them.
    if (!await this.firstSave.settle(this.findSales, () => { this.hasExistingCookies = true })) return
    const { cookieCounts } = this.division
    const sales = toWire(cookieCounts, cookieCounts.map(product => product.quantity))
    const isEmpty = !sales.cookies.length
    // Empty counts may be saved on the way back, but there is nothing in them to divide.
    if (isEmpty && action === 'DISTRIBUTE') return toast(texts.nothingSold, 'warning')
    // The question comes only when empty counts would replace sales the server holds.
    const agrees = async () => !isEmpty || !this.hasExistingCookies || confirm(texts.loseSales)
    const body = { id: this.reservationId, girls: [], ...sales }
    const saved = await act(async () => {
      await (this.hasExistingCookies ? this.put(body) : this.firstSave.send(body, () => this._service.postTovrinBoothDivider(body)))
      // Runs only after the server has taken the sales; a failed request skips this and the lines
      // after it, so the step stays open with its counts.
      this.division.takeSales()
      this.hasExistingCookies = true
      this.isEditingDivided = false
      // The counts that are divided must be those that were saved, so the change lasts until the girls are there.
      if (action === 'DISTRIBUTE') await this.division.chooseGirls()
    }, { agrees, unanswered: saveAgain })
    if (saved && action === 'BACK') await this.onBackToReservations()
  }

  async findSales() {
    const stored = await this._service.getTovrinBoothDivider(this.reservationId)
    // A stored record without cookies doesn't count as an earlier save.
    return stored.cookies?.length ? [{ stored }] : []
  }

  async onEditBoothSales() {
    const { division } = this
    if (waitsForChange()) return
    // Without a possible division there is nothing to lose and no question.
    if (division.mayHaveDistribution && !await confirm(texts.editSales)) return
    // Without this a saved division would keep the counts shut even after its grid is dropped.
    this.isEditingDivided = division.hasExistingDistribution
    division.dropGrid()
    division.form.changed = true
  }

  onSaveDivider() {
    // Only products that were sold decide which message tells of the success.
    const sold = this.division.cookieCounts.filter(product => product.quantity)
    const done = texts.divided(sold.some(product => product.cookieShare), sold.some(isTracked))
    // The division goes out with the girls alone; the sales were saved in the step before.
    return this.division.save(girls => this.put({ girls, cookies: [] }), done)
  }

  async onCancelDistribution() {
    const warning = this.isTotalDistribution ? texts.cancelTotal : texts.cancelBooth
    // Where nothing can have been divided, no request is sent to clear it and no warning is given.
    const leaves = this.division.mayHaveDistribution
      ? await this.division.cancel(warning, () => this.put(clearingBody()))
      : await this.division.cancel('')
    if (leaves) await this.onBackToReservations()
  }

  onBackToReservations() {
    return state.go('reservation')
  }

  private async read() {
    if (this.isTotalDistribution) return this._service.getTovrinBoothDividerByTroop(this.troopId)
    // Both are asked at the same time, and if one fails the reservation isn't set either.
    const [reservation, reply] = await Promise.all([
      this._service.getReservationDetails(this.reservationId),
      this._service.getTovrinBoothDivider(this.reservationId),
    ])
    this.reservation = reservation
    return reply
  }

  private put(body: DividerBody) {
    // The same body goes to the troop's address for a total and to the reservation's for one
    // booth.
    return this.isTotalDistribution
      ? this._service.putTovrinBoothDividerByTroop(body, this.troopId)
      : this._service.putTovrinBoothDivider(body, this.reservationId)
  }
}
