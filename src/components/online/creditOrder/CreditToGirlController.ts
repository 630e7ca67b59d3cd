/*
 * Credits the order to a girl picked in a chooser that follows the order's council.
 */
import type { Id } from '@/services/vocabulary/id'
import { GirlChooser } from '../GirlChooser'
import { CreditOrder, noCouncil } from './CreditOrder'

export class CreditToGirlController extends CreditOrder {
  /**
   * The council is passed as a function, so a later pick is seen too.
   */
  readonly chooser = new GirlChooser({
    council: () => this.councilId,
    ...(!this.isFailedImport && { girlQuery: 'Reassign', namesFromLists: true }),
  })

  /** A girl who is chosen already stays so. */
  override onCouncil(id: Id | null) {
    super.onCouncil(id)
    if (this.councilId !== noCouncil) void this.chooser.prefillServiceUnit()
  }

  async onCreditGirlClick() {
    // Without a complete choice nothing is asked or sent.
    const chosen = this.chooser.needed()
    if (!chosen) return
    const { id, girl = '' } = chosen
    await this.creditDirectShip({ asked: `${girl} `, told: girl }, () => this._service.creditGirl(this.orderNumber, id!))
  }
}
