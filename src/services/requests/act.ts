import { state } from '@/app/state'
import { loading, messages, toast, toastAbort, toastIfNotAlready } from '@/platform/messages'
import { firstMessage } from './firstMessage'
import { FailedAnswer, isSessionLost, isUnanswered } from './http'

interface ActOptions {
  /** Shown when it has worked. */
  done?: string
  /** What to say in place of the general text, or who shows a failure's message instead of the message strip. */
  failed?: string | ((message: string) => void)
  /** Said when no answer has come, where "try again" could do a thing twice. */
  unanswered?: string
  /** How long the waiting overlay stays before it gives up. */
  duration?: number
}

const timeToRead = 10_000

let running: symbol | undefined

/**
 * A user's action: `const saved = await act(() => service.save(order), { done: 'Saved.' }); if (!saved) return`.
 * A press while another action runs does nothing. A failure leaves one message, the server's own or the general
 * one, and gives nothing back; success gives back the answer, as `saved.answer`.
 */
export async function act<T>(work: () => Promise<T>, options: ActOptions = {}): Promise<{ answer: T } | undefined> {
  const { done, failed: own, unanswered, duration } = options
  const failed = typeof own === 'string' ? () => toastIfNotAlready(own) : own
  // An overlay that has given up has told the user to try again.
  if (running && messages.loading) return
  const run = running = Symbol()
  toastAbort()
  loading(true, duration)
  const said = messages.said
  const { authenticated } = state
  try {
    const answer = await work()
    if (done) toast(done, 'success')
    return { answer }
  } catch (failure) {
    // The sign-in screen that opens for a lost session says enough. Where nobody is signed in, none was lost.
    const isTold = authenticated && isSessionLost(failure)
    if (unanswered && isUnanswered(failure)) {
      toast(unanswered, 'warning', timeToRead)
    } else if (!isTold && (failed || messages.said === said)) {
      (failed ?? toast)(firstMessage(failure))
      messages.said++
    }
    if (!(failure instanceof FailedAnswer)) console.error(failure)
  } finally {
    if (running === run) {
      running = undefined
      loading(false)
    }
  }
}
