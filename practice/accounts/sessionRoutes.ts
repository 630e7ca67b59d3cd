/*
 * Signs users in and out and tells the screens who is signed in, in which role and with which
 * rights. Login finds the user by name, counts failed attempts and begins a session, which the
 * later routes read through signedIn or acting. Choosing a role changes that session, so the menu
 * and the user's entry follow it. Both userEntry and the role routes describe a role with
 * roleInfo, which registration uses as well.
 */
import type { RoleInfo, UserEntry } from '@/services/session/sessionEntries'
import { staff } from '../council/staff'
import type { Subject } from '../server/subject'
import { acting, refuse, signedIn, type Session } from '../server/guard'
import { menuFor } from '../council/menu'
import type { Council, Role } from '../council/model'
import { describe, entityOf } from '../council/names'
import { cookieEntry } from '../council/cookieEntry'
import { profileEntry } from './profiles'
import { everything, may, type Right } from '../council/rights'

/** Wrong passwords in a row that lock an account. */
const mostMisses = 5

/** Signing in and out, and what every screen asks about the user. */
export const routes: Subject = (app, council, sessions) => {
  app.post('/webapi/api/account/login', async (c) => {
    // A body that can't be read as JSON ends here with a refusal.
    const { username = '', password } = await c.req.json<{ username?: string, password?: string }>()
      .catch(() => refuse('This server grants no tokens.'))
    // The map is searched with lower-case names, so Paula and paula reach the same user.
    const user = council.usersByName.get(username.trim().toLowerCase())
    // Tested before the password, so a locked account stays shut even for the right one.
    if (user?.locked) refuse('This account is locked. Please ask your council to unlock it.')
    // An unknown name, an inactive account and a wrong password get the same answer.
    if (!user?.active || user.password !== password) {
      // A first miss turns undefined into 1. The fifth makes 5 >= 5 true and locks the account,
      // but still gets the message below; the sixth attempt meets the one about the lock.
      if (user) user.locked = (user.misses = (user.misses ?? 0) + 1) >= mostMisses
      refuse('The username or password is incorrect.')
    }
    // Only misses in a row count, so four misses and a success start again from 0.
    user.misses = 0
    sessions.begin(c, user)
    return c.json({ timeout: sessions.timeout })
  })

  app.post('/webapi/api/me/logoff', (c) => {
    signedIn(c)
    sessions.end(c)
    return c.body(null, 204)
  })

  app.get('/webapi/api/me', c => c.json(userEntry(council, signedIn(c))))
  app.get('/webapi/api/me/index', c => c.json(userEntry(council, signedIn(c))))

  app.get('/webapi/api/me/roles', (c) => {
    const roles = signedIn(c).user.roles.map(role => roleInfo(council, role))
    const id = c.req.query('id')
    // With an id the answer is a single role, or null when the user has no such role; without one
    // it is the whole list.
    return c.json(id ? roles.find(role => String(role.id) === id) ?? null : roles)
  })

  app.post('/webapi/api/me/roles', async (c) => {
    const session = signedIn(c)
    const { id } = await c.req.json<{ id?: number }>()
    const role = session.user.roles.find(role => role.id === Number(id))
    if (!role) refuse('This user account is not yours.')
    session.role = role
    // A mimicking session keeps its choice to itself, so the user's own remembered role stays as
    // it was.
    if (!session.mimic) session.user.role = role
    return c.json(roleInfo(council, role))
  })

  app.get('/webapi/api/me/menu', c => c.json(menuFor(acting(c).name)))
  app.get('/webapi/api/me/cookies', (c) => {
    signedIn(c)
    return c.json(council.products.filter(product => product.inSale).map(cookieEntry))
  })
  app.get('/webapi/api/me/allcookies', (c) => {
    signedIn(c)
    return c.json(council.products.map(cookieEntry))
  })
  app.get('/webapi/api/me/council-preferences', (c) => {
    signedIn(c)
    // The online sales decide about the virtual booth, so this flag comes last and overrides a
    // preference of the same name.
    return c.json({ ...council.preferences, is_virtual_booth_enabled: council.onlineSales.virtualBooth })
  })
  app.get('/webapi/api/me/counciltimezone', (c) => {
    signedIn(c)
    return c.json(council.timeZone)
  })
}

function userEntry(council: Council, { user, role, mimic }: Session): UserEntry {
  // While mimicking, both editing the profile and impersonating are off. Each right becomes a flag
  // of its own, and the role is left out when the session has none.
  return {
    id: user.id,
    username: user.username,
    first_name: user.firstName,
    last_name: user.lastName,
    email: user.email,
    phone: { work: user.phone, fax: user.fax ?? '', mobile: user.mobile ?? '' },
    ...profileEntry(user),
    edit_profile_permission: !mimic,
    can_impersonate: user.mayImpersonate && !mimic,
    ...Object.fromEntries(everything.map(right => [right, may(role, right)])) as Record<Right, boolean>,
    ...(role && { role: roleInfo(council, role) }),
  }
}

export function roleInfo(council: Council, role: Role): RoleInfo {
  const { id, name, girl, cupboard } = role
  // A role names its own place directly, and what lies above is derived step by step: a girl leads
  // to her troop, the troop to its unit, the unit to its district. A cupboard gives its district
  // only when no unit does.
  const troop = role.troop ?? girl?.troop
  const unit = role.unit ?? troop?.unit
  const district = role.district ?? unit?.district ?? cupboard?.district
  return {
    id,
    role_level: staff.includes(name) ? 1 : 2,
    role: name,
    description: describe(council, role),
    // Administrators belong to no council.
    council_id: name === 'Admin' ? 0 : council.id,
    council_name: council.name,
    district_id: district?.id,
    district_name: district?.name,
    serviceunit_id: unit?.id,
    serviceunit_name: unit?.name,
    cupboard_id: cupboard?.id,
    cupboard_name: cupboard?.name,
    troop_id: troop?.id,
    troop_name: troop?.number,
    girl_id: girl?.id,
    entity_id: entityOf(council, role).id,
  }
}
