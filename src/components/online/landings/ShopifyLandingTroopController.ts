/*
 * Reads a troop's store details by the id in its link and offers one button that opens the store.
 * `init` fills `troop`, on which the click depends and, on a narrow screen, the button too.
 */
import { globalSetting } from '@/app/config'
import { narrow } from '@/elements/narrow'
import { startTagManager } from '@/platform/tagManager'
import { LinkedPage } from '@/widgets/landing/LinkedPage'
import { openStore } from '@/widgets/landing/openStore'
import { shopifyLandingTroopService, type TroopStoreInfo } from './landingServices'

/** Leads from a troop's shared link to the online store. */
export class ShopifyLandingTroopController extends LinkedPage {
  troop?: TroopStoreInfo | null

  constructor(private readonly _service = shopifyLandingTroopService) {
    super()
  }

  async init() {
    startTagManager(globalSetting.googleTagManagerKey)
    if (this.id) this.troop = await this.read(this._service.getTroopInfo)
  }

  get offers() {
    // A wide screen shows the button whatever the state of the sale. A narrow one waits until
    // `troop` is read and says that the sale has started.
    const isShown = !narrow.value || this.troop?.is_online_sale_started
    return isShown ? [{ label: 'Start Your Order', choose: () => this.onGoToShopify() }] : []
  }

  async onGoToShopify() {
    // The store is asked for only when the link's id has led to a troop.
    if (this.troop) await openStore(() => this._service.postShopify(this.id))
  }
}
