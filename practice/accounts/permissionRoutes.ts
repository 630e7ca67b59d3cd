/*
 * Shows and saves the permissions of one or several users, for rights and for reports alike. Both
 * kinds are described by tables of the same shape, from which the routes and the forms are made.
 * The form shows what the chosen roles have in common, and saving writes the submitted choices to
 * each of those roles.
 */
import { html } from 'hono/html'
import type { Subject } from '../server/subject'
import type { Role } from '../council/model'
import { done } from '../server/ported'
import type { Right } from '../council/rights'
import { rolesBy } from './users'
import { managing } from './userRoutes'

/**
 * Two levels of headings, each leading to the next, and then the lines. The key is the name under
 * which a choice is submitted and stored; the hint, if any, becomes a tooltip.
 */
type Parts<Key extends string> = Record<string, Record<string, [key: Key, label: string, hint?: string][]>>

/**
 * Typed by Right, so a misspelt key doesn't compile.
 */
export const rights: Parts<Right> = {
  'Cookie Orders': {
    'Orders': [
      ['has_permission_submit_order', 'Submit orders'],
      ['has_permission_unsubmit_order', 'Take back submitted orders', 'Only until somebody has approved them.'],
      ['has_permission_approve_order', 'Approve orders', 'Cookies move when an order is approved.'],
    ],
    'Girls\' Customers': [
      ['has_girl_order_permission', 'Take orders of customers'],
      ['has_girl_directship_permission', 'Ship orders to customers'],
    ],
  },
  'Recognitions': {
    'Recognition Orders': [
      ['has_permission_create_recognition_order', 'Create recognition orders'],
      ['has_permission_submit_recognition_order', 'Submit recognition orders'],
      ['has_permission_unsubmit_recognition_order', 'Take back submitted recognition orders'],
    ],
  },
}

const reports: Parts<string> = {
  Sales: { Cookies: [['report_girl_sales', 'Sales by girl'], ['report_troop_sales', 'Sales by troop']] },
  Money: { Accounts: [['report_troop_balance', 'Troop balances', 'What each troop owes the council.'], ['report_deposits', 'Deposits']] },
}

/**
 * The order is that of the buttons in a line. "Inherit" also stands for a permission that was
 * never set.
 */
const states = ['Inherit', 'Deny', 'Grant'] as const

/** What single users may do and read, beside what their roles allow. */
export const routes: Subject = (app, council) => {
  // Makes four routes, two for each kind: "user" gives getuserpermissions and
  // updateuserpermissions, "report" the same pair for reports.
  for (const [kind, parts] of Object.entries({ user: rights, report: reports })) {
    app.post(`/ported/userpermission/get${kind}permissions`, async (c) => {
      const { id, entityId } = await c.req.parseBody()
      return c.html(page(parts, rolesBy(council, managing(c, 2), id, entityId)))
    })
    app.post(`/ported/userpermission/update${kind}permissions`, async (c) => {
      const { id, entityId, formData } = await c.req.parseBody()
      const roles = rolesBy(council, managing(c, 2), id, entityId)
      // The choices arrive as one encoded text within the body, like
      // "has_permission_submit_order=Deny&…", and are parsed a second time. A key that isn't in it
      // keeps its state in each role, which is how differing users stay different where nothing
      // was chosen.
      for (const [key, state] of new URLSearchParams(String(formData))) {
        for (const role of roles) {
          // Replaces the record by a copy with one key changed, so an object that another role
          // might share isn't touched. A state outside the three becomes "Inherit".
          role.permissions = { ...role.permissions, [key]: states.find(known => known === state) ?? 'Inherit' }
        }
      }
      return c.json(done(`The permissions of ${roles.length === 1 ? '1 user have' : `${roles.length} users have`} been saved.`))
    })
  }
}

/** What several users have in common is chosen; elsewhere nothing is, and stays as it is. */
function stateOf(roles: Role[], key: string) {
  // Two roles with "Deny" leave one state, and it is chosen. "Deny" beside a role without an entry
  // leaves two, "Deny" and "Inherit", so no button is checked.
  const found = new Set(roles.map(role => role.permissions?.[key] ?? 'Inherit'))
  return found.size === 1 ? [...found][0] : undefined
}

/**
 * The prefix tells the handles of the two levels apart: with "sub" the ids are "subminimize" and
 * "submaximize".
 */
const head = (name: string, title: string, prefix = '') => html`
  <table class="${name}">
    <tr><td>${title}</td><td><span id="${prefix}minimize">−</span><span id="${prefix}maximize">+</span></td></tr>
  </table>`

/** Permissions in groups that fold, each with a choice among some states. */
export const permissionGroups = (parts: Parts<string>, offered: readonly string[], chosen: (key: string) => string | undefined) => html`
  ${Object.entries(parts).map(([title, groups]) => html`
    <div class="permission-group">
      ${head('Header', title)}
      <div class="tab">
        ${Object.entries(groups).map(([title, lines]) => html`
          <div class="permission-subgroup">
            ${head('SubHeader', title, 'sub')}
            <div class="subtab">
              ${lines.map(([key, label, hint]) => html`
                <div class="permission" role="radiogroup" aria-label="${label}">
                  <span>${label} ${hint ? html`<span class="info" data-tooltip="${hint}">i</span>` : ''}</span>
                  ${offered.map(state => html`
                    <label><input type="radio" name="${key}" value="${state}" ${state === chosen(key) ? 'checked' : ''}>${state}</label>`)}
                </div>`)}
            </div>
          </div>`)}
      </div>
    </div>`)}
  <div id="popupContainer"></div>`

/**
 * For a single role the heading names its user, otherwise it counts. The name is put together as a
 * plain string, which the outer tag escapes, so markup in it shows as text.
 */
const page = (parts: Parts<string>, roles: Role[]) => html`
<form>
  <h3>Permissions of ${roles.length === 1 ? `${roles[0]!.user.firstName} ${roles[0]!.user.lastName}` : `${roles.length} users`}</h3>
  <p>
    <button id="btnDenyAll">Deny all</button>
    <button id="btnGlobalAll">As the role</button>
    <button id="btnGrantAll">Grant all</button>
  </p>
  ${permissionGroups(parts, states, key => stateOf(roles, key))}
  <div class="buttons">
    <button type="button" id="btnCancel" class="btn">Cancel</button>
    <button id="btnSave" class="btn btn-primary">Save</button>
  </div>
</form>`
