import { notify } from '@/platform/dialogs'
import { act } from './act'
import type { ActOptions } from './action'
import { FailedAnswer } from './http'
import commonStrings from '@/services/vocabulary/commonStrings'

/** What the older administration answers to a posted form, a deletion, a switch. */
export interface PortedFormResult {
  /** 0 when it was done. */
  StatusCode: number
  Message?: string | null
  Messages?: FormMessage[] | null
}

/** A reason for a refusal, and the field that it is about. */
export interface FormMessage { Message?: string, Name?: string }

export interface FormResult {
  outcome: 'done' | 'refused' | 'question'
  /** The server's words; of a refusal, the first reason. */
  text: string
  /** Every reason of a refusal, for the form's message box. */
  messages: FormMessage[]
}

const general = commonStrings.EN.errors.generic.error

/**
 * Reads any answer of the older administration. Some actions answer a plain text, or true, when they are done. Where a
 * form may be asked back, `asks` is the status code that says so.
 */
export function readFormResult(answer: unknown, asks?: number): FormResult {
  const isPage = typeof answer === 'string' && /^\s*(<|$)/.test(answer)
  if (answer === true || (typeof answer === 'string' && !isPage)) {
    return { outcome: 'done', text: answer === true ? '' : answer, messages: [] }
  }
  const { StatusCode, Message, Messages } = (isPage ? {} : answer ?? {}) as Partial<PortedFormResult>
  if (StatusCode === 0) return { outcome: 'done', text: Message ?? '', messages: [] }
  if (StatusCode !== undefined && StatusCode === asks) return { outcome: 'question', text: Message ?? '', messages: [] }
  const reasons = (Messages ?? []).filter(entry => entry?.Message)
  const messages = reasons.length ? reasons : [{ Message: Message || general }]
  return { outcome: 'refused', text: messages[0]!.Message!, messages }
}

/** For an action that only a form result calls done. A bare text, such as "Session expired.", is why it isn't. */
export function doneOnlyByResult(answer: unknown) {
  const { outcome, text } = readFormResult(answer)
  return outcome === 'done' && statusOf(answer) !== 0 ? { Message: text } : answer
}

/** For a list that takes a row away: what the server refuses has failed, and is back at once. */
export function failIfRefused<T>(answer: T) {
  if (readFormResult(answer).outcome === 'refused') throw new FailedAnswer({ method: 'POST', url: '' }, 200, answer)
  return answer
}

interface Telling extends Pick<ActOptions, 'text' | 'agrees'> {
  /** Said in place of the server's words when it is done. An empty text says nothing. */
  done?: string
  /** Milliseconds. */
  refusalStays?: number
}

/** Says what became of it: a refusal stands longer. */
export function tellFormResult({ outcome, text }: FormResult, { done = text || 'Done.', refusalStays = 7000 }: Telling = {}) {
  if (outcome === 'refused') notify(text, 'error', refusalStays)
  else if (done) notify(done, 'info', 5000)
}

/** A user's action in a list of the older administration: sends it and says what became of it. True when it was done. */
export async function actOnServer(request: () => Promise<unknown>, telling: Telling = {}): Promise<boolean> {
  const { refusalStays = 7000, text, agrees } = telling
  const sent = await act(request, { text, agrees, failed: message => notify(message, 'error', refusalStays) })
  if (!sent) return false
  const result = readFormResult(sent.answer)
  tellFormResult(result, telling)
  return result.outcome === 'done'
}

/** For an action that may answer anything, also nothing, when it is done: only the status code -1 refuses. */
export const doneUnlessRefused = (answer: unknown) => (statusOf(answer) === -1 ? answer : true)

export const statusOf = (answer: unknown) => (answer as Partial<PortedFormResult> | null)?.StatusCode
