import { notify } from '@/platform/dialogs'
import { act } from './act'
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
  const reasons = (Messages ?? []).filter(entry => entry.Message)
  const messages = reasons.length ? reasons : [{ Message: Message || general }]
  return { outcome: 'refused', text: messages[0]!.Message!, messages }
}

/** Says what became of it: a refusal stands longer. */
export const tellFormResult = ({ outcome, text }: FormResult) =>
  (outcome === 'refused' ? notify(text, 'error', 7000) : notify(text || 'Done.', 'info', 5000))

/** A user's action in a list of the older administration: sends it and says what became of it. True when it was done. */
export async function actOnServer(request: () => Promise<unknown>): Promise<boolean> {
  const sent = await act(request)
  if (!sent) return false
  const result = readFormResult(sent.answer)
  tellFormResult(result)
  return result.outcome === 'done'
}
