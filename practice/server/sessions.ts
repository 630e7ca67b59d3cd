import type { Context } from 'hono'
import { deleteCookie, getCookie, setCookie } from 'hono/cookie'
import type { Env, Session } from './guard'
import type { User } from '../council/model'

const cookie = 'practice-session'

/** Who is signed in, known by a cookie that no script can read. */
export class Sessions {
  private readonly open = new Map<string, Session>()

  constructor(public timeout = 3_600_000, private readonly servesOtherSite = false) {}

  begin(c: Context<Env>, user: User) {
    this.open.delete(getCookie(c, cookie) ?? '')
    const key = crypto.randomUUID()
    this.open.set(key, { user, role: user.role, seen: Date.now() })
    setCookie(c, cookie, key, this.cookieOptions(c))
  }

  /** The living session of a request. Asking keeps it alive. */
  of(c: Context<Env>): Session | undefined {
    const key = getCookie(c, cookie) ?? ''
    const session = this.open.get(key)
    if (!session) return
    if (Date.now() - session.seen > this.timeout) {
      this.open.delete(key)
      return
    }
    session.seen = Date.now()
    return session
  }

  end(c: Context<Env>) {
    this.open.delete(getCookie(c, cookie) ?? '')
    deleteCookie(c, cookie, this.cookieOptions(c))
  }

  /** Ends what a user has open anywhere, also as somebody else. */
  endOf(user: User) {
    for (const [key, { user: own, mimic }] of this.open) if (own === user || mimic?.user === user) this.open.delete(key)
  }

  /** Ends every session, as a restart of a real server may. */
  endAll() {
    this.open.clear()
  }

  /** For a page of another site, browsers keep only a cookie that says so. They take "localhost" for secure. */
  private cookieOptions(c: Context<Env>) {
    const isAcross = this.servesOtherSite && c.req.header('Sec-Fetch-Site') === 'cross-site'
    return { httpOnly: true, path: '/', sameSite: isAcross ? 'None' : 'Lax', secure: isAcross } as const
  }
}
