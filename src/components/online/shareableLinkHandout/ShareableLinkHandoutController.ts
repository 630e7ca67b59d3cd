import { state } from '@/app/state'
import { base64Json } from '@/services/tools/base64Json'

export interface ShareableLinkDetails {
  ShortUrl?: string | null
  /** A whole data address. */
  QRCodeBase64String?: string | null
  /** 1 is a troop's social link, 2 its virtual booth's. */
  LinkType?: number | null
}

/** A sheet with a shared link. All that it shows comes with its address. */
export class ShareableLinkHandoutController {
  readonly template = ['girl', 'troop'].find(type => type === state.params.type)
  readonly details = base64Json.decode<ShareableLinkDetails | null>(String(state.params.details ?? ''))

  get heading() {
    const isKnown = this.template === 'girl' || [1, 2].includes(Number(this.details?.LinkType))
    return isKnown ? 'Order your cookies here!' : ''
  }

  /** Anybody can write such an address, so nothing is fetched from elsewhere. */
  get picture() {
    const source = String(this.details?.QRCodeBase64String ?? '')
    return /^data:image\/[\w.+-]+;base64,/i.test(source) ? source : undefined
  }
}
