import { reactive, shallowReactive } from 'vue'
import { CONFIG } from '@/app/config'
import { generalError } from './firstStrings'

export type MessageType = 'warning' | 'success' | 'error' | 'none'
const types: string[] = ['warning', 'success', 'error', 'none'] satisfies MessageType[]

/** Something that the app waits for. */
export interface Wait {
  text: string
  /** It has ended, or has taken too long to be waited for. */
  readonly isOver: boolean
  end(): void
}

const waits = shallowReactive(new Set<Wait>())

/** The page's one message strip, as `VelToast` shows it, with what the app waits for. */
export const messages = reactive({
  text: '',
  type: 'none' as MessageType,
  visible: false,
  /** The newest wait's words; none while nothing is waited for. */
  get waitingFor(): string | undefined {
    return [...waits].at(-1)?.text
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

/**
 * Shows that the app waits, and takes neither the focus nor a tap. After a while the wait gives up with its `lastWord`, so
 * that nobody waits for what never comes. `onOver` is called either way.
 */
export function wait(text = '', { duration = CONFIG.timeout, lastWord = timedOut, onOver = () => {} } = {}): Wait {
  const shown = shallowReactive({
    text,
    isOver: false,
    end() {
      clearTimeout(giveUpTimer)
      shown.isOver = true
      waits.delete(shown)
      onOver()
    },
  })
  const giveUpTimer = setTimeout(() => {
    shown.end()
    toast(lastWord, 'error')
  }, duration)
  waits.add(shown)
  return shown
}

/** Nothing is waited for any more, as when the app begins anew. */
export const endWaits = () => waits.forEach(shown => shown.end())
