import { state } from '@/app/state'
import type { Id } from '@/services/vocabulary/id'
import { Division } from '@/widgets/division/Division'
import { clearingBody } from '@/widgets/division/shares'
import { directShipTexts as texts } from './strings'
import { tovrinDirectShipDividerService } from './tovrinDirectShipDividerService'

/** Divides all that was shipped from a troop's link among its girls. */
export class TovrinDirectShipDividerController {
  readonly division = new Division(texts)
  isTotalDistribution = false

  constructor(private readonly _service = tovrinDirectShipDividerService) {}

  async init() {
    const troopId = state.params.troopId as Id | undefined
    const reply = await this.division.load(this._service.getTroopDirectShipOrders, { troopId })
    this.isTotalDistribution = reply?.is_globally_distributed === true
  }

  async onSaveDivider() {
    const { putTovrinDirectShipDivider: put, postTovrinDirectShipDivider: post } = this._service
    const send = this.isTotalDistribution ? put : post
    const troop_id = this.division.troopId
    if (await this.division.save(girls => send({ troop_id, girls, cookies: [] }), texts.divided)) this.isTotalDistribution = true
  }

  async onCancelDistribution() {
    const clear = () => this._service.putTovrinDirectShipDividerClear({ ...clearingBody(), troop_id: this.division.troopId })
    if (await this.division.cancel(texts.cancelTotal, clear)) await this.onBackToOrders()
  }

  onBackToOrders() {
    return state.go('troopDirectShipOrder')
  }
}
