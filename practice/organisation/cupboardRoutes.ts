/*
 * Connects the cupboards to the shared register and adds what is special to them: the units of a
 * district, the choice of a master cupboard, pick-up slots and the assignment of service units.
 * The callbacks work on the posted text fields: `reasons` checks them, `make` builds a bare
 * cupboard and `fill` copies the values in. One `fill` serves both the office's form and a
 * cupboard's own page, and the `district` field tells them apart.
 */
import type { Cupboard, PickUpSlot } from '../council/model'
import { isStaff, staff } from '../council/staff'
import { assignment } from '../server/assignment'
import { acting, found } from '../server/guard'
import type { Subject } from '../server/subject'
import { unitEntry } from './areaRoutes'
import { cupboardForm, cupboardInformation, limitUnits } from './cupboardPage'
import { faults, isTrue, postedAddress, postedDay, postedPerson, type Posted } from './formParts'
import { keepRegister } from './register'

/** Read from 0 on, as far as the numbers run without a gap. */
function postedSlots(form: Posted, collection: string) {
  const slots: PickUpSlot[] = []
  // The index is the number of slots read so far, so each push moves on to the next. With entries
  // 0 and 2 posted, reading ends at 1 and entry 2 is left out.
  const part = (name: string) => form[`${collection}[${slots.length}].${name}`]
  while (part('Date')) slots.push({ day: postedDay(part('Date')), start: Number(part('Start')), end: Number(part('End')) })
  return slots
}

/**
 * Slots have no id. Two with the same day, start and end count as the same slot.
 */
const keyOf = ({ day, start, end }: PickUpSlot) => [day, start, end].join()

/** Deletions first; a slot that stands twice is kept once. */
function changedSlots(slots: PickUpSlot[], form: Posted) {
  const byKey = new Map(slots.map(slot => [keyOf(slot), slot]))
  for (const slot of postedSlots(form, 'TimeSlotsToDelete')) byKey.delete(keyOf(slot))
  // As the saves come last, a slot that is both deleted and added again in one post stays.
  for (const slot of postedSlots(form, 'TimeSlotsToSave')) byKey.set(keyOf(slot), slot)
  return [...byKey.values()].sort((a, b) => a.day.localeCompare(b.day) || a.start - b.start)
}

export const routes: Subject = (app, council) => {
  const districtOf = (form: Posted) => council.districts.get(Number(form.district))
  // Undefined stands for two cases: the cupboard is a master itself, or the chosen id is unknown.
  // `reasons` tells them apart with `needsMaster`.
  const masterOf = (form: Posted) =>
    (isTrue(form.MasterCupboard) ? undefined : council.cupboards.get(Number(form.MasterCupboardID)))
  // The test for `master` matters for a new cupboard, which is undefined here: without it, each
  // cupboard that has no master would seem to be supplied by the new one.
  const suppliesOthers = (cupboard?: Cupboard) =>
    [...council.cupboards.values()].some(({ master }) => master && master === cupboard)
  /** A cupboard's own page has neither of these. */
  const isOfficeForm = (form: Posted) => 'district' in form

  app.get('/ported/cupboard/getactions', c => c.json(isStaff(acting(c)) ? 3 : 0))

  app.get('/ported/Cupboard/ServiceUnitsForDistrict', (c) => {
    acting(c, ...staff)
    const units = districtOf(c.req.query())?.units ?? []
    return c.json(units.map(({ id, name }) => ({ ServiceUnitID: id, ServiceUnitDesc: name })))
  })

  keepRegister<Cupboard>(app, council, {
    entity: 'cupboard',
    alias: 'cupboard',
    title: 'Cupboard',
    all: council.cupboards,
    // An id in `units` that no longer has a service unit is passed over, since `flatMap` drops the
    // empty array.
    row: ({ id, name, address, manager, units }) => ({
      CupboardID: id,
      Name: name,
      City: address.city,
      PrimaryContactFirstName: manager.firstName,
      PrimaryContactLastName: manager.lastName,
      PrimaryContactEmail: manager.email,
      ServiceUnits: [...units].flatMap(unit => council.units.get(unit) ?? []).map(unitEntry),
    }),
    content: cupboard => cupboardForm(council, cupboard),
    reasons(form, known) {
      const needsMaster = isOfficeForm(form) && !isTrue(form.MasterCupboard)
      const needsLimit = Number(form.TroopPlannedOrderLimitType) > 0
      // A new cupboard needs a district whatever the form contains, because `make` counts on one.
      // A cupboard that supplies others can't get a master. The limit is tested as "not above 0"
      // so that text which isn't a number is refused as well.
      return faults({
        district: (isOfficeForm(form) || !known) && !districtOf(form) && 'Please choose a district.',
        MasterCupboardID: needsMaster && !masterOf(form) && 'Please choose a master cupboard.',
        MasterCupboard: needsMaster && suppliesOthers(known) && 'Other cupboards get their cookies from this one.',
        TroopPlannedOrderLimit: needsLimit && !(Number(form.TroopPlannedOrderLimit) > 0) && 'Please enter the limit.',
      })
    },
    make: (id, form) => ({
      id,
      name: '',
      district: districtOf(form)!,
      address: postedAddress(form),
      manager: postedPerson(form),
      stock: {},
      slots: [],
      units: new Set(),
    }),
    fill(cupboard, form) {
      const unit = limitUnits[Number(form.TroopPlannedOrderLimitType)]
      // Type 0 has no unit, so choosing "No limit" clears a limit set earlier.
      cupboard.orderLimit = unit && { unit, amount: Number(form.TroopPlannedOrderLimit) }
      // The former address goes along so that the cupboard keeps its place on the map.
      cupboard.address = postedAddress(form, cupboard.address)
      cupboard.manager = postedPerson(form)
      // A cupboard's own page ends here. It posts no district, and going on would overwrite the
      // present one with undefined.
      if (!isOfficeForm(form)) return
      Object.assign(cupboard, {
        district: districtOf(form),
        master: masterOf(form),
        slots: changedSlots(cupboard.slots, form),
      })
      // This only ever adds a unit; the empty choice leaves the set as it is.
      if (form.serviceUnit) cupboard.units.add(Number(form.serviceUnit))
    },
    // Stock entries of 0 don't count as cookies held.
    obstacle: cupboard => (Object.values(cupboard.stock).some(Boolean) || suppliesOthers(cupboard))
      && `${cupboard.name} still holds cookies, or supplies other cupboards.`,
    activation: { action: 'toggleactivestate', answersResult: true },
    own: { of: role => role.cupboard, content: cupboardInformation },
  })

  assignment(app, 'assigncupboard', 'cupboard', {
    'Service Units': { all: () => [...council.units.values()], of: id => found(council.cupboards.get(id)).units },
  })
}
