import { CONFIG } from '@/app/config'
import { loadScript } from './outside'

declare global {
  interface Window {
    grecaptcha?: {
      ready: (run: () => void) => void
      render: (element: HTMLElement, options: { sitekey: string }) => number
      getResponse: (widget: number) => string
      reset: (widget: number) => void
    }
  }
}

export interface Captcha {
  /** Empty until it is solved; good for one check. */
  response: () => string
  reset: () => void
}

/** Shows the captcha service's widget in an element; fails when its script can't be had. */
export async function showCaptcha(element: HTMLElement): Promise<Captcha> {
  await loadScript(CONFIG.captchaScript)
  const service = window.grecaptcha!
  await new Promise<void>(ready => service.ready(ready))
  const widget = service.render(element, { sitekey: CONFIG.captchaSiteKey })
  return { response: () => service.getResponse(widget), reset: () => service.reset(widget) }
}
