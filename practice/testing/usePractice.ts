import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, vi } from 'vitest'
import { dialogs } from '@/platform/dialogs'
import { endWaits, toastAbort } from '@/platform/messages'
import { changesUnderWay } from '@/services/requests/http'
import { forget } from '@/services/session/sessionCache'
import { password } from '../council/practiceAccounts'
import { createPractice, type Practice, type PracticeOptions } from '../server/app'

export interface SentRequest { method: string, path: string, query: Record<string, string>, body: unknown }

/** The requests of this test that the server has yet to answer. What `holdBack` keeps is answered. */
export const unanswered = new Set<Request>()

/**
 * Gives each test a fresh council in the same process, behind the global `fetch`:
 * `const server = usePractice()`, then `await server.signInAs('troop')`. `server.requests` lists what was sent since.
 */
export function usePractice(options?: PracticeOptions) {
  /** By name: a report's own cookie must not replace that of the session. */
  const cookies = new Map<string, string>()
  const server = {
    practice: undefined as unknown as Practice,
    requests: [] as SentRequest[],

    /** What was sent to change something, at addresses that hold this text. */
    changes: (address = ''): SentRequest[] =>
      server.requests.filter(({ method, path }) => method !== 'GET' && path.includes(address)),
    sentTo: (end: string): SentRequest[] => server.requests.filter(({ path }) => path.endsWith(end)),
    sentBy: (verb: string): SentRequest[] => server.requests.filter(({ method }) => method === verb),

    async signInAs(username: string) {
      const answer = await fetch('/webapi/api/account/login', { method: 'POST', body: JSON.stringify({ username, password }) })
      if (!answer.ok) throw new Error(`"${username}" could not sign in`)
      server.requests.length = 0
    },
  }

  async function send(input: RequestInfo | URL, init?: RequestInit) {
    const request = new Request(input, init)
    const { pathname, searchParams } = new URL(request.url)
    server.requests.push({
      method: request.method, path: pathname, query: Object.fromEntries(searchParams), body: readBody(init?.body),
    })
    if (cookies.size) request.headers.set('cookie', [...cookies.values()].join('; '))
    unanswered.add(request)
    const answer = await server.practice.app.fetch(request)
    if (!unanswered.delete(request)) return nowhere()
    if (answer.type === 'error') throw new TypeError('Failed to fetch')
    const cookie = answer.headers.get('set-cookie')?.split(';')[0]
    if (cookie) cookies.set(cookie.split('=')[0]!, cookie)
    return answer
  }

  beforeEach(() => {
    server.practice = createPractice(options)
    server.requests.length = 0
    cookies.clear()
    beginAnew()
    globalThis.fetch = send as typeof fetch
  })
  // What a screen still asks for or waits for when its test has ended goes nowhere.
  afterEach(() => {
    unanswered.clear()
    globalThis.fetch = nowhere
  })
  return server
}

/** Nothing that the last test has said or still waited for reaches into the next. */
function beginAnew() {
  changesUnderWay.clear()
  forget()
  sessionStorage.clear()
  localStorage.clear()
  toastAbort()
  endWaits()
  dialogs.length = 0
}

const nowhere = () => new Promise<never>(() => {})

function readBody(body: unknown): unknown {
  if (typeof body !== 'string') return body ?? undefined
  try {
    return JSON.parse(body)
  } catch {
    return body
  }
}

/** How long a test waits for anything, in milliseconds: slow machines are no fault of the app. */
const patience = 15_000

/** Waits until an expectation holds, and gives its value. */
export const eventually = <T>(check: () => T | Promise<T>) => vi.waitFor(check, patience)

/** Waits until all that was asked is answered and shown: before a test says that something has not happened. */
export const allAnswered = () => eventually(async () => {
  const wasWaiting = unanswered.size > 0
  await flushPromises()
  if (wasWaiting || unanswered.size) throw new Error('The server has not answered yet')
})
