import { serverRoot } from '@/app/config'
import { toast } from '@/platform/messages'
import { FailedAnswer, pulse, send, type HttpRequest } from './http'
import { atServer } from './serverAddress'

/** The body of a request that the server rejects with 400. */
export interface ErrorReply {
  errors?: { message?: string }[]
  validation_errors?: { message?: string }[]
}

/** The requester of the JSON interface: `url` is a path under "/webapi/api/". */
export const baseRequester = {
  async invoke<T = unknown>(options: HttpRequest): Promise<T> {
    const url = atServer(options.url)
    console.info(`INVOKING: ${options.method} ${subjectOf(url)}`)
    try {
      return await send({ ...options, url }) as T
    } catch (failure) {
      if (failure instanceof FailedAnswer && failure.status === 400) {
        pulse()
        showRejection(failure.data as ErrorReply | null)
      }
      throw failure
    }
  },
  getBaseUrl: serverRoot,
  getUrl: atServer,
}

/** An address as far as it may be logged. Further on it can hold a key, such as that of an invitation. */
const subjectOf = (url: string) => url.split('?')[0]!.replace(/(\/webapi\/api\/[^/]+)\/.+/, '$1/…')

function showRejection(reply: ErrorReply | null) {
  if (reply?.errors?.length) toast(sentences(reply.errors), 'error')
  else if (reply?.validation_errors?.length) toast(sentences(reply.validation_errors), 'warning')
  else toast()
}

/** "Too many" and "Try again." become "Too many. Try again. " */
export const sentences = (entries: { message?: string }[]) =>
  entries.map(({ message }) => (message ? `${message}${message.endsWith('.') ? ' ' : '. '}` : '')).join('')
