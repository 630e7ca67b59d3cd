/*
 * Reads a troop's order preference by the id of the page and derives from it what a customer sees:
 * the troop's name, the orders that can be placed and, if there are none, a notice. The getters
 * recompute from `troopPreference`, so they stay empty until `init` has read it.
 */
import { state } from '@/app/state'
import { sessionService, type TroopOrderPreference } from '@/services/session/sessionService'
import { LinkedPage } from '@/widgets/landing/LinkedPage'

const sales = {
  PICKUP: { label: 'Request Pick Up Order', note: 'See dates/locations available for curbside pick up.' },
  DELIVERY: { label: 'Request Delivery Order', note: 'Place an order for delivery to your local address.' },
}

/** The page that a troop shares with its customers. */
export class VirtualBoothLandingController extends LinkedPage {
  troopPreference?: TroopOrderPreference

  constructor(private readonly _session = sessionService) {
    super()
  }

  async init() {
    if (this.id) this.troopPreference = await this.read(id => this._session.getGeneralTroopOrderPreference(id))
  }

  get signature() {
    const name = this.troopPreference?.troopName
    return name ? `- Troop : ${name}` : ''
  }

  get offers() {
    const preference = this.troopPreference
    if (!preference?.virtualBoothPurchase) return []
    // Pick-up needs at least one reservation to collect at; delivery depends on its own switch
    // alone.
    const isOffered = { PICKUP: !!preference.reservations?.length, DELIVERY: preference.virtualBoothDelivery }
    return (['PICKUP', 'DELIVERY'] as const).filter(saleType => isOffered[saleType]).map(saleType => ({
      ...sales[saleType],
      // Hands over the preference already read along with the chosen kind of sale.
      choose: () => state.go('virtual-booth-purchase', { id: this.id, preference, saleType }),
    }))
  }

  /** Why nothing can be ordered. */
  get notice() {
    // Waits for the preference, so a page still loading isn't announced as closed.
    return this.troopPreference && !this.offers.length ? 'We\'re not open currently, please check back later !!' : undefined
  }
}
