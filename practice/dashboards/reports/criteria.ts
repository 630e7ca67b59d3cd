/*
 * Describes the fields of the report forms and turns what was entered into filters. Each parameter
 * has an id that serves both as the name of its form field and as the key for its options.
 * Criteria starts from the troops and cupboards that the role may see and narrows them by the
 * entered ids, so an entry can never widen the scope. The drop-down options are derived from the
 * same narrowed lists, so a chosen district also shortens the units and troops on offer.
 */
import type { ReportParameter, ReportParameterOption } from '@/components/dashboards/reports/runner/runnerService'
import type { Council, Role, RoleName, Troop } from '../../council/model'
import { girlName } from '../../council/names'
import { cupboardsOf, troopsOf } from '../../council/scope'

/**
 * Same scale as the RoleLevel of the parameters below, so a level changed in one place must be
 * changed in the other.
 */
export const roleLevels: Record<RoleName, number> = {
  'Admin': 1, 'Council': 3, 'Sales Rep': 3, 'District': 4, 'Service Unit': 5, 'Troop': 6, 'Girl': 7, 'Cupboard': 8, 'Delivery Agent': 8,
}

const parameter = (ParameterID: number, Prompt: string, HTMLType: ReportParameter['HTMLType'], RoleLevel: number | null = null) =>
  ({ ParameterID, Prompt, HTMLType, RoleLevel, Visible: true, Interactive: false, Required: false })

export const parameters = {
  council: parameter(17, 'Council', 'D', 3),
  district: parameter(13, 'District', 'D', 4),
  unit: parameter(14, 'ServiceUnit', 'D', 5),
  troop: parameter(15, 'Troop', 'D', 6),
  girls: parameter(16, 'Girls', 'M', 7),
  cupboard: parameter(6, 'Cupboard', 'D', 8),
  orderType: parameter(12, 'Order Type', 'D'),
  measure: parameter(20, 'Unit of Measure', 'D'),
  girlName: parameter(30, 'Girl Name', 'T'),
  onlyOwing: parameter(31, 'Only with a balance due', 'C'),
  paidUntil: parameter(32, 'Payments up to', 'DT'),
}
type Name = keyof typeof parameters

/**
 * In the same order as the labels in optionsOf, where Restock has id 2 and is the second entry
 * here.
 */
export const orderTypes = ['INITIAL', 'RESTOCK', 'TRANSFER', 'DAMAGED']

/** What a user has entered, within what the role may see. */
export class Criteria {
  constructor(readonly council: Council, readonly role: Role, private readonly fields: URLSearchParams) {}

  text(name: Name) {
    return this.fields.get(String(parameters[name].ParameterID)) ?? ''
  }

  /** Nothing chosen and "[All]" let everything pass. */
  admits(name: Name, id: number) {
    // Empty fields are dropped before the conversion, because Number('') is 0 and would count as a
    // chosen id that matches nothing.
    const chosen = this.fields.getAll(String(parameters[name].ParameterID)).filter(Boolean).map(Number)
    // Several values may be sent: 7 and 9 admit those two, while 7 together with -1 admits
    // everything.
    return !chosen.length || chosen.includes(-1) || chosen.includes(id)
  }

  get troops(): Troop[] {
    return troopsOf(this.council, this.role)
      .filter(({ id, unit }) => this.admits('district', unit.district.id) && this.admits('unit', unit.id) && this.admits('troop', id))
  }

  get cupboards() {
    return cupboardsOf(this.council, this.role).filter(({ id }) => this.admits('cupboard', id))
  }

  /** What a drop-down offers under these criteria. */
  optionsOf(parameterId: number): ReportParameterOption[] {
    // Each list is a function, so only the one asked for is built.
    const lists: Partial<Record<Name, () => { id: number, name: string }[]>> = {
      council: () => [this.council],
      district: () => this.troops.map(({ unit }) => unit.district),
      unit: () => this.troops.map(({ unit }) => unit),
      troop: () => this.troops.map(({ id, number }) => ({ id, name: number })),
      // Those of a whole council are more than a list can hold.
      girls: () => (this.troops.length > 50 ? [] : this.troops)
        .flatMap(({ girls }) => girls.map(girl => ({ ...girl, name: girlName(girl) }))),
      // A cupboard's role is offered its own cupboard, whatever has been entered.
      cupboard: () => (this.role.cupboard ? [this.role.cupboard] : this.cupboards),
      orderType: () => ['Initial', 'Restock', 'Transfer', 'Damaged'].map((name, i) => ({ id: i + 1, name })),
    }
    // Answered before the lists because it has no "[All]".
    if (parameterId === parameters.measure.ParameterID) return [{ Val: 0, Display: 'Packages' }, { Val: 1, Display: 'Cases' }]
    // A parameter without a list, such as the girl's name, ends up with "[All]" alone.
    const [, list] = Object.entries(lists).find(([name]) => parameters[name as Name].ParameterID === parameterId) ?? []
    // Troops of one unit repeat the same unit object, and the Set reduces these to one option.
    // This works by identity, so the district and unit lists must pass on the original objects and
    // not copies.
    return [{ Val: -1, Display: '[All]' }, ...[...new Set(list?.())].map(({ id, name }) => ({ Val: id, Display: name }))]
  }

  /** As the cookie holds them from one report to the next. */
  get saved() {
    // An empty, zero or non-numeric field is saved as -1, which admits reads as "[All]".
    const keys = { districtDdl: 'district', serviceUnitDdl: 'unit', troopDdl: 'troop', cupboardDdl: 'cupboard' } as const
    return Object.entries(keys).map(([key, name]) => `${key}=${Number(this.text(name)) || -1}`).join('&')
  }
}
