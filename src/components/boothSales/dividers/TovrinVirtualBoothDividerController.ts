import { state } from '@/app/state'
import type { Id } from '@/services/vocabulary/id'
import { Division } from '@/widgets/division/Division'
import { tovrinVirtualBoothDividerService } from './dividerServices'
import { virtualBoothTexts as texts } from './strings'

/** Divides what customers have bought from the troop's virtual booth. */
export class TovrinVirtualBoothDividerController {
  readonly division = new Division(texts)
  private readonly reservationId = String(state.params.reservationId ?? '')

  constructor(private readonly _service = tovrinVirtualBoothDividerService) {}

  async init() {
    if (!this.reservationId) return state.go('reservation', {}, { replace: true })
    const troopId = state.params.troopId as Id | undefined
    await this.division.load(() => this._service.getVirtualBoothDistributions(this.reservationId), { troopId })
  }

  onSaveDivider() {
    const { hasExistingDistribution, troopId } = this.division
    const { putTovrinVirtualBoothDivider: put, postTovrinVirtualBoothDivider: post } = this._service
    const send = hasExistingDistribution ? put : post
    return this.division.save(girls => send(this.reservationId, { girls, cookies: [], troop_id: troopId }), texts.divided)
  }

  onBackToMyReservations() {
    return state.go('reservation')
  }
}
