/*
 * Keeps the register of delivery agents and, beside it, the contacts of each agent. The agents'
 * own pages come from `keepRegister`, which gets the row, form fields and rules from here, while
 * contacts have handwritten routes. A contact points to its agent by `agentId` alone, so lists are
 * made by searching all contacts, and removing an agent has to remove its contacts too. The staff
 * check is registered ahead of the routes that it guards.
 */
import { html } from 'hono/html'
import { velPhoneFilter } from '@/filters/phone'
import { onlyStaff } from '../office/officeForms'
import { found } from '../server/guard'
import { done, formFrame, refused } from '../server/ported'
import type { Subject } from '../server/subject'
import {
  addressFields, contactReasons, faults, fields, hiddenField, listContact, optionsOrNone, personFields, postedAddress,
  postedPerson, readPosted,
} from './formParts'
import type { AgentContact, DeliveryAgent } from './organisationRecords'
import { idsAfter, keepRegister } from './register'

/** Those who bring the cookies to the stations, and whom to call there. */
export const routes: Subject = (app, council) => {
  const contacts = council.agentContacts
  const nextId = idsAfter(contacts)
  // Searched afresh on each call, so a contact that was saved with another agent shows up there at
  // once.
  const contactsOf = ({ id }: DeliveryAgent) => [...contacts.values()].filter(contact => contact.agentId === id)
  const byId = (id?: string) => found(contacts.get(Number(id)))

  // Hono runs handlers in the order of registration, so this must stay above the routes below,
  // which have no check of their own.
  app.use('/ported/deliveryagent/*', onlyStaff)

  keepRegister<DeliveryAgent>(app, council, {
    entity: 'deliveryagent',
    alias: 'deliveryAgent',
    title: 'Delivery Agent',
    all: council.deliveryAgents,
    row: agent => ({
      DeliveryAgentName: agent.name,
      DeliveryAgentNumber: agent.shipTo,
      Address1: agent.address.street,
      City: agent.address.city,
      PhoneFormatted: velPhoneFilter(agent.phone),
      DeliveryAgentContacts: contactsOf(agent).map(contact => ({
        ...listContact(contact),
        Id: contact.id,
        DeliveryAgentPositionName: contact.position,
        PhoneFormatted: velPhoneFilter(contact.phone),
      })),
    }),
    content: agent => fields(
      { id: 'Name', label: 'Agent Name', value: agent?.name, required: true },
      { id: 'ShipTo', label: 'Ship To #', value: agent?.shipTo },
      { id: 'Phone', label: 'Phone', value: agent?.phone, mark: 'phone-us' },
      ...addressFields(agent?.address),
    ),
    make: id => ({ id, name: '', shipTo: '', phone: '', address: {} }),
    // Changes the agent in place, so what already refers to it sees the new values.
    fill: (agent, form) => Object.assign(agent, { shipTo: form.ShipTo, phone: form.Phone, address: postedAddress(form) }),
    // Gives the reason why an agent can't be removed, or false if no station uses it. Stations
    // hold only the agent's id, which would otherwise lead nowhere.
    obstacle: ({ id, name }) =>
      [...council.stations.values()].some(station => station.agentId === id) && `${name} still delivers to stations.`,
    // Without this, the contacts would stay in the map with the id of an agent that is gone.
    removed: agent => contactsOf(agent).forEach(({ id }) => contacts.delete(id)),
  })

  // One form for adding and editing: without a contact the hidden `Id` has no value, and by that
  // `savecontact` knows that it is a new one.
  const contactPage = (contact?: AgentContact) => formFrame(
    {
      title: `${contact ? 'Edit' : 'Add'} Delivery Agent Contact`,
      alias: 'deliveryAgentContact',
      action: '/ported/deliveryagent/savecontact',
    },
    html`${hiddenField('Id', contact?.id)}${fields(
      {
        id: 'AgentID',
        label: 'Delivery Agent',
        value: contact?.agentId,
        options: optionsOrNone(council.deliveryAgents.values()),
        required: true,
      },
      { id: 'Position', label: 'Position', value: contact?.position },
      ...personFields(contact),
    )}`,
  )

  app.get('/ported/deliveryagent/CreateContact', c => c.html(contactPage()))
  app.get('/ported/deliveryagent/editcontact', c => c.html(contactPage(byId(c.req.query('id')))))

  app.post('/ported/deliveryagent/savecontact', async (c) => {
    const form = await readPosted(c)
    // Collects all the reasons before answering, so that someone who left out both the agent and
    // the last name learns of both at once.
    const reasons = [
      ...faults({
        AgentID: !council.deliveryAgents.has(Number(form.AgentID)) && 'Please choose a delivery agent.',
        LastName: !form.LastName && 'Please enter the last name.',
      }),
      ...contactReasons(form),
    ]
    if (reasons.length) return c.json(refused(...reasons))
    // Runs after the checks, so a refused form uses up no id. An `Id` that doesn't exist is turned
    // down by `byId` and doesn't create a contact.
    const id = form.Id ? byId(form.Id).id : nextId()
    // Puts a new record in place of the old one, so a field that isn't set here doesn't survive an
    // edit.
    contacts.set(id, { ...postedPerson(form), id, agentId: Number(form.AgentID), position: form.Position ?? '' })
    return c.json(done('The contact has been saved.'))
  })

  app.post('/ported/deliveryagent/deletedeliveryagentcontact', (c) => {
    // `byId` ends the request if there is no such contact, so the deletion and its message always
    // concern one that was there.
    const { id, firstName, lastName } = byId(c.req.query('id'))
    contacts.delete(id)
    return c.json(done(`${firstName} ${lastName} has been deleted.`))
  })
}
