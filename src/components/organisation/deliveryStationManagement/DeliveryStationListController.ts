import { dataService } from '@/services/requests/dataService'

export class DeliveryStationListController {
  /** A cupboard adds one station, its own. */
  hasOwnStation = false

  constructor(private readonly _data = dataService) {}

  async onAdded() {
    const user = await this._data.getMe().catch(() => undefined)
    this.hasOwnStation = user?.role?.role === 'Cupboard'
  }
}
