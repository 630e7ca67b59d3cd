import type { HttpBindings } from '@hono/node-server'
import type { Context } from 'hono'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import type { Role, RoleName, User } from '../council/model'

export interface Session {
  user: User
  role?: Role
  /** Who acts as the user, and the role to return to. */
  mimic?: { id: string, user: User, role?: Role }
  seen: number
}

export interface Env {
  Variables: { session?: Session }
  /** Only over HTTP. */
  Bindings: Partial<HttpBindings> | undefined
}

/** Thrown anywhere in a route: becomes the answer. */
export class Refusal extends Error {
  constructor(readonly status: ContentfulStatusCode, readonly body: unknown = null) {
    super(`Answered with ${status}`)
  }
}

const entries = (messages: string[]) => messages.map(message => ({ message }))

/** Answers 400: the request as a whole can't be done, in these words. */
export function refuse(...messages: string[]): never {
  throw new Refusal(400, { errors: entries(messages) })
}

/** Answers 400: single fields are wrong. */
export function invalid(...messages: string[]): never {
  throw new Refusal(400, { validation_errors: entries(messages) })
}

/** A record by its id, or 404. */
export function found<T>(record: T | undefined): T {
  if (record === undefined) throw new Refusal(404, { errors: entries(['This record was not found.']) })
  return record
}

/** The session of who asks, or 401. The user may still have to choose a role. */
export function signedIn(c: Context<Env>): Session {
  const session = c.get('session')
  if (!session) throw new Refusal(401)
  return session
}

/** The current role of who asks, or 401; refuses those who have none of the roles named. */
export function acting(c: Context<Env>, ...roles: RoleName[]): Role {
  const { role } = signedIn(c)
  if (!role) refuse('Please choose a user account first.')
  if (roles.length && !roles.includes(role.name)) mayNot()
  return role
}

export function mayNot(): never {
  refuse('You don\'t have permission to do this.')
}
