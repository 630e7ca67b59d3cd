import { serverRoot } from '@/app/config'
import { toast } from './messages'

/**
 * The only way out of the app: pages of the web, in the system's browser, without a way back to this page.
 * `inApp` keeps the user in the phone shell's own browser, which has an address bar only on request. What needs
 * the session always opens there: the system's browser has none.
 */
export function openOutside(url: string, { inApp = false, addressBar = false } = {}) {
  const address = webAddress(url)
  if (!address) return toast('This link can\'t be opened.')
  if (inApp || needsSession(address)) window.open(address, '_blank', `location=${addressBar ? 'yes' : 'no'},noopener`)
  else window.open(address, '_system', 'noopener')
}

const signedInFolders = ['webapi', 'ported', 'legacy', 'reports', 'cms']

const needsSession = (address: string) =>
  signedInFolders.some(folder => address.toLowerCase().startsWith(`${serverRoot()}/${folder}/`.toLowerCase()))

/** The phone shell tells its platform. On Android, its browser can't download a file. */
export const isAndroidShell = () => (window as { device?: { platform?: string } }).device?.platform === 'Android'

/** Loads a page of the web in place of the app. False when the address is none. */
export function leaveFor(url: string) {
  const isPage = webAddress(url) !== undefined
  if (isPage) window.location.assign(url)
  return isPage
}

function webAddress(url: string) {
  try {
    const { protocol, href } = new URL(url)
    return protocol === 'https:' || protocol === 'http:' ? href : undefined
  } catch {
    return undefined
  }
}

/** Loads an outside script once; fails when it can't be had, and tries again at the next call. */
export function loadScript(url: string): Promise<void> {
  const known = scripts.get(url)
  if (known) return known
  const loaded = new Promise<void>((resolve, reject) => {
    const script = document.createElement('script')
    script.src = url
    script.onload = () => resolve()
    script.onerror = () => {
      scripts.delete(url)
      script.remove()
      reject(new Error('An outside script could not be loaded'))
    }
    document.head.append(script)
  })
  scripts.set(url, loaded)
  return loaded
}

const scripts = new Map<string, Promise<void>>()
