import { review } from './review'
import { reviewTroopSecuredBoothService } from './reviewTroopSecuredBoothService'

/** Denies a time that a troop has asked for, with a reason. */
export class ReviewTroopSecuredBoothDenyController {
  reason = ''

  constructor(private readonly id: number, private readonly _service = reviewTroopSecuredBoothService) {}

  get faults() {
    return this.reason.trim() ? [] : ['Reason is required.']
  }

  /** True once it is denied. */
  async submit() {
    if (this.faults.length) return false
    return !!await review(() => this._service.updateStatus(this.id, { is_approved: false, reason: this.reason }))
  }
}
