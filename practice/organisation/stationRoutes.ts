/*
 * Serves the delivery stations: their register with form and list, their weekly schedule, and
 * their assignment to service units and cupboards. keepRegister gets the station's own parts as
 * callbacks: reasonsAgainst judges a posted form, make builds a new station, fill writes the form
 * into a station, and obstacle can speak against its removal. The schedule routes stand apart and
 * go through stationOf, which checks the role before it looks for the station. The handlers work
 * on the station objects held in council.stations, so a change to one shows wherever that object
 * is read.
 */
import type { Context } from 'hono'
import { html } from 'hono/html'
import { velPhoneFilter } from '@/filters/phone'
import type { Council, Role, Station } from '../council/model'
import { newStation } from '../council/openingHours'
import { isStaff, staff } from '../council/staff'
import { assignment } from '../server/assignment'
import { acting, found, type Env } from '../server/guard'
import { done, refused } from '../server/ported'
import type { Subject } from '../server/subject'
import { unitEntry } from './areaRoutes'
import {
  addressFields, dayText, faults, fields, flagText, isTrue, listContact, optionsOrNone, personFields, postedAddress,
  postedDay, postedPerson, readPosted, section, yesOrNoField, type Posted,
} from './formParts'
import { keepRegister } from './register'
import { postedWeek, schedulePage } from './schedulePage'

const yesOrNo = [{ value: 'True', text: 'Yes' }, { value: 'False', text: 'No' }]

/**
 * Without a station the form is for a new one. Days, limits and flags then come from newStation,
 * while name, agent, address and manager are read from the missing station and stay undefined.
 */
function stationForm(council: Council, role: Role, station?: Station) {
  const hours = station ?? newStation(council)
  // Units and cupboards are counted together, and the cupboard itself is normally one of them. One
  // cupboard and no units makes 1, which isn't shared; one cupboard and one unit makes 2, which
  // is. For a role without a cupboard the flag stays off.
  const isShared = role.cupboard && hours.units.size + hours.cupboards.size > 1
  const date = (id: string, label: string, day: string) => ({ id, label, value: dayText(day), mark: 'date-us' })
  const number = (id: string, label: string, value: number) => ({ id, label, value, mark: 'numeric' })
  return html`
    <input type="hidden" id="CookieDeliveryStartDate" value="${dayText(council.deliveryWindow.first)}">
    <input type="hidden" id="CookieDeliveryEndDate" value="${dayText(council.deliveryWindow.last)}">
    <input type="hidden" id="ConfirmOnSaveByCupboard" value="${flagText(isShared)}">
    ${fields(
      { id: 'Name', label: 'Station Name', value: station?.name, required: true },
      {
        id: 'DeliveryAgentID',
        label: 'Delivery Agent',
        value: station?.agentId,
        options: optionsOrNone(council.deliveryAgents.values()),
      },
      date('ReceivingDate', 'Receiving Date', hours.receivingDay),
      { id: 'Schedulable', label: 'Schedulable', value: flagText(hours.schedulable), options: yesOrNo },
      date('OpenDate', 'Open Date', hours.openingDay),
      date('CloseDate', 'Close Date', hours.closingDay),
      number('MaximumCases', 'Maximum Cases', hours.maximumCases),
      number('MaximumLanes', 'Maximum Lanes', hours.maximumLanes),
      number('NumberOfBreaks', 'Number of Breaks', hours.breaks),
      yesOrNoField('Confidential', 'Confidential', hours.confidential),
    )}
    ${section('Address', ...addressFields(station?.address))}
    ${section('Manager', ...personFields(station?.manager))}`
}

/**
 * Each entry is either false or the message for the field of that name. The days matter only for a
 * schedulable station, where the same day for opening and closing passes. Three breaks pass and
 * four don't.
 */
function reasonsAgainst(form: Posted) {
  const [open, close] = [postedDay(form.OpenDate), postedDay(form.CloseDate)]
  return faults({
    ReceivingDate: !form.ReceivingDate && 'Please enter the receiving date.',
    CloseDate: isTrue(form.Schedulable) && (!open || close < open) && 'A schedulable station opens before it closes.',
    NumberOfBreaks: Number(form.NumberOfBreaks) > 3 && 'A day has three breaks at most.',
  })
}

export const routes: Subject = (app, council) => {
  // The role is checked first, so that others learn nothing about which stations exist. A missing
  // id becomes NaN, which matches no numeric key, and found then deals with the undefined result.
  const stationOf = (c: Context<Env>) => {
    acting(c, ...staff)
    return found(council.stations.get(Number(c.req.query('id'))))
  }

  // A cupboard looks after its stations. What belongs to them, and when they are open, is the office's.
  app.get('/ported/deliverystation/GetActions', c => c.json(isStaff(acting(c)) ? 31 : 3))

  keepRegister<Station>(app, council, {
    entity: 'deliverystation',
    alias: 'deliveryStation',
    title: 'Delivery Station',
    all: council.stations,
    keepers: { Cupboard: ({ cupboard }) => [...council.stations.values()].filter(station => station.cupboards.has(cupboard!.id)) },
    ownedByKeepers: true,
    // An id in units or cupboards that the council no longer knows is left out of the row, since
    // flatMap drops the empty list put in its place. A station without an agent looks up 0.
    row: ({ name, agentId = 0, address, manager, schedulable, units, cupboards }) => ({
      DeliveryStationName: name,
      DeliveryAgentName: council.deliveryAgents.get(agentId)?.name,
      DeliveryStationContactCity: address.city,
      ManagerContactPhoneFormatted: velPhoneFilter(manager.phone),
      ManagerContactEmail: manager.email,
      Schedulable: schedulable,
      ServiceUnits: [...units].flatMap(id => council.units.get(id) ?? []).map(unitEntry),
      Cupboards: [...cupboards].flatMap(id => council.cupboards.get(id) ?? []).map(cupboard => ({
        Id: cupboard.id,
        CupboardDesc: cupboard.name,
        Contact: { City: cupboard.address.city },
        PrimaryContact: listContact(cupboard.manager),
      })),
    }),
    content: (station, role) => stationForm(council, role, station),
    reasons: reasonsAgainst,
    // The defaults come first so that the properties below override them. A cupboard that makes a
    // station becomes its first keeper. Without a cupboard the Set is made from undefined, which
    // gives an empty one.
    make: (id, form, { cupboard }) => ({
      ...newStation(council),
      id,
      name: '',
      address: postedAddress(form),
      manager: postedPerson(form),
      cupboards: new Set(cupboard && [cupboard.id]),
    }),
    // Changes the station in place, so references to it stay good. Units, cupboards and the week
    // aren't on this form and aren't touched here. A blank or zero agent becomes undefined, the
    // same as having none.
    fill: (station, form) => Object.assign(station, {
      address: postedAddress(form, station.address),
      manager: postedPerson(form),
      agentId: Number(form.DeliveryAgentID) || undefined,
      receivingDay: postedDay(form.ReceivingDate),
      schedulable: isTrue(form.Schedulable),
      openingDay: postedDay(form.OpenDate),
      closingDay: postedDay(form.CloseDate),
      maximumCases: Number(form.MaximumCases),
      maximumLanes: Number(form.MaximumLanes),
      breaks: Number(form.NumberOfBreaks),
      confidential: isTrue(form.Confidential),
    } satisfies Partial<Station>),
    // A single cupboard is no obstacle, because a cupboard's own station has one from the start.
    // With no appointments and no units, one cupboard gives false and two give the message.
    obstacle: ({ name, units, cupboards, hasAppointments }) =>
      (hasAppointments || units.size > 0 || cupboards.size > 1) && `${name} still serves others.`,
    activation: { action: 'toggleactivestate' },
  })

  app.get('/ported/deliverystation/schedule', c => c.html(schedulePage(stationOf(c))))
  app.post('/ported/deliverystation/schedule', async (c) => {
    const station = stationOf(c)
    // The posted week is kept apart from the station until it has passed the check, so a refusal
    // leaves the old schedule whole.
    const week = postedWeek(station, await readPosted(c))
    const Message = `An open day has from 1 to ${station.maximumLanes} lanes.`
    // With a maximum of 4, an open day passes with 1 to 4 lanes and fails with 0 or 5. The
    // condition is written as a negated range because NaN fails both comparisons and is refused
    // too; lanes < 1 || lanes > maximum would let it through. Closed days aren't checked, and one
    // bad day refuses the whole week.
    if (week.some(({ open, lanes }) => open && !(lanes >= 1 && lanes <= station.maximumLanes))) return c.json({ ...refused(), Message })
    station.week = week
    return c.json(done(`The schedule of ${station.name} has been saved.`))
  })

  // For either kind, all lists the candidates and of gives the station's own Set of ids, not a
  // copy. The rows and the obstacle above read the same Sets.
  assignment(app, 'assigndeliverystation', 'delivery station', {
    'Service Units': { all: () => [...council.units.values()], of: id => found(council.stations.get(id)).units },
    'Cupboards': { all: () => [...council.cupboards.values()], of: id => found(council.stations.get(id)).cupboards },
  })
}
