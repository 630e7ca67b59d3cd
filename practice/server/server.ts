/*
 * Wraps the practice app in an outer server that keeps the current practice in one variable. The
 * routes under /practice act on that variable, and every other request goes on to its app.
 */
import { Hono } from 'hono'
import { accounts, password } from '../council/practiceAccounts'
import { createPractice, type PracticeOptions } from './app'
import type { Env } from './guard'
import { mailPage } from './mailPage'

/** The practice council over HTTP. Under /practice it can be steered from outside: reset, failures, time-out, mail. */
export function createServer(options: PracticeOptions) {
  let practice = createPractice(options)
  const server = new Hono<Env>()

  server.post('/practice/reset', (c) => {
    // Sessions, mail and failures not yet used go with the old practice. The time-out returns to
    // the one in the options, even if it was changed since.
    practice = createPractice(options)
    return c.body(null, 204)
  })
  server.post('/practice/fail', async (c) => {
    const { path, status, body } = await c.req.json<{ path: string, status?: number, body?: unknown }>()
    practice.failNext(path, status, body)
    return c.body(null, 204)
  })
  server.post('/practice/session', async (c) => {
    const { timeout } = await c.req.json<{ timeout: number }>()
    practice.sessions.timeout = timeout
    return c.body(null, 204)
  })
  server.get('/practice/mail', c => c.html(mailPage(practice.council.mail)))
  // Must stay last, or it would answer before the steering routes. The bindings go along because
  // hanging up needs the socket in them.
  server.all('*', c => practice.app.fetch(c.req.raw, c.env))
  return server.fetch
}

export const introduction = [
  `\n  Practice accounts, all with the password "${password}":`,
  ...accounts.map(({ username, about }) => `    ${username.padEnd(12)} ${about}`),
  '',
].join('\n')
