import { CONFIG } from '@/app/config'
import { loadScript } from '@/platform/outside'

declare global {
  interface Window {
    /** The network's widgets; until its script is there, a queue that the script works off. */
    twttr?: { _e: (() => void)[], ready: (run: () => void) => void }
  }
}

export const twitterService = {
  /** For a screen that shares, when it opens. The links work without the network's script too. */
  init() {
    if (!CONFIG.twitterScript) return
    const queue: (() => void)[] = []
    window.twttr ??= { _e: queue, ready: run => void queue.push(run) }
    loadScript(CONFIG.twitterScript).catch(() => {})
  },

  /** The address of a post that is written already: `{ url, text, hashtags: 'cookies,troops' }` */
  generateWebIntentUrl(options: Record<string, string> = {}) {
    const query = Object.entries(options).map(pair => pair.map(encodeURIComponent).join('=')).join('&')
    return `https://twitter.com/intent/tweet${query && `?${query}`}`
  },
}
