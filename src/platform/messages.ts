import { reactive, shallowReactive } from 'vue'
import { CONFIG } from '@/app/config'
import { generalError } from './firstStrings'

export type MessageType = 'warning' | 'success' | 'error' | 'none'
const types: string[] = ['warning', 'success', 'error', 'none'] satisfies MessageType[]

/** The page's one message strip and its one waiting overlay, as `VelToast` and `VelLoading` show them. */
export const messages = reactive({
  text: '',
  type: 'none' as MessageType,
  visible: false,
  loading: false,
  /** What the overlay says in place of "Loading...". */
  loadingText: '',
  /** The text of a wait that was announced with one; absent without such a wait. */
  waitingFor: undefined as string | undefined,
  get waiting(): boolean {
    return this.loading || this.waitingFor !== undefined
  },
  /** Grows with every message, notice and dialog: who compares it knows whether the user was told. */
  said: 0,
})

/** Milliseconds for a message that must not be missed. */
export const timeToRead = 10_000

export const timedOut = 'Connection timed out. Please try again.'

/** The open modal dialogs, the topmost last: the strip has to stand in that one. */
export const modals = shallowReactive(new Set<HTMLElement>())

let hideTimer: ReturnType<typeof setTimeout> | undefined
let giveUpTimer: ReturnType<typeof setTimeout> | undefined

export function toast(words?: string | null, type: MessageType = 'error', duration = 2500) {
  const text = words || generalError
  clearTimeout(hideTimer)
  hideTimer = setTimeout(toastAbort, duration)
  Object.assign(messages, { text, type: types.includes(type) ? type : 'error', visible: true, said: messages.said + 1 })
}

/** Says it unless a specific message is still to be read. */
export function toastIfNotAlready(text?: string | null, type?: MessageType, duration?: number) {
  if (!messages.visible || messages.text === generalError) toast(text, type, duration)
}

/** Speaks after the screen has had its turn, if that has said nothing. */
export function unlessSomebodySpeaks(speak: () => void) {
  const { said } = messages
  setTimeout(() => messages.said === said && speak())
}

export function toastAbort() {
  messages.visible = false
}

/** Shows or hides the waiting overlay. It gives up after a while, so that nobody is locked out. */
export function loading(load = false, duration = CONFIG.timeout, text = '') {
  clearTimeout(giveUpTimer)
  messages.loading = load
  messages.loadingText = text
  if (!load) return
  giveUpTimer = setTimeout(() => {
    loading(false)
    messages.waitingFor = undefined
    toast(timedOut, 'error')
  }, duration)
}
