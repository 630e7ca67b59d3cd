import './styles/tokens.css'
import './styles/base.css'
import './styles/pinning.css'
import './styles/print.css'
import { createApp } from 'vue'
import App from './app/App.vue'
import { CONFIG } from './app/config'
import publicFeatures from './app/publicFeatures'
import { createState, state } from './app/state'
import { guardDoubleTaps } from './platform/doubleTap'
import { loadScript } from './platform/outside'
import { messages, toast } from './platform/messages'
import { restart } from './platform/page'
import { isRenewed } from './platform/release'
import { FailedAnswer } from './services/requests/http'
import { watchIdleTime } from './services/session/sessionTimeoutService'

// A read that fails quietly has been dealt with on its way here.
window.addEventListener('unhandledrejection', (event) => {
  if (event.reason instanceof FailedAnswer) event.preventDefault()
})

const router = createState(publicFeatures, () => import('./app/signedInFeatures'))
router.onError(async (_failure, to) => {
  if (state.isStuck) return
  const { said } = messages
  if (await isRenewed()) restart(router.resolve(to).href)
  // Who began the move may have had better words.
  else if (messages.said === said) toast()
})
guardDoubleTaps()
createApp(App).use(router).mount('#app')
// What closes at a tap elsewhere hears of it: iPhones send no click for what nobody listens to below <body>.
document.querySelector('#app')!.addEventListener('click', () => {})
watchIdleTime()
if (!HTMLElement.prototype.showPopover) void import('./platform/popoverFallback')
if (CONFIG.shellScript) loadScript(CONFIG.shellScript).catch(() => toast())
