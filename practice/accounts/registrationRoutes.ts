/*
 * Lets an invited person complete an account with the token of the invitation. GET turns the token
 * into the details that the form shows, POST takes the filled form, and both find the invitation
 * through invitationBy. POST checks first, then fills the waiting account or adds a new one, and
 * marks the invitation as used at the end. A girl's nickname, grade, sizes and new picture go to
 * her own record rather than to the account.
 */
import type { Position, RegistrationInfo } from '@/components/accounts/profile/registration/registrationService'
import type { Subject } from '../server/subject'
import { addUser } from '../council/addUser'
import { levels } from '../council/data/placeNames'
import { found, invalid, refuse } from '../server/guard'
import type { Invitation } from './invitationRecords'
import type { Council, RoleName } from '../council/model'
import { goodPassword, setPassword, setPicture } from './profiles'
import { rename } from './users'
import { roleInfo } from './sessionRoutes'

/**
 * A role name that isn't listed, such as Admin, gives an undefined position.
 */
const positions: Partial<Record<RoleName, Position>> = {
  'Girl': 'Girl',
  'Troop': 'Troop',
  'Service Unit': 'ServiceUnit',
  'District': 'District',
  'Cupboard': 'Cupboard',
  'Delivery Agent': 'DeliveryAgent',
  'Council': 'Council',
  // Looks after the council's sale too.
  'Sales Rep': 'Council',
}

/**
 * Girls and volunteers send the same shape with different parts filled: a girl her username,
 * grade, sizes and parent_phone, a volunteer the name, phone, fax and address.
 */
interface Sent {
  token: string
  password: string
  avatar: string
  avatar_key: unknown
  username?: string
  grade?: string
  nickname?: string | null
  clothsizes?: { apparel?: string, sock?: string }
  opt_social_link_girl_delivery?: string | boolean
  parent_phone?: string
  first_name?: string
  last_name?: string
  phone?: string
  fax?: string
  address?: { street: string, suite: string | null, city: string, state: string, zip: string }
}

/** Turns invitations into accounts, each once. */
export const routes: Subject = (app, council) => {
  /** The office can have switched off the account that waits. */
  const invitationBy = (token = '') => {
    const invitation = found(council.invitations.get(token))
    // Only an account that is expressly inactive hides its invitation. One without a waiting
    // account passes, as undefined isn't false.
    return found(invitation.user?.active === false ? undefined : invitation)
  }

  app.get('/webapi/api/registration', (c) => {
    const invitation = invitationBy(c.req.query('token'))
    // To the sign-in screen: the app knows the way.
    return invitation.used ? c.body(null, 302) : c.json(info(council, invitation))
  })

  app.post('/webapi/api/registration', async (c) => {
    const sent = await c.req.json<Sent>()
    const invitation = invitationBy(sent.token)
    if (invitation.used) refuse('This invitation has been used already. Please sign in.')
    const { person, role, user: waiting } = invitation
    // A girl chooses her username here. A volunteer keeps that of the waiting account or, without
    // one, gets the invited email address.
    const username = role.girl ? sent.username ?? '' : waiting?.username ?? person.email
    if (role.girl && !/^[\w.-]{8,40}$/.test(username)) invalid('The user name is not right')
    const namesake = council.usersByName.get(username.toLowerCase())
    // The waiting account may hold the name already, and that is no clash.
    if (namesake && namesake !== waiting) refuse('This user name is taken. Please choose another one.')
    const phone = role.girl ? sent.parent_phone : sent.phone
    if (!/^\d{10}$/.test(phone ?? '')) invalid('The phone number is not right')

    const { first_name: firstName, last_name: lastName, fax, address } = sent
    const password = goodPassword(sent.password)
    // The waiting account's picture is carried along because own is assigned to the user below,
    // where an undefined picture would wipe it out. For a girl the name, fax and address are left
    // out, so the account keeps those it has.
    const own = {
      phone,
      picture: waiting?.picture,
      ...(!role.girl && { firstName, lastName, fax, address }),
    }
    // The last step that can refuse before the account is added or renamed.
    setPicture(role.girl ?? own, sent.avatar, sent.avatar_key)
    const user = waiting ?? addUser(council, username, person, [role])
    rename(council, user, username)
    // Without an invitation the user counts as registered, which the office's page of links relies
    // on.
    Object.assign(user, own, { invitation: undefined })
    setPassword(user, password)
    if (role.girl) {
      // The link choice may arrive as a boolean or as text, so both true and 'true' count as yes,
      // and a missing one as no.
      Object.assign(role.girl, {
        nickName: sent.nickname ?? '',
        grade: Number(sent.grade ?? role.girl.grade),
        sizes: { apparel: Number(sent.clothsizes?.apparel), sock: Number(sent.clothsizes?.sock) },
        deliversForLink: String(sent.opt_social_link_girl_delivery) === 'true',
      })
      role.girl.caregiver.phone = phone!
    }
    invitation.used = true
    return c.body(null, 204)
  })
}

function info(council: Council, { person, role }: Invitation): RegistrationInfo {
  const { girl } = role
  const troop = role.troop ?? girl?.troop
  // An invited role has no id or user, so 0 and undefined complete it for roleInfo. Only the names
  // of service unit, district and cupboard are read from the result.
  const place = roleInfo(council, { ...role, id: 0, user: undefined! })
  const everybody = {
    position: positions[role.name],
    first_name: person.firstName,
    last_name: person.lastName,
    council: council.name,
    service_unit: place.serviceunit_name,
    troop_number: troop?.number,
    girl_level: levels.find(({ id }) => id === troop?.level)?.name,
    phone: { work: person.phone },
  }
  if (!girl) {
    return { ...everybody, role: role.name, district: place.district_name, cupboard_name: place.cupboard_name, email: person.email }
  }
  return {
    ...everybody,
    girl_nick_name: girl.nickName,
    girl_grade: String(girl.grade),
    clothsizes: { apparel: girl.sizes?.apparel ?? 0, sock: girl.sizes?.sock ?? 0 },
    parent_first_name: girl.caregiver.firstName,
    parent_last_name: girl.caregiver.lastName,
    parent_email: girl.caregiver.email,
    show_social_link_option: true,
  }
}
