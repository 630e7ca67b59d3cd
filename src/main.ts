import './styles/tokens.css'
import './styles/base.css'
import './styles/pinning.css'
import './styles/print.css'
import { createApp } from 'vue'
import App from './app/App.vue'
import { CONFIG } from './app/config'
import publicFeatures from './app/publicFeatures'
import { createState, state } from './app/state'
import { loadScript } from './platform/outside'
import { toast } from './platform/messages'
import { restart } from './platform/page'
import { FailedAnswer } from './services/requests/http'
import { watchIdleTime } from './services/session/sessionTimeoutService'

// A read that fails quietly has been dealt with on its way here.
window.addEventListener('unhandledrejection', (event) => {
  if (event.reason instanceof FailedAnswer) event.preventDefault()
})

const router = createState(publicFeatures, () => import('./app/signedInFeatures'))
router.onError(async (_failure, to) => {
  if (state.isStuck) return
  if (await isRenewed()) restart(router.resolve(to).href)
  else toast()
})
createApp(App).use(router).mount('#app')
watchIdleTime()
if (!HTMLElement.prototype.showPopover) void import('./platform/popoverFallback')
if (CONFIG.shellScript) loadScript(CONFIG.shellScript).catch(() => toast())

/** Whether the server has another version of the app by now: the screens of this one are gone there. */
async function isRenewed() {
  const page = await fetch(window.location.pathname, { cache: 'no-store' }).then(answer => (answer.ok ? answer.text() : ''), () => '')
  const thisFile = import.meta.url.split('/').at(-1)!
  return page !== '' && !page.includes(thisFile)
}
