import { CONFIG } from '@/app/config'
import { toast } from '@/platform/messages'
import { loadScript } from '@/platform/outside'

export interface ShareOptions {
  /** The address that is shared; the app's own when absent. */
  href?: string
  quote?: string
  /** With its "#" */
  hashtag?: string
  method?: string
  mobile_iframe?: boolean
}

interface Facebook {
  init: (settings: object) => void
  ui: (options: ShareOptions, answer: () => void) => void
}

declare global {
  interface Window {
    FB?: Facebook
    fbAsyncInit?: () => void
  }
}

let facebook: Facebook | undefined
let loading: Promise<Facebook> | undefined

/** The network's script, once a page. After a failure the next call tries again. */
const load = (appId: string) => loading ??= new Promise((resolve, reject) => {
  window.fbAsyncInit = () => {
    facebook = window.FB!
    facebook.init({ appId, autoLogAppEvents: true, xfbml: true, version: 'v3.0' })
    resolve(facebook)
  }
  loadScript(CONFIG.facebookScript).catch((failure: Error) => {
    loading = undefined
    reject(failure)
  })
})

export const facebookService = {
  /** For a screen that shares, when it opens: browsers let the dialog open only right after a press. */
  init(appId = CONFIG.facebook_app_id) {
    load(appId).catch(() => {})
  },

  /** Opens the network's share dialog. */
  async share(options?: ShareOptions) {
    if (!options) return
    const { method = 'share', mobile_iframe = false, href = window.location.origin } = options
    try {
      const service = facebook ?? await load(CONFIG.facebook_app_id)
      service.ui({ ...options, method, mobile_iframe, href }, () => {})
    } catch {
      toast('Facebook can\'t be reached now. Please try again.')
    }
  },
}
