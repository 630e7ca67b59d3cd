/*
 * Lets the office set what each of six roles may do. The index page links to one form per role,
 * which shows each right as granted or denied, and posting it replaces the whole list in
 * `council.roleRights`.
 */
import { html } from 'hono/html'
import { permissionGroups, rights } from '../accounts/permissionRoutes'
import type { RoleName } from '../council/model'
import { everything } from '../council/rights'
import { onlyStaff } from '../office/officeForms'
import { found } from '../server/guard'
import { done, formFrame } from '../server/ported'
import type { Subject } from '../server/subject'
import { readPosted } from './formParts'

/**
 * A role's place in this list is its number in the address. A new order would make a form that is
 * already open save to another role.
 */
const roles: RoleName[] = ['Girl', 'Troop', 'Service Unit', 'District', 'Cupboard', 'Delivery Agent']
const addressOf = (role: RoleName) => `/ported/CouncilPermission/edit/${roles.indexOf(role)}`

/** What everybody in a role may do, unless the office has decided otherwise for one user. */
export const routes: Subject = (app, council) => {
  app.use('/ported/CouncilPermission/*', onlyStaff)

  app.get('/ported/CouncilPermission/index', c => c.html(html`
    <p>What you set here holds for everybody in a role, unless a user has permissions of her own.</p>
    <div class="fields">
      ${roles.map(role => html`<button data-click="editPermission('${addressOf(role)}')">${role}</button>`)}
    </div>`))

  app.get('/ported/CouncilPermission/edit/:place', (c) => {
    // A place that is no number or out of range gives undefined, which `found` has to deal with.
    const role = found(roles[Number(c.req.param('place'))])
    const stateOf = (right: string) => (council.roleRights[role].some(granted => granted === right) ? 'Grant' : 'Deny')
    const form = { title: `Permissions: ${role}`, alias: 'permission', action: addressOf(role) }
    return c.html(formFrame(form, permissionGroups(rights, ['Deny', 'Grant'], stateOf)))
  })

  app.post('/ported/CouncilPermission/edit/:place', async (c) => {
    const role = found(roles[Number(c.req.param('place'))])
    const form = await readPosted(c)
    // Built from `everything`, not from the posted names, so unknown names in the form have no
    // effect. A right that the form doesn't mention counts as denied.
    council.roleRights[role] = everything.filter(right => form[right] === 'Grant')
    return c.json(done(`The permissions of the role ${role} have been saved.`))
  })
}
