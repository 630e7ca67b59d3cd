import { Reading } from '@/services/requests/Reading'
import type { BoothTimeSlot } from '../boothTypes'
import { faultsOf, review } from './review'
import { reviewTroopSecuredBoothService } from './reviewTroopSecuredBoothService'

/** Changes the day and the hours of a time that a troop has asked for. */
export class ReviewTroopSecuredBoothTimeController {
  readonly reading = new Reading()
  slot?: BoothTimeSlot
  faults: string[] = []

  constructor(private readonly id: number, private readonly _service = reviewTroopSecuredBoothService) {}

  init() {
    return this.reading.read(this._service.getTimeSlot(this.id), (stored) => { this.slot = stored })
  }

  /** True once it is changed. */
  async submit() {
    const { slot } = this
    if (!slot) return false
    this.faults = faultsOf(slot)
    if (this.faults.length) return false
    return !!await review(() => this._service.updateTimeSlot(this.id, slot))
  }
}
