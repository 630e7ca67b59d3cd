import { reactive } from 'vue'
import { state } from '@/app/state'
import { onPulse } from '@/services/requests/http'
import { navigationService } from './navigationService'
import { finishSignOut, signOut } from './signOut'
import { ifAllowed, sharedMemory, stored } from './storage'

/** How long the notice shows before the user is signed out. */
const waitSeconds = 3000

/** When the server last answered any window of this browser. They share one session: who works in one isn't idle. */
const lastAnswer = {
  get: () => Math.min(Number(sharedMemory.getItem('lastAnswer')), Date.now()),
  set: () => ifAllowed(() => sharedMemory.setItem('lastAnswer', String(Date.now()))),
}

/** Signs out who leaves the server unasked for too long. Every answer of the server starts the count again. */
export const sessionTimeoutService = reactive({
  showTimeoutOverlay: false,
  timeoutDuration: 0,
  deadline: 0,
  timer: undefined as ReturnType<typeof setTimeout> | undefined,

  invoke(timeoutDuration: number) {
    // No time would be left for the notice.
    if (!(timeoutDuration > waitSeconds)) return
    this.timeoutDuration = timeoutDuration
    this.setSessionTimeout()
  },

  setSessionTimeout() {
    this.clearSessionTimeout()
    if (!this.timeoutDuration || state.route.signedOut) return
    lastAnswer.set()
    this.deadline = Date.now() + this.timeoutDuration
    this.check()
  },

  clearSessionTimeout() {
    clearTimeout(this.timer)
    this.deadline = 0
    this.showTimeoutOverlay = false
  },

  /** Phones halt timers in the background, so the time that is left is read from the clock. */
  check() {
    clearTimeout(this.timer)
    if (!this.deadline) return
    // Nobody is torn off a page that is open to everybody.
    if (state.route.signedOut) return this.clearSessionTimeout()
    const left = Math.max(this.deadline, lastAnswer.get() + this.timeoutDuration) - Date.now()
    if (left <= 0) return void this.doLogout()
    this.showTimeoutOverlay = left <= waitSeconds
    this.timer = setTimeout(() => this.check(), left <= waitSeconds ? left : left - waitSeconds)
  },

  async doLogout() {
    this.deadline = 0
    await signOut()
    this.clearSessionTimeout()
  },

  /** Keeps the session alive; with `renew` the server is asked too. */
  async pulseServer(renew: boolean) {
    if (renew) await navigationService.getUser()
    this.setSessionTimeout()
  },
})

const sessionPulse = () => sessionTimeoutService.setSessionTimeout()
export const cancelSessionTimeOutNotifier = () => sessionTimeoutService.clearSessionTimeout()

/** Starts the count for the time-out that the sign-in has stored. */
export function watchIdleTime() {
  void finishSignOut()
  onPulse.add(sessionPulse)
  document.addEventListener('visibilitychange', () => sessionTimeoutService.check())
  sessionTimeoutService.invoke(Number(stored('sessionTimeout')))
}
