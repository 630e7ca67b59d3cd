/*
 * Lets the office keep its banks and assign them to service units and troops. All routes work on
 * the council's own map, and `byId` turns an unknown id away before anything changes. The forms
 * post to the save route, which creates or changes depending on `BankID`. Assigning a bank to
 * service units can be followed by a second call that passes it on to their troops.
 */
import type { CascadeResult } from '@/components/organisation/assignEntities/assignEntitiesService'
import { troopName } from '../council/names'
import { assignment } from '../server/assignment'
import { found } from '../server/guard'
import { done, formPage, refused } from '../server/ported'
import type { Subject } from '../server/subject'
import type { Bank } from './bankRecords'
import { faults, onlyStaff, type Posted } from './officeForms'

/** The office's list of banks, its forms, and what belongs to which bank. */
export const routes: Subject = (app, council) => {
  const all = council.banks
  const byId = (id?: string) => found(all.get(Number(id)))

  // Must stand before the routes that it guards. Its path doesn't cover /ported/assignbank, so the
  // route for troops below names `onlyStaff` itself.
  app.use('/ported/bank/*', onlyStaff)

  app.get('/ported/bank/list', c => c.json([...all.values()].map(({ id, active, name, notes }) =>
    ({ BankID: id, Active: active, BankName: name, Notes: notes }))))

  app.get('/ported/bank/create', c => c.html(page('Add Bank')))
  app.get('/ported/bank/edit', c => c.html(page('Edit Bank', byId(c.req.query('id')))))

  app.post('/ported/bank/save', async (c) => {
    const form = await c.req.parseBody() as Posted
    const name = form.BankName?.trim() ?? ''
    const routing = form.RoutingNumber?.trim() ?? ''
    const known = form.BankID ? byId(form.BankID) : undefined
    // The bank being edited is left out, so it can keep its name. Case is ignored: "old town bank"
    // clashes with "Old Town Bank".
    const isTaken = [...all.values()].some(bank => bank !== known && bank.name.toLowerCase() === name.toLowerCase())
    const reasons = faults({
      BankName: name ? isTaken && `There is a bank named ${name} already.` : 'Please enter the bank\'s name.',
      RoutingNumber: !/^\d{9}$/.test(routing) && 'A routing number has nine digits.',
    })
    if (reasons.length) return c.json(refused(...reasons))
    // With banks 31 to 35 a new one gets 36. The 30 makes the first id 31 when the list is empty.
    const id = known?.id ?? Math.max(30, ...all.keys()) + 1
    const bank: Bank = known ?? { id, active: true, units: new Set(), troops: new Set(), name, routing, notes: '' }
    // A known bank is changed in place and so keeps its activation and its assignments. Setting it
    // again under its own id does no harm.
    all.set(id, Object.assign(bank, { name, routing, notes: form.Notes ?? '' }))
    return c.json(done(`${name} has been saved.`))
  })

  app.post('/ported/bank/delete', (c) => {
    const { id, name, units } = byId(c.req.query('id'))
    // The service units have to be taken off the bank before it can go.
    if (units.size) return c.json(refused({ Message: `${name} still serves ${units.size} service units.` }))
    all.delete(id)
    return c.json(done(`${name} has been deleted.`))
  })

  app.post('/ported/bank/setactivationstate', (c) => {
    const bank = byId(c.req.query('id'))
    bank.active = !bank.active
    return c.json(done(`${bank.name} is ${bank.active ? 'active' : 'inactive'} now.`))
  })

  assignment(app, 'assignbank', 'bank', {
    'Service Units': {
      all: () => [...council.units.values()],
      // Hands out the bank's own set, not a copy, so a change to it is a change to the bank.
      of: id => byId(String(id)).units,
      notes: 'A service unit can pay in at several banks.',
      more: id => ({
        CascadeActionUrl: `/ported/assignbank/troops?id=${id}`,
        CascadeActionName: 'Assign to Troops',
        CascadeActionDescription: 'assign this bank to the troops too',
        CascadeAllowMultiple: true,
        CascadeLockShortDescription: 'Troops keep the banks that they have.',
      }),
    },
    'Troops': {
      all: () => [...council.troops.values()].map(troop => ({ id: troop.id, name: troopName(troop) })),
      of: id => byId(String(id)).troops,
    },
  })

  app.post('/ported/assignbank/troops', onlyStaff, async (c) => {
    const { troops } = byId(c.req.query('id'))
    const { subjectIds } = await c.req.json<{ subjectIds: string[] }>()
    // An unknown service unit is refused here, before any troop has been added.
    const reached = subjectIds.flatMap(id => found(council.units.get(Number(id))).troops)
    const before = troops.size
    reached.forEach(troop => troops.add(troop.id))
    // The growth of the set tells how many are new. With 5 troops before, 4 reached and 8 after, 3
    // are assigned and 4 - 8 + 5 = 1 had the bank already.
    return c.json<CascadeResult>({
      assigned: troops.size - before,
      alreadyAssigned: reached.length - troops.size + before,
      skippedForCommittedOrders: 0,
    })
  })
}

/**
 * One form for both cases: without a bank the hidden `BankID` stays empty, and saving then creates
 * a new one.
 */
const page = (title: string, bank?: Bank) => formPage({
  title,
  alias: 'bank',
  action: '/ported/bank/save',
  fields: [
    { id: 'BankID', value: bank?.id, hidden: true },
    { id: 'BankName', label: 'Bank', value: bank?.name, required: true },
    { id: 'RoutingNumber', label: 'Routing number', value: bank?.routing, required: true },
    { id: 'Notes', label: 'Notes', value: bank?.notes, long: true },
  ],
})
