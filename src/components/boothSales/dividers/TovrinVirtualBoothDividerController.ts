/*
 * Loads the sales of a virtual booth into one `Division` and sends the finished shares back, by
 * POST the first time and by PUT once a division is stored. Before a save, `settle` gets
 * `findStored` to ask the server and a callback that sets `isStored`, which `send` consults
 * together with the loaded state.
 */
import { state } from '@/app/state'
import { FirstSave } from '@/services/requests/FirstSave'
import type { Id } from '@/services/vocabulary/id'
import { Division } from '@/widgets/division/Division'
import type { DividerGirlRow } from '@/widgets/division/shares'
import { tovrinVirtualBoothDividerService } from './dividerServices'
import { virtualBoothTexts as texts } from './strings'

/** Divides what customers have bought from the troop's virtual booth. */
export class TovrinVirtualBoothDividerController {
  readonly division = new Division(texts)
  private readonly reservationId = String(state.params.reservationId ?? '')
  private readonly firstSave = new FirstSave()
  /** The server holds a division that was saved without an answer. */
  private isStored = false

  constructor(private readonly _service = tovrinVirtualBoothDividerService) {}

  async init() {
    // Every request here is addressed by the reservation id, so without one nothing is read.
    if (!this.reservationId) return state.go('reservation', {}, { replace: true })
    const troopId = state.params.troopId as Id | undefined
    await this.division.load(() => this._service.getVirtualBoothDistributions(this.reservationId), { troopId })
  }

  async onSaveDivider() {
    if (!await this.firstSave.settle(this.findStored, () => { this.isStored = true })) return
    await this.division.save(this.send, texts.divided)
  }

  send(girls: DividerGirlRow[]) {
    const { putTovrinVirtualBoothDivider: put, postTovrinVirtualBoothDivider: post } = this._service
    const { hasExistingDistribution, troopId } = this.division
    const body = { girls, cookies: [], troop_id: troopId }
    // Either sign of a stored division is enough for a PUT; only the POST passes through
    // `firstSave`.
    if (hasExistingDistribution || this.isStored) return put(this.reservationId, body)
    return this.firstSave.send(body, () => post(this.reservationId, body))
  }

  async findStored() {
    const stored = await this._service.getVirtualBoothDistributions(this.reservationId)
    // Sales without girls are no division: `girls: []` yields an empty list, one girl or more a
    // single entry.
    return stored.girls?.length ? [{ stored }] : []
  }

  onBackToMyReservations() {
    return state.go('reservation')
  }
}
