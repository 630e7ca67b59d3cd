/*
 * Reads a girl's preferences by the id in her link and offers one or two ways to order. Shipping
 * opens the store through the server; delivery moves on to the payment page. `init` fills
 * `girlPreference`, from which the name, the offers and both ways take what they need.
 */
import { state } from '@/app/state'
import { sessionService, type GirlOrderPreference } from '@/services/session/sessionService'
import { LinkedPage } from '@/widgets/landing/LinkedPage'
import { openStore } from '@/widgets/landing/openStore'
import { socialLinkLandingService } from './landingServices'

/** The page behind a girl's social link: cookies shipped by the bakery, or brought by her. */
export class SocialLinkLandingController extends LinkedPage {
  girlPreference?: GirlOrderPreference

  constructor(private readonly _service = socialLinkLandingService, private readonly _session = sessionService) {
    super()
  }

  async init() {
    // The arrow function calls the method on `_session`, so it keeps its `this`; passed bare, it
    // would lose it.
    if (this.id) this.girlPreference = await this.read(id => this._session.getGeneralGirlOrderPreference(id))
  }

  /**
   * An empty nickname falls through to the first name as a missing one does, because `||` is used.
   */
  get name() { return this.girlPreference?.nickName || this.girlPreference?.firstName || '' }

  get offers() {
    const shipped = {
      label: 'Start Direct Ship Order',
      note: 'Place an order to be shipped directly from the bakery.',
      choose: () => this.onGoToShopify(),
    }
    const delivered = {
      label: 'Start Wrenfold Cookie Delivery Order',
      note: 'Place an order for delivery by a Wrenfold to your local address.\n*Requires parent approval.',
      choose: () => this.onGoToGirlDelivery(),
    }
    // Delivery is offered only when the girl's preferences allow it, so until they are read
    // shipping stands alone.
    return this.girlPreference?.socialLinkDelivery ? [shipped, delivered] : [shipped]
  }

  async onGoToShopify() {
    if (this.girlPreference) await openStore(() => this._service.postShopify(this.id))
  }

  onGoToGirlDelivery() {
    // The preference goes along so that the payment page doesn't have to read it again.
    return state.go('social-link-payment', { id: this.id, preference: this.girlPreference })
  }
}
