import { generalError, mayBeSavedText } from '@/platform/firstStrings'
import { FailedAnswer, mayBeSaved } from './http'

interface AnyRefusal {
  errors?: { message?: string }[]
  validation_errors?: { message?: string }[]
  Messages?: { Message?: string }[]
  Message?: string
}

/** The server's own words in a failed answer, from whichever form it has; else the general text. */
export function firstMessage(answer: unknown): string {
  if (mayBeSaved(answer)) return mayBeSavedText
  const reply = (answer instanceof FailedAnswer ? answer.data : answer) as AnyRefusal | null | undefined
  return reply?.errors?.find(entry => entry.message)?.message
    || reply?.validation_errors?.find(entry => entry.message)?.message
    || reply?.Messages?.find(entry => entry.Message)?.Message
    || reply?.Message
    || generalError
}
