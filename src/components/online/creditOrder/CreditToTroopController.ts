import { toast } from '@/platform/messages'
import type { Id } from '@/services/vocabulary/id'
import { CreditOrder, noCouncil } from './CreditOrder'

export class CreditToTroopController extends CreditOrder {
  troopId?: Id
  private troopName?: string
  private isOwnTroop = false

  /** A troop's order without a council is searched for in the user's own. */
  get council() { return this.isFailedImport || this.councilId !== noCouncil ? this.councilId : undefined }

  /** A troop's volunteer takes a failed import only for her own troop, but can pass one of its orders on. */
  get isLocked() { return this.isFailedImport && this.isOwnTroop }
  set isLocked(isOwnTroop: boolean) { this.isOwnTroop = isOwnTroop }

  /** The troop of one council must not be credited while another one shows. */
  override onCouncil(id: Id | null) {
    super.onCouncil(id)
    this.troopId = undefined
  }

  onApplyToContact(id: Id, name?: string) {
    this.troopId = id
    this.troopName = name
  }

  async onCreditTroopClick() {
    const { troopId } = this
    if (!troopId) return toast('Please select a Troop first.')
    await this.creditDirectShip({ asked: 'Troop', told: 'troop', name: this.troopName }, () =>
      this._service.creditTroop(this.orderNumber, troopId))
  }
}
