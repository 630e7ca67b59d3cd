import './styles/tokens.css'
import './styles/base.css'
import './styles/print.css'
import { createApp } from 'vue'
import features from 'virtual:features'
import App from './app/App.vue'
import { CONFIG } from './app/config'
import { createState } from './app/state'
import { loadScript } from './platform/outside'
import { toast } from './platform/messages'
import { FailedAnswer } from './services/http'
import { watchIdleTime } from './services/sessionTimeoutService'

// A read that fails quietly has been dealt with on its way here.
window.addEventListener('unhandledrejection', (event) => {
  if (event.reason instanceof FailedAnswer) event.preventDefault()
})

const router = createState(features)
// A screen that can't be loaded: no network, or the app was renewed on the server since this page opened.
router.onError(() => toast())
createApp(App).use(router).mount('#app')
watchIdleTime()
if (CONFIG.shellScript) loadScript(CONFIG.shellScript).catch(() => toast())
