/*
 * Serves the office's list of users and carries out what is asked for them: deleting,
 * deactivating, unlocking, registering, reminding. Requests that change something first pass
 * managing, which tests one bit of the caller's rights, and then most turn pairs of user id and
 * entity id into roles with rolesBy or roleBy. The whole selection is looked up before the first
 * change, so one pair that can't be found stops the request with nothing done. A row stands for a
 * role, not an account; usersOf brings roles back to accounts where the action concerns those.
 */
import type { Context } from 'hono'
import type { UserIds } from '@/components/accounts/userManagement/userService'
import type { EntityFilterSelection } from '@/widgets/pickers/EntityFilterController'
import { staff } from '../council/staff'
import type { Subject } from '../server/subject'
import { acting, mayNot, type Env } from '../server/guard'
import { remind } from './invitationRecords'
import type { Role, RoleName } from '../council/model'
import { done, refused } from '../server/ported'
import { looksAfter, looksAfterAccount, notYours, removeRole, roleBy, rolesBy, userRow } from './users'

/** Bits: 1 for the rights of all, 2 for the users themselves. Service units may only look. */
const rights: Partial<Record<RoleName, number>> = { 'Admin': 3, 'Council': 3, 'District': 2, 'Service Unit': 0 }

/** Of more, the office's computer makes a job. */
const mostAtOnce = 20

/**
 * Role names without an entry count as 0 and are turned away. A District has 2, so 2 & 2 passes
 * while 2 & 1 gives 0; a Council has 3 and passes both.
 */
export function managing(c: Context<Env>, bit: number): Role {
  const role = acting(c)
  return ((rights[role.name] ?? 0) & bit) ? role : mayNot()
}

/** The office's list of users, and what it does with them. */
export const routes: Subject = (app, council, sessions) => {
  app.get('/ported/user/getUserOptions', (c) => {
    const { name, unit } = acting(c, ...staff, 'District', 'Service Unit')
    return c.json({ Permission: String(rights[name]), HasDistricts: !unit })
  })

  app.post('/webapi/api/users/getusers', async (c) => {
    const own = acting(c, ...staff, 'District', 'Service Unit')
    // The filter can only narrow the list, since looksAfter has to agree as well.
    const fits = matcher(await c.req.json<EntityFilterSelection>())
    return c.json([...council.roles.values()].filter(role => looksAfter(own, role) && fits(role)).map(role => userRow(council, role)))
  })

  app.post('/ported/user/delete', async (c) => {
    const own = managing(c, 2)
    const { userIds, entityIds } = await c.req.json<UserIds>()
    const roles = rolesBy(council, own, userIds, entityIds)
    // Compares accounts, not roles: a second role of the caller's own account is kept too.
    const kept = roles.filter(({ user }) => user === own.user)
    for (const role of roles) {
      if (kept.includes(role)) continue
      removeRole(council, role)
      // They may be signed in with just this role.
      sessions.endOf(role.user)
    }
    const gone = count(roles.length - kept.length, 'has been deleted.', 'have been deleted.')
    // The other roles are gone by now, so each refusal also carries their count: of three chosen
    // with one kept, it ends in "2 users have been deleted."
    if (kept.length) {
      return c.json(refused(...kept.map((role) => {
        const { first_name, last_name, description } = userRow(council, role)
        return { Message: `${first_name} ${last_name} (${description}) could not be deleted: this is your own account. ${gone}` }
      })))
    }
    // Exactly 20 still gives the plain count, 21 the wording of a job; the roles are removed by
    // now in both cases.
    return c.json(done(roles.length > mostAtOnce ? `A job for ${roles.length} users has been submitted.` : gone))
  })

  app.post('/ported/user/setUseractivationstate', (c) => {
    const own = managing(c, 2)
    const { user } = roleBy(council, own, c.req.query('id'), c.req.query('entityId'))
    if (user === own.user) return c.json(refused({ Message: 'You can\'t deactivate your own account.' }))
    // roleBy has vouched for one role only, but the switch affects the whole account.
    if (!looksAfterAccount(own, user)) return c.json(notYours)
    user.active = !user.active
    if (!user.active) sessions.endOf(user)
    return c.json(`${user.firstName} ${user.lastName} is ${user.active ? 'active' : 'inactive'} now.`)
  })

  app.post('/ported/user/unlockaccount', (c) => {
    const own = managing(c, 2)
    const user = council.users.get(Number(c.req.query('id')))
    // An unknown id ends here too, because the optional chain then gives undefined.
    if (!user?.roles.some(role => looksAfter(own, role))) mayNot()
    Object.assign(user, { locked: false, misses: 0 })
    return c.body(null, 204)
  })

  app.post('/ported/user/markSelectedUsersAsRegistered', (c) => {
    const waiting = usersOf(rolesBy(council, managing(c, 2), c.req.query('ids'), c.req.query('entityIds'))).filter(user => user.invitation)
    for (const user of waiting) {
      // The mark must come first: after the next line the invitation can't be reached through its
      // user any more.
      user.invitation!.used = true
      user.invitation = undefined
    }
    return c.json(count(waiting.length, 'is registered now.', 'are registered now.'))
  })

  app.post('/ported/user/SendRegistrationNotificationToSelectedUsers', async (c) => {
    const own = managing(c, 2)
    const { userIds, entityIds } = await c.req.json<UserIds>()
    const people = usersOf(rolesBy(council, own, userIds, entityIds))
    people.forEach(user => remind(council, user))
    return c.json(count(people.length, 'will get an email.', 'will get an email.'))
  })

  app.post('/ported/user/ResetPermissions', (c) => {
    managing(c, 1)
    // Goes through the whole council rather than a selection, which is why bit 1 is asked for and
    // a district is stopped.
    for (const role of council.roles.values()) if (role.name !== 'Council') role.permissions = undefined
    return c.body(null, 204)
  })
}

/**
 * An account chosen through two of its roles comes out once, at the place of the first.
 */
const usersOf = (roles: Role[]) => [...new Set(roles.map(({ user }) => user))]
const count = (number: number, one: string, more: string) => (number === 1 ? `1 user ${one}` : `${number} users ${more}`)

/** The lists of places narrow each other; cupboards stand beside them, and roles go for all. */
function matcher({ district, service_unit, troop, girl, cupboard, role: names }: EntityFilterSelection) {
  // An empty list lets everything pass, a filled one needs the role to have such a place. Ids may
  // come as text, so "12" fits the place with id 12.
  const has = (ids: (number | string)[], own?: { id: number }) => !ids.length || (own !== undefined && ids.map(Number).includes(own.id))
  const isPlaced = [district, service_unit, troop, girl].some(ids => ids.length)
  return (role: Role) => {
    if (names.length && !names.includes(role.name)) return false
    if (!isPlaced && !cupboard.length) return true
    // A chosen cupboard is enough by itself. If only cupboards were chosen and none fits, isPlaced
    // is false and the role drops out below.
    if (cupboard.length && has(cupboard, role.cupboard)) return true
    // Climbs from the girl to her troop, its unit and its district, so that choosing a district
    // also finds the girls in it.
    const itsTroop = role.troop ?? role.girl?.troop
    const unit = role.unit ?? itsTroop?.unit
    return isPlaced && has(district, role.district ?? unit?.district ?? role.cupboard?.district)
      && has(service_unit, unit) && has(troop, itsTroop) && has(girl, role.girl)
  }
}
