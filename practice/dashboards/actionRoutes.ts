/*
 * Works out open tasks from orders and balances at the moment of each request; nothing about them
 * is stored. The first three routes build the same list of action types for the asking role, and
 * each type carries a function that finds its contacts, so a search runs when that function is
 * called and not before. The last route answers for a single troop and reuses the same two
 * conditions that pick troops for the list.
 */
import type { ActionItemContact } from '@/components/dashboards/actions/actionsService'
import type { TroopActionLink } from '@/components/dashboards/troop/troopDashboardService'
import type { Council, Person, Role, Troop } from '../council/model'
import { cupboardsOf, troopsOf } from '../council/scope'
import { acting, mayNot } from '../server/guard'
import type { Subject } from '../server/subject'
import { accountOfTroop } from './accounts'
import { ownTroop } from './troopGoalRoutes'

/**
 * A missing person stays undefined, and JSON then leaves the contact field out.
 */
const contactOf = (person?: Person) =>
  person && { first_name: person.firstName, last_name: person.lastName, email: person.email, phone: person.phone }

/**
 * An initial order that is merely saved doesn't count: the troop stays on the list until the order
 * has status SUBMITTED.
 */
const lacksInitialOrder = (council: Council, troop: Troop) =>
  !council.orders.ofTroop(troop).some(({ type, status }) => type === 'INITIAL' && status === 'SUBMITTED')
const owesMoney = (council: Council, troop: Troop) => accountOfTroop(council, troop).balanceDue > 0

interface ActionType { code: string, label: string, contacts(): ActionItemContact[] }

function actionTypesFor(council: Council, role: Role): ActionType[] {
  // The three action routes all pass through here, so this one check keeps girls out of them.
  if (role.girl) mayNot()
  // Takes a condition and gives back a function, so that troops are filtered when contacts() is
  // called.
  const troops = (isMeant: (council: Council, troop: Troop) => boolean) => () => troopsOf(council, role)
    .filter(troop => isMeant(council, troop))
    .map(({ unit, number, leader }) => ({
      service_unit_name: unit.name, service_unit_contact: contactOf(unit.contact), troop_number: number, troop_contact: contactOf(leader),
    }))

  function cupboardsWithDrafts() {
    // The drafts are gathered once and then compared by object identity. A cupboard with several
    // drafts is listed once.
    const drafts = council.orders.list().filter(({ type, status }) => type === 'RESTOCK' && status === 'SAVED')
    return cupboardsOf(council, role)
      .filter(cupboard => drafts.some(({ to }) => to === cupboard))
      .map(({ id, name, manager }) => ({ cupboard_id: id, cupboard_name: name, cupboard_contact: contactOf(manager) }))
  }

  const restocks = { code: 'RESTOCK_OPEN', label: 'Cupboards with an unsubmitted restock order', contacts: cupboardsWithDrafts }
  // A cupboard's role has no troop entries in its list, so asking for the contacts of BALANCE_DUE
  // gets it an empty list.
  if (role.cupboard) return [restocks]
  return [
    { code: 'NO_INITIAL_ORDER', label: 'Troops without an initial order', contacts: troops(lacksInitialOrder) },
    { code: 'BALANCE_DUE', label: 'Troops with a balance due', contacts: troops(owesMoney) },
    restocks,
  ]
}

/** What is still to be done, and by whom. */
export const routes: Subject = (app, council) => {
  // The number is the length of the contact list, so this route runs the search of each type.
  app.get('/webapi/api/actions', c => c.json(actionTypesFor(council, acting(c))
    .map(({ code, label, contacts }) => ({ type: code, title: label, number: contacts().length }))))

  app.get('/webapi/api/actions/type', c => c.json(actionTypesFor(council, acting(c)).map(({ code, label }) => ({ code, label }))))

  app.get('/webapi/api/actions/contacts', c =>
    c.json(actionTypesFor(council, acting(c)).find(({ code }) => code === c.req.query('type'))?.contacts() ?? []))

  app.get('/webapi/api/troops/actions', (c) => {
    const troop = ownTroop(c)
    const status = (isOpen: boolean) => (isOpen ? 'Open' : 'Done')
    const due_date = council.preferences.order_dates.troop_due_date
    return c.json<TroopActionLink[]>([
      { title: 'Send in the first order', due_date, status: status(lacksInitialOrder(council, troop)), link: '#/orders/initial-troop/' },
      { title: 'Settle the balance', due_date: null, status: status(owesMoney(council, troop)), link: '#/financials' },
      { title: 'Learn about the cookies', due_date: null, status: 'Optional', link: '/cms/cookie-guide/' },
    ])
  })
}
