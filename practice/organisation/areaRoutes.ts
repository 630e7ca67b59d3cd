/*
 * Keeps the registers of districts and service units, and the pages that assign units to districts
 * and troops to units. Areas form a tree in which a unit knows its district and the district lists
 * its units, so changes of place go through `moveUnit` and `moveTroop`. `keepRegister` gives back
 * `unitFor`, which the assignment of troops uses to find a unit for a role. An area without a
 * contact of its own shows the leader of one of its troops.
 */
import { html } from 'hono/html'
import { troopName } from '../council/names'
import type { District, Person, ServiceUnit, Troop } from '../council/model'
import { troopsOf } from '../council/scope'
import { isStaff } from '../council/staff'
import { assignment, type Assigned } from '../server/assignment'
import { acting, found, refuse } from '../server/guard'
import type { Subject } from '../server/subject'
import {
  addressFields, faults, fields, listContact, optionsOrNone, personFields, postedAddress, postedPerson, section, type
  Posted,
} from './formParts'
import { moveTroop, moveUnit } from './moves'
import { keepRegister } from './register'

/** Until the office says otherwise, the first of its volunteers speaks for an area. */
const contactOfUnit = (unit: ServiceUnit): Person | undefined => unit.contact ?? unit.troops[0]?.leader
/**
 * A district takes the leader of the last troop in its last unit. It has no contact if it has no
 * units or if that unit has no troops.
 */
const contactOfDistrict = ({ contact, units }: District) => contact ?? units.at(-1)?.troops.at(-1)?.leader

export const unitEntry = (unit: ServiceUnit) =>
  ({ Id: unit.id, DistrictDesc: unit.district.name, ServiceUnitDesc: unit.name, Contact: listContact(contactOfUnit(unit)) })

const contactSection = (person?: Person) => section('Contact', ...personFields(person), ...addressFields(person?.address))
const postedContact = (form: Posted) => ({ ...postedPerson(form), address: postedAddress(form) })

/** The council's districts and service units. */
export const routes: Subject = (app, council) => {
  app.get('/ported/district/permission', c => c.json(isStaff(acting(c)) ? 3 : 0))
  app.get('/ported/serviceunit/permission', c => c.json(isStaff(acting(c)) ? 7 : 0))

  keepRegister<District>(app, council, {
    entity: 'district',
    alias: 'district',
    title: 'District',
    all: council.districts,
    row: district => ({ DistrictDesc: district.name, Contact: listContact(contactOfDistrict(district)) }),
    content: district => html`
      ${fields({ id: 'Name', label: 'District Name', value: district?.name, required: true })}
      ${contactSection(district && contactOfDistrict(district))}`,
    make: id => ({ id, name: '', units: [] }),
    // The form was filled with the contact on show, even a borrowed one. Saving makes it the
    // district's own, and from then on it no longer follows the troops.
    fill: (district, form) => { district.contact = postedContact(form) },
    // Both units and cupboards refer to their district, so it can go only when neither does.
    obstacle: district => (district.units.length > 0 || [...council.cupboards.values()].some(cupboard => cupboard.district === district))
      && `${district.name} still has service units or cupboards.`,
    activation: { action: 'setactivationstate' },
    own: { of: role => role.district },
  })

  const districtOf = ({ DistrictID }: Posted) => council.districts.get(Number(DistrictID))

  const unitFor = keepRegister<ServiceUnit>(app, council, {
    entity: 'serviceunit',
    alias: 'serviceUnit',
    title: 'Service Unit',
    all: council.units,
    keepers: { District: role => role.district!.units },
    row: unit => ({ ...unitEntry(unit), EnrolledInProceedPlan: council.unitPlans.has(unit.id) }),
    content(unit, role) {
      const name = { id: 'Name', label: 'Service Unit Name', value: unit?.name, required: true }
      const options = optionsOrNone(council.districts.values())
      const district = { id: 'DistrictID', label: 'District', value: unit?.district.id, options, required: true }
      // Only staff see the choice of district. For others the form is sent without `DistrictID`,
      // which the checks and `fill` below have to allow for.
      return html`${fields(name, ...(isStaff(role) ? [district] : []))}${contactSection(unit && contactOfUnit(unit))}`
    },
    // A new unit must name a district. For a known one the field is checked only if it was sent,
    // so a district's volunteer can save a unit without it.
    reasons: (form, known) =>
      faults({ DistrictID: (!known || 'DistrictID' in form) && !districtOf(form) && 'Please choose a district.' }),
    // The `!` relies on `reasons` having turned down a new unit without a valid district.
    make: (id, form) => ({ id, name: '', district: districtOf(form)!, troops: [] }),
    fill(unit, form) {
      unit.contact = postedContact(form)
      // Without a posted district the unit stays where it is.
      moveUnit(unit, districtOf(form) ?? unit.district)
    },
    obstacle: ({ name, troops }) => troops.length > 0 && `${name} still has ${troops.length} troops.`,
    // The district keeps its own list of units, which would otherwise still show the removed one.
    removed: (unit) => { unit.district.units = unit.district.units.filter(other => other !== unit) },
    activation: { action: 'toggleactivestate' },
    own: { of: role => role.unit },
  })

  /** What always belongs to exactly one: it leaves only by being assigned to another. */
  const belonging = <T>(all: Map<number, T>, isHere: (record: T) => boolean, move: (record: T) => void): Assigned => ({
    // Presents belonging as if it were a set of ids: `add` moves a record here from wherever it
    // was, and `delete` always refuses, since it would leave the record without a place.
    has: id => isHere(found(all.get(id))),
    add: id => move(found(all.get(id))),
    delete: () => refuse('Assign it to another one instead.'),
  })

  assignment(app, 'assigndistrict', 'district', {
    'Service Units': {
      all: () => [...council.units.values()],
      // The target district is looked up when a unit is moved, so an unknown id is turned down
      // before anything changes.
      of: id => belonging(council.units, unit => unit.district.id === id, unit => moveUnit(unit, found(council.districts.get(id)))),
      notes: 'A service unit always has one district. It leaves this one when it is assigned to another.',
    },
  })

  assignment(app, 'assignserviceunit', 'service unit', {
    Troops: {
      // Offers only the troops within the role's scope, under their full display names.
      all: role => troopsOf(council, role).map(troop => ({ id: troop.id, name: troopName(troop) })),
      of(id, role) {
        // The unit is found once, for this role, and then serves both the membership test and the
        // move, so the two can't mean different units.
        const unit = unitFor(role, id)
        return belonging<Troop>(council.troops, troop => troop.unit === unit, troop => moveTroop(troop, unit))
      },
      notes: 'A troop always has one service unit. It leaves this one when it is assigned to another.',
    },
  }, 'District')
}
