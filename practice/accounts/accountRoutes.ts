/*
 * Serves the account requests of people who forgot a name or password, and lets some users act as
 * others. A forgotten password goes through two requests, tied together by a mailed code.
 * Mimicking rewrites the session in place: the start puts the other person into it and keeps the
 * own user and role beside them, and the end puts these back.
 */
import type { ImpersonationEnd } from '@/services/session/navigationService'
import { isStaff } from '../council/staff'
import type { Subject } from '../server/subject'
import { states, timeZones } from '../council/data/placeNames'
import { mayNot, refuse, signedIn, type Session } from '../server/guard'
import type { Role, User } from '../council/model'
import { entityOf } from '../council/names'
import { positionOf } from '../council/positions'
import { isSameAddress } from '../girlOrders/customers'
import { setPassword } from './profiles'

/** Forgotten names and passwords, and acting as somebody else. */
export const routes: Subject = (app, council, sessions) => {
  // Codes that wait to be used, each with its user. The request for a mail adds one, and a
  // successful change of the password removes it.
  const resets = new Map<string, User>()

  app.post('/webapi/api/me/forgotpassword', async (c) => {
    const { username = '' } = await c.req.json<{ username?: string }>()
    if (!username.trim()) refuse('Please enter your username or email address.')
    // The keys are in lower case, so " Troop " finds "troop".
    const user = council.usersByName.get(username.trim().toLowerCase())
    if (user?.active) {
      const code = crypto.randomUUID()
      resets.set(code, user)
      council.mail.push({
        to: user.email,
        subject: 'Your new Biscova password',
        text: 'Choose a new password here.',
        link: `#/ResetPassword?id=${user.id}&code=${code}`,
      })
    }
    // The answer is the same whether or not a mail was sent, so it doesn't tell if the account
    // exists.
    return c.json('If we know this account, we have sent an email that tells how to choose a new password.')
  })

  app.post('/webapi/api/me/forgotusername', async (c) => {
    const { parentemail = '' } = await c.req.json<{ parentemail?: string }>()
    const address = parentemail.trim()
    if (!address.includes('@')) refuse('Please enter your parent\'s email address.')
    // Several accounts can share an address, as a girl's account has that of her caregiver. Their
    // names go into one mail, such as "anna, bea". Inactive accounts and those still waiting for
    // their owner are left out.
    const names = [...council.users.values()]
      .filter(({ active, email, invitation }) => active && !invitation && isSameAddress(email, address)).map(user => user.username)
    if (names.length) council.mail.push({ to: address, subject: 'Your Biscova username', text: names.join(', ') })
    return c.json('If we know this email address, we have sent the username to it.')
  })

  app.post('/webapi/api/me/resetpassword', async (c) => {
    const { id, code = '', password = '' } = await c.req.json<{ id?: string, code?: string, password?: string }>()
    const user = resets.get(code)
    // The id comes out of the link as text, hence the conversion. It must belong to the same user
    // as the code.
    if (!user || String(user.id) !== id) refuse('This link is no longer valid. Please ask for a new one.')
    // Checked before the code is used up, so the link still works for a longer password.
    if (password.length < 6) refuse('The password needs at least 6 characters.')
    setPassword(user, password)
    // A code changes one password once.
    resets.delete(code)
    return c.json('Your password has been changed. Please sign in.')
  })

  app.get('/webapi/api/me/states', c => c.json(states))
  app.get('/webapi/api/me/timezones', c => c.json(timeZones))

  app.get('/ported/user/getimpersonationlist', (c) => {
    const session = mimicking(signedIn(c))
    // One entry for each role, not each user: who has two roles is listed twice, told apart by
    // UserPermissionId. Inactive users are listed too, though mimicking them is refused.
    return c.json([...council.roles.values()].filter(role => mayMimic(session, role)).map(role => ({
      Active: role.user.active,
      AppRoleDesc: role.name,
      PositionDesc: positionOf(role),
      EntityName: entityOf(council, role).name,
      FirstName: role.user.firstName,
      LastName: role.user.lastName,
      Username: role.user.username,
      Status: role.user.active ? 'Active' : 'Inactive',
      UserID: role.user.id,
      EntityID: entityOf(council, role).id,
      UserPermissionId: role.id,
      Email: role.user.email,
    })))
  })

  app.post('/webapi/api/account/impersonate', async (c) => {
    const session = mimicking(signedIn(c))
    const { userpermissionid } = await c.req.json<{ userpermissionid?: number }>()
    const role = council.roles.get(Number(userpermissionid))
    // The same rule as for the list is checked again, because the id in the request need not come
    // from that list.
    if (!role?.user.active || !mayMimic(session, role)) refuse('This user can\'t be mimicked.')
    // The own user and role must be read before the session is overwritten; afterwards it holds
    // those of the mimicked person.
    const { user, role: own } = session
    const mimic = { id: crypto.randomUUID(), user, role: own }
    // The session object itself changes, so later requests that use it act as the other person.
    // What is kept in "mimic" is the way back, and also bars a second mimicking on top.
    Object.assign(session, { user: role.user, role, mimic })
    // Judged by the own role, not the mimicked one; somebody without a role doesn't count as
    // office.
    const isOffice = !!own && isStaff(own)
    return c.json({
      timeout: sessions.timeout,
      impersonationid: mimic.id,
      impersonatinguserid: user.id,
      isadminimpersonating: own?.name === 'Admin',
      canrefundgirlorder: isOffice,
      canrefundboothpayment: isOffice,
      impersonatingrole: own?.name,
    })
  })

  app.post('/webapi/api/account/impersonate/end', async (c) => {
    // Asks merely for a session, since its user is now the mimicked one, who may have no right to
    // mimic.
    const session = signedIn(c)
    const { impersonationid } = await c.req.json<{ impersonationid?: string }>()
    const { mimic } = session
    if (!mimic || mimic.id !== impersonationid) refuse('You are not mimicking anybody.')
    // Clearing "mimic" ends the state and makes a new start possible.
    Object.assign(session, { user: mimic.user, role: mimic.role, mimic: undefined })
    // Who has no role gets 0 for it and the council as the entity.
    return c.json<ImpersonationEnd>({
      timeout: sessions.timeout,
      userpermissionid: mimic.role?.id ?? 0,
      userroleentityid: mimic.role ? entityOf(council, mimic.role).id : council.id,
    })
  })
}

/** Lets through who may mimic and isn't doing so already. */
const mimicking = (session: Session) => (session.user.mayImpersonate && !session.mimic ? session : mayNot())

/** Nobody gains rights: administrators, whatever else they are, can only be mimicked by their own kind. */
const mayMimic = ({ user, role }: Session, other: Role) =>
  other.user !== user && (role?.name === 'Admin' || !other.user.roles.some(({ name }) => name === 'Admin'))
