import { serverRoot } from '@/app/config'
import { state } from '@/app/state'
import { pinWindowHeights } from './pinWindowHeights'

/** A page that the server makes, in a frame as high as the page itself. */
export class CmsController {
  iframeUrl = ''
  private _resizes?: ResizeObserver

  /** Only what lies below the server's root is shown. */
  init() {
    const { cmsUrl } = state.params
    if (typeof cmsUrl === 'string' && cmsUrl.startsWith('/')) this.iframeUrl = serverRoot() + cmsUrl
  }

  destroy() {
    this._resizes?.disconnect()
  }

  /** Runs at each load, also when a link inside the page was followed: the new page is seen from its top. */
  recalculateCMSIframe(frame: HTMLIFrameElement) {
    this.destroy()
    window.scrollTo(0, 0)
    const page = frame.contentDocument
    if (!page) {
      // That of another origin keeps its height to itself, so it scrolls in what is left of the window.
      frame.style.height = `${window.innerHeight - frame.getBoundingClientRect().top}px`
      return
    }
    // Measured in a frame without height: a page that is as high as its window would outgrow every frame.
    const fit = () => {
      const { scrollX, scrollY } = window
      pinWindowHeights(page)
      // Without the page in it, the app's own scrollbar may go, and would lend the frame its room.
      frame.style.width = `${frame.clientWidth}px`
      frame.style.height = '0'
      frame.style.height = `${Math.max(page.documentElement.scrollHeight, page.body.scrollHeight)}px`
      frame.style.width = ''
      window.scrollTo(scrollX, scrollY)
    }
    fit()
    this._resizes = new ResizeObserver(() => requestAnimationFrame(fit))
    this._resizes.observe(page.documentElement)
  }
}
