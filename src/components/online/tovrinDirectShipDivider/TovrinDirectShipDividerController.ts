/*
 * Shares out a troop's shipped packages among its girls and can clear that division again.
 * `Division` holds the rows and the troop, while `isTotalDistribution` tells whether the server
 * has a division already. That flag decides between a PUT and a POST, so `init` has to set it from
 * the server's reply before anything is saved.
 */
import { state } from '@/app/state'
import { FirstSave } from '@/services/requests/FirstSave'
import type { Id } from '@/services/vocabulary/id'
import { Division } from '@/widgets/division/Division'
import { clearingBody, type DividerGirlRow } from '@/widgets/division/shares'
import { directShipTexts as texts } from './strings'
import { tovrinDirectShipDividerService } from './tovrinDirectShipDividerService'

/** Divides all that was shipped from a troop's link among its girls. */
export class TovrinDirectShipDividerController {
  readonly division = new Division(texts)
  isTotalDistribution = false
  private readonly firstSave = new FirstSave()

  constructor(private readonly _service = tovrinDirectShipDividerService) {}

  async init() {
    const troopId = state.params.troopId as Id | undefined
    const reply = await this.division.load(this._service.getTroopDirectShipOrders, { troopId })
    // A missing reply or flag counts as not yet divided.
    this.isTotalDistribution = reply?.is_globally_distributed === true
  }

  async onSaveDivider() {
    if (!await this.firstSave.settle(this.findStored, () => { this.isTotalDistribution = true })) return
    if (await this.division.save(this.send, texts.divided)) this.isTotalDistribution = true
  }

  send(girls: DividerGirlRow[]) {
    const body = { troop_id: this.division.troopId, girls, cookies: [] }
    // A division that exists is replaced by a PUT; only the first one is created by a POST, which
    // goes through `firstSave`.
    if (this.isTotalDistribution) return this._service.putTovrinDirectShipDivider(body)
    return this.firstSave.send(body, () => this._service.postTovrinDirectShipDivider(body))
  }

  async findStored() {
    const stored = await this._service.getTroopDirectShipOrders()
    // At most one division can be found, so the list has one entry or none.
    return stored?.is_globally_distributed ? [{ stored }] : []
  }

  async onCancelDistribution() {
    // `troop_id` follows the spread, so it would win over one in the clearing body.
    const clear = () => this._service.putTovrinDirectShipDividerClear({ ...clearingBody(), troop_id: this.division.troopId })
    // The page is left only when the cancellation went through; otherwise the division stays on
    // the screen.
    if (await this.division.cancel(texts.cancelTotal, clear)) await this.onBackToOrders()
  }

  onBackToOrders() {
    return state.go('troopDirectShipOrder')
  }
}
