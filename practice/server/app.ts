import { Hono, type Context } from 'hono'
import { cors } from 'hono/cors'
import { createCouncil, type CouncilOptions } from '../council/createCouncil'
import { Refusal, type Env } from './guard'
import type { Council } from '../council/model'
import { Sessions } from './sessions'
import type { Subject } from './subject'

export interface PracticeOptions extends CouncilOptions {
  /** Milliseconds after which an idle session ends. */
  timeout?: number
  /** Where else the page may come from, as it does in a phone shell. */
  origin?: string
}

export interface Practice {
  app: Hono<Env>
  council: Council
  sessions: Sessions
  /** Lets the next request of a path fail; with status 0 no answer comes at all. */
  failNext: (path: string, status?: number, body?: unknown) => void
}

const subjects = Object.values(import.meta.glob<Subject>('../**/*Routes.ts', { eager: true, import: 'routes' }))

export function createPractice({ timeout, origin, ...options }: PracticeOptions = {}): Practice {
  const app = new Hono<Env>()
  const council = createCouncil(options)
  const sessions = new Sessions(timeout, Boolean(origin))
  const failures = new Map<string, { status: number, body: unknown }>()

  if (origin) app.use(cors({ origin, credentials: true }))
  app.use(async (c, next) => {
    const failure = failures.get(c.req.path)
    failures.delete(c.req.path)
    if (failure?.status) return Response.json(failure.body, { status: failure.status })
    if (failure) return hangUp(c)
    c.set('session', sessions.of(c))
    await next()
  })
  for (const subject of subjects) subject(app, council, sessions)
  app.notFound((c) => {
    console.warn(`The practice server doesn't know ${c.req.method} ${c.req.path}`)
    return c.body(null, 404)
  })
  app.onError((error, c) => {
    if (!(error instanceof Refusal)) console.error(error)
    const { status, body } = error instanceof Refusal ? error : new Refusal(500)
    return body === null ? c.body(null, status) : c.json(body, status)
  })

  return {
    app,
    council,
    sessions,
    failNext: (path, status = 500, body = null) => failures.set(path, { status, body }),
  }
}

/** Ends a request without any answer, as a lost connection does. */
function hangUp(c: Context<Env>) {
  const socket = c.env?.incoming?.socket
  if (!socket) return Response.error()
  socket.destroy()
  return c.body(null)
}
