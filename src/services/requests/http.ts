import { state } from '@/app/state'
import { mayBeSavedText } from '@/platform/firstStrings'
import { timeToRead, toast, toastIfNotAlready, unlessSomebodySpeaks } from '@/platform/messages'
import { forget, isUnproven } from '@/services/session/sessionCache'
import { markQuestion, takeAnswer } from './moments'

export interface HttpRequest {
  method: string
  /** The whole address. An empty one is refused. */
  url: string
  /** Query parameters; those without a value are left out, and a list repeats its key. */
  params?: Record<string, unknown>
  /** Sent as JSON; forms go as what they are. */
  data?: unknown
  headers?: Record<string, string>
  /** No general text after a failed change: the caller has a view for it, or nobody needs to know. */
  quiet?: boolean
  /** No change, though it isn't a GET: a search, signing in. Sent twice, it does no harm. */
  repeatable?: boolean
  /** Asks for a page that the server made. Without it a page is no answer. */
  page?: boolean
  /** What carries it in place of `fetch`, as for a file whose progress is shown. */
  via?: (url: string, init: RequestInit) => Promise<Response>
  /** A redirection is the answer: it fails with status 302. */
  unfollowed?: boolean
  /** It must reach the server, whatever answer the browser has kept. */
  uncached?: boolean
  /** What it settles about the session. All else waits for that in `beforeSending`. */
  settles?: 'account' | 'signOut'
}

/** What a failed request rejects with: the whole answer. `status` is 0 when there was none. */
export class FailedAnswer extends Error {
  /** False when the request never left this device. */
  isSent = true

  constructor(
    readonly request: HttpRequest,
    readonly status = 0,
    readonly data: unknown = null,
  ) {
    super(`${request.method} was answered with status ${status}`)
  }
}

/** The server knows the user no more. The sign-in screen is opening already. */
export const isSessionLost = (failure: unknown) => failure instanceof FailedAnswer && failure.status === 401

/** No answer at all, or only that of a gateway which got none itself: the server may have done what was asked. */
export const isUnanswered = (failure: unknown) => failure instanceof FailedAnswer && [0, 502, 504].includes(failure.status)

const isChange = ({ method, repeatable }: HttpRequest) => method.toUpperCase() !== 'GET' && !repeatable

/** A change went out and got no answer: "try again" could do it twice. */
export const mayBeSaved = (failure: unknown) =>
  failure instanceof FailedAnswer && failure.isSent && isChange(failure.request) && isUnanswered(failure)

/** Run after every answer that shows a living session. */
export const onPulse = new Set<() => void>()
export const pulse = () => onPulse.forEach(listener => listener())

/** Run after every change that the server has taken, with the moment in which it was sent. */
export const onSaved = new Set<(askedAt: number) => void>()

/** Each may let a request wait until the session is settled, and refuse it. */
export const beforeSending = new Set<(request: HttpRequest) => Promise<void> | undefined>()

/** The one road to the server. It carries the session cookie, and a lost session leads to the sign-in screen. */
export async function send(request: HttpRequest): Promise<unknown> {
  let isSent = false
  try {
    for (const holdBack of beforeSending) {
      const settled = holdBack(request)
      if (settled) await settled
    }
    isSent = !!request.url && navigator.onLine
    const answer = await (isChange(request) ? exchangeOnce(request) : exchange(request))
    pulse()
    return answer
  } catch (failure) {
    if (!(failure instanceof FailedAnswer)) throw failure
    failure.isSent = isSent
    if (isSessionLost(failure)) void toSignIn()
    else if (!request.quiet && request.method.toUpperCase() !== 'GET') speakUpIfNobodyDoes(failure)
    throw failure
  }
}

/** The user is forgotten only once she has left: unsaved changes may keep her on a screen that still needs her. */
async function toSignIn() {
  await state.go('login', {}, { replace: true })
  if (state.name !== 'login') return
  if (isUnproven()) toast('Signing in failed: the session was not kept. Please allow cookies and try again.', 'error', timeToRead)
  forget()
}

/** The changes that are on their way, by all that they say. */
export const changesUnderWay = new Map<string, Promise<unknown>>()

/** The very same change, as from a screen that was entered anew, isn't sent again: it gets the first one's answer. */
function exchangeOnce(request: HttpRequest) {
  const { method, data } = request
  const fields = data instanceof FormData || data instanceof URLSearchParams ? [...data] : data
  const key = JSON.stringify([method, withQuery(request), fields], (_name, value: unknown) =>
    (value instanceof File ? [value.name, value.size] : value))
  const answer = changesUnderWay.get(key) ?? exchange(request).finally(() => changesUnderWay.delete(key))
  changesUnderWay.set(key, answer)
  return answer
}

async function exchange(request: HttpRequest): Promise<unknown> {
  if (!request.url) throw new FailedAnswer(request)
  const askedAt = markQuestion()
  const fail = () => {
    takeAnswer(askedAt)
    throw new FailedAnswer(request)
  }
  const response = await (request.via ?? fetch)(withQuery(request), {
    method: request.method.toUpperCase(),
    credentials: 'include',
    redirect: request.unfollowed ? 'manual' : 'follow',
    cache: request.uncached ? 'no-store' : 'default',
    ...content(request),
  }).catch(fail)
  const text = response.type === 'opaqueredirect' ? '' : await response.text().catch(fail)
  takeAnswer(askedAt)
  if (response.type === 'opaqueredirect') throw new FailedAnswer(request, 302)
  if (!response.ok) throw new FailedAnswer(request, response.status, read(text))
  // Where data was asked for, a page comes from something on the way: a hotspot's sign-in, a proxy.
  if (!request.page && isPage(text)) throw new FailedAnswer(request)
  if (isChange(request)) onSaved.forEach(listener => listener(askedAt))
  return request.page ? text : read(text)
}

/** By its body: the older administration calls a bare sentence "text/html" too. */
const isPage = (text: string) => /^\s*</.test(text) && /<(!doctype|html|head|body|form|script|meta)\b/i.test(text)

function withQuery({ url, params = {} }: HttpRequest) {
  const query = new URLSearchParams()
  for (const [name, values] of Object.entries(params)) {
    for (const value of [values].flat()) if (value != null) query.append(name, String(value))
  }
  return String(query) ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url
}

function content({ data, headers }: HttpRequest): RequestInit {
  if (data == null) return { headers }
  if (data instanceof FormData || data instanceof URLSearchParams) return { body: data, headers }
  return {
    body: typeof data === 'string' ? data : JSON.stringify(data),
    headers: { 'Content-Type': 'application/json', ...headers },
  }
}

function read(text: string): unknown {
  if (!text) return null
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** A failed change never passes in silence: when the screen has said nothing by now, the general text shows. */
function speakUpIfNobodyDoes(failure: FailedAnswer) {
  unlessSomebodySpeaks(() => {
    if (mayBeSaved(failure)) toast(mayBeSavedText, 'warning', timeToRead)
    else toastIfNotAlready()
  })
}
