import { state } from '@/app/state'
import { loading } from '@/platform/messages'
import { firstMessage } from '@/services/requests/firstMessage'
import { sessionService, type TroopOrderPreference } from '@/services/session/sessionService'

const sales = {
  PICKUP: { label: 'Request Pick Up Order', note: 'See dates/locations available for curbside pick up.' },
  DELIVERY: { label: 'Request Delivery Order', note: 'Place an order for delivery to your local address.' },
}

/** The page that a troop shares with its customers. */
export class VirtualBoothLandingController {
  troopPreference?: TroopOrderPreference
  failure = ''
  private readonly id = String(state.params.id ?? '')

  constructor(private readonly _session = sessionService) {}

  async init() {
    if (!this.id) return
    loading(true)
    try {
      this.troopPreference = await this._session.getGeneralTroopOrderPreference(this.id)
    } catch (failure) {
      this.failure = firstMessage(failure)
    } finally {
      loading(false)
    }
  }

  get signature() {
    const name = this.troopPreference?.troopName
    return name ? `- Troop : ${name}` : ''
  }

  get offers() {
    const preference = this.troopPreference
    if (!preference?.virtualBoothPurchase) return []
    const isOffered = { PICKUP: !!preference.reservations?.length, DELIVERY: preference.virtualBoothDelivery }
    return (['PICKUP', 'DELIVERY'] as const).filter(saleType => isOffered[saleType]).map(saleType => ({
      ...sales[saleType],
      choose: () => state.go('virtual-booth-purchase', { id: this.id, preference, saleType }),
    }))
  }

  /** Why nothing can be ordered. */
  get notice() {
    return this.troopPreference && !this.offers.length ? 'We\'re not open currently, please check back later !!' : this.failure
  }
}
