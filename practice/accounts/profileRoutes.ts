/*
 * Answers the reading and changing of profiles, for girls as well as volunteers. Apart from the
 * lists of grades and avatars, a request first passes signedIn or acting, and girlFor then narrows
 * a girl's id to the girls whom the acting role reaches. The two PUT routes write straight into
 * the council's shared user and girl objects and answer 204 without a body. What the two GET
 * routes for girls return comes from girlEntry, with the account's username and the fields of
 * linksOf added.
 */
import type { Context } from 'hono'
import type { Id } from '@/services/vocabulary/id'
import type { GirlDetails } from '@/widgets/dashboard/dashboardEntries'
import type { GirlInformation, GirlProfile } from '@/components/accounts/profile/editGirl/editGirlService'
import type { VolunteerProfile } from '@/components/accounts/profile/editUser/editUserService'
import { staff } from '../council/staff'
import { linksOf } from '../outreach/girlLinkFields'
import type { Subject } from '../server/subject'
import { levels } from '../council/data/placeNames'
import { acting, found, invalid, mayNot, refuse, signedIn, type Env } from '../server/guard'
import type { Council, Girl, Role, User } from '../council/model'
import { addressOf, avatars, goodPassword, pictureUrl, setPassword, setPicture, userOfGirl } from './profiles'
import { girlsOf } from '../council/scope'

/**
 * The position in the list is the grade's number: K is '0' and Twelve is '12'. The profile route
 * looks up a sent grade by the same index, so the order must stay.
 */
const grades = 'K One Two Three Four Five Six Seven Eight Nine Ten Eleven Twelve'.split(' ')
  .map((text, grade) => ({ value: String(grade), text }))

/** What people tell about themselves, and what they can choose from. */
export const routes: Subject = (app, council) => {
  app.get('/webapi/api/me/girlgradelevel', c => c.json(grades))
  app.get('/webapi/api/general/avatars', c => c.json(avatars.map(({ id, image }) => ({ id, image: new URL(image, c.req.url).href }))))

  app.get('/webapi/content/images/people/:id', (c) => {
    signedIn(c)
    const id = Number(c.req.param('id'))
    // A user is looked up before a girl with the same id. An avatar's path or a missing picture
    // doesn't match the pattern, so base64 stays undefined and the answer is left to found.
    const [, type, base64] = /^data:([^;]+);base64,(.*)$/s.exec((council.users.get(id) ?? council.girls.get(id))?.picture ?? '') ?? []
    // The type comes from the stored data URL, so the sandbox policy keeps a picture that is
    // opened as a page, such as an SVG, from running scripts.
    return c.body(new Uint8Array(Buffer.from(found(base64), 'base64')), 200, {
      'Content-Type': type!,
      'Content-Security-Policy': 'sandbox',
    })
  })

  // A girl who acts for herself uses the account she signed in with. For anybody else the girl's
  // account is searched among the users, and there may be none.
  const accountOf = (girl: Girl, asking: Role) => (asking.girl ? asking.user : userOfGirl(council, girl))
  const entry = (c: Context<Env>, girl: Girl) =>
    c.json({ ...girlEntry(girl), username: accountOf(girl, acting(c))?.username, ...linksOf(girl, c.req.url) })
  app.get('/webapi/api/girls', c => entry(c, acting(c, 'Girl').girl!))
  app.get('/webapi/api/girls/:id{[0-9]+}', c => entry(c, girlFor(council, acting(c), c.req.param('id'))))

  app.put('/webapi/api/me/girl-profile', async (c) => {
    const role = acting(c, 'Girl', 'Troop', 'Service Unit', 'District', ...staff)
    // A mimicking session can read the girl's profile through the GET routes, but can't save it in
    // her role.
    if (role.girl && signedIn(c).mimic) mayNot()
    const profile = await c.req.json<GirlProfile>()
    // An empty id stands for the girl who is acting, so a role without a girl is turned away. Any
    // other id has to be within the role's reach.
    const girl = profile.id === '' ? role.girl ?? mayNot() : girlFor(council, role, profile.id)
    const grade = Number(profile.girl_grade)
    // Number(null) is 0, which would pass for K, so a missing grade is tested apart. A grade of 13
    // or 'x' finds no entry in the list.
    if (profile.girl_grade == null || !grades[grade]) invalid('The school grade is missing')
    changePassword(accountOf(girl, role), profile)
    setPicture(girl, profile.image, profile.image_key)
    girl.grade = grade
    girl.nickName = profile.nickname
    girl.sizes = { apparel: Number(profile.clothsizes.apparel), sock: Number(profile.clothsizes.sock) }
    // A form that leaves the choice out keeps the one made before.
    girl.deliversForLink = profile.opt_social_link_girl_delivery ?? girl.deliversForLink
    girl.caregiver.phone = phone(profile.phone.work)
    return c.body(null, 204)
  })

  app.put('/webapi/api/me/user-profile', async (c) => {
    const { user, mimic } = signedIn(c)
    if (mimic) mayNot()
    const profile = await c.req.json<VolunteerProfile>()
    if (!profile.email.includes('@')) invalid('The email address is missing')
    // Checked ahead of the password, so that a wrong number is refused while the account is still
    // unchanged.
    const work = phone(profile.phone.work)
    changePassword(user, profile)
    setPicture(user, profile.image, profile.image_key)
    Object.assign(user, {
      email: profile.email,
      phone: work,
      fax: profile.phone.fax,
      mobile: profile.phone.mobile,
      address: profile.address,
    })
    return c.body(null, 204)
  })
}

/**
 * A girl outside the role's scope gives the same result as an id that doesn't exist.
 */
const girlFor = (council: Council, role: Role, id: Id) => found(girlsOf(council, role).find(girl => girl.id === Number(id)))

function phone(digits: string) {
  // Exactly ten digits pass: 4065550177 does, 406-555-0177 doesn't.
  if (!/^\d{10}$/.test(digits)) invalid('The phone number is not right')
  return digits
}

function changePassword(user: User | undefined, { current_password: current, password }: { current_password: string, password: string }) {
  // An empty new password means no change, and the current one isn't compared then.
  if (!password) return
  if (user?.password !== current) refuse('The current password is incorrect.')
  setPassword(user, goodPassword(password))
}

/** The profile's editor reads one part of it, the dashboards another. */
function girlEntry(girl: Girl): GirlInformation & GirlDetails {
  const { caregiver, troop } = girl
  return {
    id: girl.id,
    first_name: girl.firstName,
    last_name: girl.lastName,
    nickname: girl.nickName,
    girl_level: levels.find(({ id }) => id === troop.level)?.name,
    grade: String(girl.grade),
    clothsizes: { apparel: girl.sizes?.apparel ?? 0, sock: girl.sizes?.sock ?? 0 },
    show_social_link_option: true,
    opt_social_link_girl_delivery: girl.deliversForLink ?? false,
    parent: { first_name: caregiver.firstName, last_name: caregiver.lastName, email: caregiver.email, phone: { work: caregiver.phone } },
    image: '',
    image_url: pictureUrl(girl),
    status: 'Registered',
    email: caregiver.email,
    phone_number: caregiver.phone,
    address: addressOf({ id: girl.id, address: caregiver.address }),
    girl_troop_cont_name: `${troop.leader.firstName} ${troop.leader.lastName}`,
    girl_troop_email: troop.leader.email,
    girl_troop_phone: troop.leader.phone,
  }
}
