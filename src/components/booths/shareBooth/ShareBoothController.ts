/*
 * Loads the booths that one troop shares, by the troop id in the address. The answer is taken only
 * when the read succeeds, so after a failure the fields keep what they held.
 */
import { state } from '@/app/state'
import { Reading } from '@/services/requests/Reading'
import { shareBoothService, type SharedBooth } from './shareBoothService'

export class ShareBoothController {
  readonly reading = new Reading()
  troop = { name: '', timezone: '' }
  reservations: SharedBooth[] = []
  /** Those of the page that shows. */
  paginator: SharedBooth[] = []

  constructor(private readonly _service = shareBoothService) {}

  async init() {
    const troopId = state.params.troopId as string | undefined
    // Without an id nothing is sent, and the null counts as a failed read.
    const request = troopId ? this._service.getReservationShareBooth(troopId) : Promise.resolve(null)
    await this.reading.read(request, ({ name, timezone, reservations }) => {
      this.troop = { name: name ?? '', timezone: timezone ?? '' }
      this.reservations = (reservations ?? []).filter(({ booth, timeslot }) => booth && timeslot)
    })
  }
}
