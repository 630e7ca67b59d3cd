import type { Hono } from 'hono'
import type { Council } from '../council/model'
import type { Env } from './guard'
import type { Sessions } from './sessions'

export type App = Hono<Env>

/** Adds the routes of one subject to the server. It is found as `routes` of a file named `…Routes.ts`. */
export type Subject = (app: App, council: Council, sessions: Sessions) => void
