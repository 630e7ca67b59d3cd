/*
 * Builds the office's form for adding or editing a user, supplies its dependent lists, and stores
 * what it sends. What can be chosen comes from placesFor with the role that is acting, and
 * chosenRole applies the same limits again when the form comes back. Saving gathers its reasons
 * against the form before it changes anything, and may answer with a question when the address
 * belongs to an existing account; the addrole route can then add the role there. A last page lists
 * the registration links of chosen users.
 */
import type { Context } from 'hono'
import { html } from 'hono/html'
import type { EntityLists } from '@/components/accounts/userManagement/userService'
import type { FormMessage, PortedFormResult } from '@/services/requests/formResult'
import type { Subject } from '../server/subject'
import { addRole, addUser } from '../council/addUser'
import { found, type Env } from '../server/guard'
import { isSameAddress } from '../girlOrders/customers'
import { invite, linkOf, remind } from './invitationRecords'
import type { Role, User } from '../council/model'
import { describe, entityOf, girlName, troopName } from '../council/names'
import { done, formField, formFrame, refused } from '../server/ported'
import { positionOf, positions } from '../council/positions'
import { pictureUrl, setPassword, setPicture } from './profiles'
import { looksAfterAccount, notYours, placesFor, rename, roleBy, typeOf, userTypes } from './users'
import { managing } from './userRoutes'

type Form = Record<string, string | undefined>
/**
 * Kept as text, because it is compared with form fields and route parameters, while userTypes is
 * indexed with the number.
 */
const girlType = '6'
const entry = (value: string | number, text: string) => ({ Value: String(value), Text: text })
/** The first choice stands for none. */
const options = (entries: EntityLists['Entities']) =>
  [{ value: '', text: '' }, ...entries.map(({ Value, Text }) => ({ value: Value, text: Text }))]

/** The office's form for a user, and the links with which users complete their accounts. */
export const routes: Subject = (app, council, sessions) => {
  // The choices that depend on the user type. The page uses them for its first display, and the
  // two GetEntities routes when a type or troop is picked.
  const lists = (own: Role, type: string, troop = ''): EntityLists => {
    const name = userTypes[Number(type)]
    const isGirl = type === girlType
    // Girls are listed for one troop at a time. With the default empty troop no girl matches, so
    // the list stays empty until a troop is chosen.
    const places = placesFor(council, own, name).filter(({ girl }) => !isGirl || String(girl?.troop.id) === troop)
    return {
      EntityLabel: name ?? 'Belongs to',
      Entities: places.map((place) => {
        const { id, name } = entityOf(council, place as Role)
        return entry(id, name)
      }),
      Troops: isGirl ? placesFor(council, own, 'Troop').map(({ troop }) => entry(troop!.id, troopName(troop!))) : [],
      Roles: (name ? positions[name] : []).map(position => entry(position, position)),
    }
  }

  // Without a role this is the empty form for a new user; with one, the fields are filled from
  // that role and its user.
  const page = (own: Role, role?: Role) => {
    const user = role?.user
    const type = typeOf(role?.name)
    const troop = String(role?.girl?.troop.id ?? '')
    const { EntityLabel, Entities, Troops, Roles } = lists(own, type, troop)
    // A user type for which the acting role has no place isn't offered.
    const types = Object.entries(userTypes).filter(([, name]) => placesFor(council, own, name).length)
    const entity = role && entityOf(council, role).id
    // The choice travels in the hidden input as the text 'true' or 'false', which is why saving
    // compares with text.
    const choice = (id: string, value: boolean, label: string) => html`
      <div><label>${label}</label><div id="${id}Field"></div><input type="hidden" id="${id}" name="${id}" value="${String(value)}"></div>`
    // UserID and OldEntityID bring back which role was opened, as a user can have several and the
    // form may move this one to another place. The username is shown for girls only, since
    // volunteers have no say in theirs here.
    return formFrame({ title: role ? 'Edit User' : 'Add New User', alias: 'user', action: '/ported/user/save' }, html`
      <input type="hidden" name="UserID" value="${user?.id ?? ''}"><input type="hidden" name="OldEntityID" value="${entity ?? ''}">
      <div class="editUserProfile">
        <fieldset>
          <legend>Role</legend>
          ${formField({
            id: 'UserTypeId',
            label: 'User type',
            required: true,
            value: type,
            options: options(types.map(([id, name]) => entry(id, name))),
          })}
          <div id="TroopDiv">${formField({ id: 'TroopId', label: 'Her troop', value: troop, options: options(Troops) })}</div>
          ${formField({ id: 'EntityId', label: EntityLabel, value: entity, options: options(Entities) })}
          ${formField({ id: 'RoleId', label: 'Position', required: true, value: role && positionOf(role), options: options(Roles) })}
        </fieldset>
        <fieldset>
          <legend>Person</legend>
          ${formField({ id: 'FirstName', label: 'First name', required: true, value: user?.firstName })}
          ${formField({ id: 'LastName', label: 'Last name', required: true, value: user?.lastName })}
          ${formField({ id: 'Email', label: 'Email', value: user?.email })}
          ${formField({ id: 'Phone', label: 'Phone', mark: 'phone-us', value: user?.phone })}
          ${formField({ id: 'Zip', label: 'Zip', mark: 'zip', value: user?.address?.zip })}
        </fieldset>
        <fieldset>
          <legend>Account</legend>
          <div id="girlUsername">
            ${formField({ id: 'Username', label: 'Username', value: role?.girl && user?.username, least: leastFor(user) })}
          </div>
          ${formField({ id: 'Password', label: 'Password', type: 'password' })}
          ${formField({ id: 'ConfirmPassword', label: 'Password again', type: 'password' })}
          ${choice('NewPasswordOnNextLogin', false, 'Asks for a new password at the next sign-in')}
          ${choice('SendNotification', !user, 'Send the registration email')}
          ${choice('Active', user?.active ?? true, 'Active')}
        </fieldset>
        <fieldset>
          <legend>Picture</legend>
          <img id="itemImage" alt="" width="96">
          ${formField({ id: 'profilePicture', label: 'Choose a picture', type: 'file' })}
          ${formField({ id: 'ImageData', hidden: true, value: user && pictureUrl(role.girl ?? user) })}
        </fieldset>
      </div>`)
  }

  app.get('/ported/user/create', c => c.html(page(managing(c, 2))))
  app.get('/ported/user/edit', (c) => {
    const own = managing(c, 2)
    // The user's id alone may fit several roles, so the entity's id goes along to tell which is
    // meant.
    return c.html(page(own, roleBy(council, own, c.req.query('id'), c.req.query('entityId'))))
  })
  // For the girl type this gives the troops but no girls yet; the route below adds the girls of
  // one troop.
  app.get('/ported/User/GetEntitiesForUserType/:type', c => c.json(lists(managing(c, 2), c.req.param('type'))))
  app.get('/ported/User/GetEntitiesForUserTypeByTroopId/', c =>
    c.json(lists(managing(c, 2), c.req.query('id') ?? '', c.req.query('troopId'))))

  /** The place and position that a form names, or nothing when who asks has no say there. */
  const chosenRole = (own: Role, type = '', entity = '', position = ''): Partial<Role> | undefined => {
    const name = userTypes[Number(type)]
    // The place is searched among those open to the acting role, so an id from elsewhere finds
    // nothing, even if it exists.
    const place = placesFor(council, own, name).find(place => String(entityOf(council, place as Role).id) === entity)
    // The position must be one of those that belong to the user type. The place's own fields are
    // spread in, so the result names exactly the chosen troop, unit or other place.
    return name && place && positions[name].includes(position) ? { name, position, ...place } : undefined
  }

  app.post('/ported/user/save', async (c) => {
    const own = managing(c, 2)
    const form = await readForm(c)
    const known = form.UserID ? roleBy(council, own, form.UserID, form.OldEntityID) : undefined
    // Reaching the role isn't enough: the acting role must also look after the account behind it.
    if (known && !looksAfterAccount(own, known.user)) return c.json(notYours)
    const chosen = chosenRole(own, form.UserTypeId, form.EntityId, form.RoleId)
    // A girl's username comes from the form. A registered volunteer keeps the present one even if
    // the email changes, while for one still invited under the old address signInOf gives '', so
    // the corrected email takes its place.
    const username = (chosen?.girl ? form.Username : signInOf(known?.user) || form.Email)?.trim() ?? ''
    const reasons = reasonsAgainst(form, chosen, username, leastFor(known?.user))
    const namesake = council.usersByName.get(username.toLowerCase())
    // A taken name is looked into only when nothing else is wrong. Having no reasons also means
    // that chosen is set, because a missing type or place has already given one.
    if (!reasons.length && namesake && namesake !== known?.user) {
      // Someone who is being edited, or a girl, can't be merged into another account, so this is
      // an error. For a new volunteer the owner of the address may well be the same person, hence
      // the question below.
      if (known || chosen?.girl) reasons.push({ Name: 'Username', Message: `The username ${username} is taken.` })
      else {
        const roleName = describe(council, chosen as Role)
        const owner = `${girlName(namesake)} (${username})`
        return c.json(question(`${owner} has an account already. Do you want to add this role to it: ${roleName}?`))
      }
    }
    if (known?.user === own.user && form.Active === 'false') {
      reasons.push({ Name: 'Active', Message: 'You can\'t deactivate your own account.' })
    }
    // Nothing has been changed up to here. Past this line chosen is certain to exist, which the
    // exclamation marks below rely on.
    if (reasons.length) return c.json(refused(...reasons))

    // A girl without an address of her own gets her caregiver's.
    const person = {
      firstName: form.FirstName!.trim(),
      lastName: form.LastName!.trim(),
      email: form.Email?.trim() || (chosen!.girl?.caregiver.email ?? ''),
      phone: form.Phone ?? '',
    }
    const user = known?.user ?? addUser(council, username, person, [chosen!])
    if (known) {
      // The old places are cleared before the new one is spread in. Otherwise a role moved from a
      // troop to a service unit would keep its troop and stand for both.
      Object.assign(known, { district: undefined, unit: undefined, troop: undefined, girl: undefined, cupboard: undefined, ...chosen })
    }
    rename(council, user, username)
    // Only the zip is on this form, so the rest of the address is kept.
    Object.assign(user, person, { active: form.Active !== 'false', address: { ...user.address, zip: form.Zip } })
    // Someone who is signed in while being deactivated loses the running sessions at once.
    if (!user.active) sessions.endOf(user)
    // The field starts out with the address of the present picture, so only a data URL means that
    // a new one was chosen. A girl's goes to her own record.
    if (form.ImageData?.startsWith('data:')) setPicture(chosen!.girl ?? user, form.ImageData, null)
    // A password set by the office makes the account ready for use. A new user without one is
    // invited to choose it, and a known user without one keeps what there is.
    if (form.Password) setPassword(user, form.Password)
    else if (!known) invite(council, user)
    if (form.SendNotification === 'true') remind(council, user)
    return c.json(done(`${person.firstName} ${person.lastName} has been saved.`))
  })

  app.post('/ported/user/addrole', async (c) => {
    const own = managing(c, 2)
    const form = await readForm(c)
    // The form may name the account by username or by email address; the username goes first when
    // both are filled.
    const user = found(council.usersByName.get((form.username || form.emailAddress || '').trim().toLowerCase()))
    const chosen = chosenRole(own, form.userTypeId, form.entityId, form.positionId)
    if (!chosen || !looksAfterAccount(own, user)) return c.json(refused({ Message: 'You can\'t add this role.' }))
    // One role for each place: a second one there is refused, even with another position.
    if (user.roles.some(role => entityOf(council, role).id === entityOf(council, chosen as Role).id)) {
      return c.json(refused({ Message: `${user.firstName} ${user.lastName} has a role there already.` }))
    }
    addRole(council, user, chosen)
    return c.json(done(`The role has been added to ${user.username}.`))
  })

  app.get('/ported/user/getregistrationlinks', (c) => {
    const own = managing(c, 2)
    // Repeated ids count once and unknown ones drop out, so '7,7,x' gives user 7 at most. Without
    // an id the list is empty.
    const people = [...new Set(c.req.query('id')?.split(','))].flatMap(id => council.users.get(Number(id)) ?? [])
      .filter(user => looksAfterAccount(own, user))
    // The invitation's link has no site of its own, so the origin of this request is put before
    // it.
    return c.html(linkPage(people, new URL(c.req.url).origin))
  })
}

const readForm = (c: Context<Env>) => c.req.parseBody() as Promise<Form>
/** The length that a girl's username needs. A shorter one that she has already may stay. */
const leastFor = (user?: User) => Math.min(8, user?.username.length ?? 8)
/** A volunteer who has yet to come will sign in with the e-mail address, also once it is corrected. */
const signInOf = (user?: User) => (user?.invitation && isSameAddress(user.username, user.email) ? '' : user?.username)
/**
 * No single field is at fault, so Messages stays empty and the text goes into Message.
 */
const question = (Message: string): PortedFormResult => ({ StatusCode: 1, Message, Messages: [] })

function reasonsAgainst(form: Form, chosen: Partial<Role> | undefined, username: string, least: number): FormMessage[] {
  const { Email = '', Password = '', ConfirmPassword = '' } = form
  // Each rule pairs its broken state with the field to mark and the message. The first two exclude
  // each other: without a type only the type is asked for. A girl may go without an email address,
  // and an empty password passes, as it means that none is being set.
  const rules: [boolean, string, string][] = [
    [!form.UserTypeId, 'UserTypeId', 'Please choose the user type.'],
    [!!form.UserTypeId && !chosen, 'EntityId', 'Please choose where the user belongs, and the position there.'],
    [!form.FirstName?.trim(), 'FirstName', 'Please enter the first name.'],
    [!form.LastName?.trim(), 'LastName', 'Please enter the last name.'],
    [form.UserTypeId !== girlType && !/^\S+@\S+\.\S+$/.test(Email.trim()), 'Email', 'Please enter the email address.'],
    [!!chosen?.girl && username.length < least, 'Username', `A girl needs a username of at least ${least} characters.`],
    [!!Password && Password.length < 6, 'Password', 'The password needs at least 6 characters.'],
    [Password !== ConfirmPassword, 'ConfirmPassword', 'The passwords are not the same.'],
  ]
  // All broken rules are reported together, in the order above, so the form can mark its fields in
  // one go.
  return rules.flatMap(([isBroken, Name, Message]) => (isBroken ? [{ Name, Message }] : []))
}

const linkPage = (people: User[], site: string) => html`
  <h3>Registration Links</h3>
  <ul class="registrationLinks">
    ${people.map(({ firstName, lastName, username, invitation }) => {
      const link = invitation && `${site}/${linkOf(invitation)}`
      return html`
        <li>
          <p><b>${firstName} ${lastName}</b> ${username}</p>
          ${link
            ? html`<button class="btn" data-click="registrationlink.copylink('${link}')">Copy</button>
              <button class="btn" data-click="registrationlink.openlink('${link}')">Open</button>`
            : html`<p>Registered already</p>`}
        </li>`
    })}
  </ul>
  <button class="btn btn-primary" data-click="registrationlink.close()">Close</button>`
