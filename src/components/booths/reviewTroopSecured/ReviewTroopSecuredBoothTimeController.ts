import { Reading } from '@/services/requests/Reading'
import type { BoothTimeSlot } from '../boothTypes'
import { faultsOf, review } from './review'
import { reviewTroopSecuredBoothService } from './reviewTroopSecuredBoothService'

/** Changes the day and the hours of a time that a troop has asked for. */
export class ReviewTroopSecuredBoothTimeController {
  readonly reading = new Reading()
  slot?: BoothTimeSlot

  constructor(private readonly id: number, private readonly _service = reviewTroopSecuredBoothService) {}

  init() {
    return this.reading.read(this._service.getTimeSlot(this.id), (stored) => { this.slot = stored })
  }

  get faults() {
    return this.slot ? faultsOf(this.slot) : []
  }

  /** True once it is changed. */
  async submit() {
    const { slot } = this
    if (!slot || this.faults.length) return false
    return !!await review(() => this._service.updateTimeSlot(this.id, slot))
  }
}
