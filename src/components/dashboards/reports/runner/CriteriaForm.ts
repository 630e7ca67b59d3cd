/*
 * Builds a report's criteria row by row from the parameters that the service returns, and reads
 * them back for checking and posting. The user's level decides whether a list becomes a drop-down
 * in the cascade, a plain one or a read-only value. The values live in the page's fields; the form
 * itself keeps the cascade, the troop search and the fields to ask about.
 */
import { makeDateField } from '@/widgets/serverPages/page/fields'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import { all, Cascade, make, toOption, valueOf } from './dropDowns'
import type { PostedField, ReportParameter, RunnerService } from './runnerService'
import { TroopSearch } from './TroopSearch'

type Field = HTMLInputElement | HTMLSelectElement

/**
 * A smaller number stands higher up; the cupboard's 8 is the exception that listKindOf allows for.
 */
export const levels = { admin: 1, council: 3, district: 4, serviceUnit: 5, cupboard: 8 }
const [cupboardField, stationField] = ['6', '8']

/** A user chooses among what lies below the own organisation; what lies above it is given. */
export function listKindOf(userLevel: number, { RoleLevel: level }: Pick<ReportParameter, 'RoleLevel'>) {
  if (level == null) return 'plain'
  // A cupboard at 8 may choose a district (4) and a service unit (5), though 8 < 4 and 8 < 5 are
  // false.
  const isServed = userLevel === levels.cupboard && (level === levels.district || level === levels.serviceUnit)
  return isServed || userLevel < level ? 'cascade' : 'readOnly'
}

/** The fields of a report's criteria, made in the server's page from the parameters that the server describes. */
export class CriteriaForm {
  readonly cascade: Cascade
  troopSearch?: TroopSearch
  private readonly main: HTMLElement
  private readonly asked: { field: Field, prompt: string }[] = []

  constructor(private readonly page: ServerPage, private readonly service: RunnerService, private readonly userLevel: number) {
    this.main = page.find<HTMLElement>('Main') ?? make('div')
    this.cascade = new Cascade(service)
  }

  /** One field after the other, since a later one may need what an earlier one holds. Fails if any stays incomplete. */
  async build() {
    for (const parameter of await this.service.getParams()) {
      if (parameter.Visible) await this.addRow(parameter)
    }
  }

  /** Marks the fields that are asked for and left open, and gives their labels. */
  markOpenFields() {
    // An empty text or an empty multiple choice has length 0. A single drop-down is open at '-1',
    // [All], or at '0'.
    const isOpen = (field: Field) => !valueOf(field).length || (field.type === 'select-one' && [all, '0'].includes(field.value))
    const open = this.asked.filter(({ field }) => isOpen(field))
    for (const { field } of open) (this.page.find(`${field.id}Editor`) ?? field).style.backgroundColor = '#FEE'
    return open.map(({ prompt }) => prompt)
  }

  /** All boxes, then all drop-downs. A date goes as its hidden field. */
  getPostedData(): PostedField[] {
    // The troop's search box stands in a row of Main too, and so is among the boxes.
    const fields = [...this.main.querySelectorAll<Field>('input:not([type=date])'), ...this.main.querySelectorAll('select')]
    return fields.map(field => ({ id: field.id, name: field.name, value: valueOf(field) }))
  }

  private heldBy(fieldId: string) {
    return this.getPostedData().find(({ id }) => id === fieldId)?.value ?? ''
  }

  private async addRow(parameter: ReportParameter) {
    const { Prompt: prompt, HTMLType: type } = parameter
    const id = String(parameter.ParameterID)
    const label = make('label', { htmlFor: id, textContent: prompt })
    const row = this.main.appendChild(make('div', { className: type === 'C' ? 'checkRow' : '' }))
    row.appendChild(make('div', { id: `Param${id}` })).append(label)

    const isList = type === 'D' || type === 'M'
    // Leaves before asked is filled: a given value is not the user's to choose, so no run asks
    // about it.
    if (isList && listKindOf(this.userLevel, parameter) === 'readOnly') return this.addReadOnly(row, label, id, prompt)
    const field = isList ? await this.createSelect(row, id, parameter) : this.createBox(row, id, parameter)
    field.classList.toggle('interactive', !!parameter.Interactive)
    label.classList.toggle('required', !!parameter.Required)
    if (parameter.Interactive) this.asked.push({ field, prompt })
    // Written as a negated <= so that a level of NaN ends here too: NaN > 5 would be false and let
    // it through.
    if (prompt !== 'Troop' || !(this.userLevel <= levels.serviceUnit) || !(field instanceof HTMLSelectElement)) return
    this.troopSearch = new TroopSearch(field, this.cascade, this.service)
    row.append(this.troopSearch.label, this.troopSearch.box)
  }

  private createBox(row: HTMLElement, id: string, { HTMLType: type, Prompt }: ReportParameter) {
    const box = row.appendChild(make('input', { id, name: id, className: 'param', type: type === 'C' ? 'checkbox' : 'text' }))
    if (type === 'C') box.value = 'on'
    if (type === 'T') box.dataset.typeName = Prompt
    if (type === 'DT') makeDateField(box).control.autocomplete = 'off'
    return box
  }

  private async createSelect(row: HTMLElement, id: string, parameter: ReportParameter) {
    const select = row.appendChild(make('select', { id, name: id, className: 'param', multiple: parameter.HTMLType === 'M' }))
    select.append(...(await this.service.getDropDownValues(id)).map(toOption))
    if (listKindOf(this.userLevel, parameter) === 'cascade') {
      select.className = parameter.HTMLType.toLowerCase()
      select.dataset.typeName = parameter.Prompt
      // Plain lists stay out of the cascade. The options are in place before the list joins it.
      this.cascade.add(select)
    }
    return select
  }

  private async addReadOnly(row: HTMLElement, label: HTMLLabelElement, id: string, prompt: string) {
    // Has an id and no name: a browser leaves it out of a form's post, while getPostedData still
    // gives it with an empty name.
    const nameBox = row.appendChild(make('input', { type: 'text', id: `txt${id}`, readOnly: true }))
    const field = row.appendChild(make('input', { type: 'hidden', id, name: id }))
    label.htmlFor = nameBox.id
    const isStation = this.userLevel === levels.cupboard && id === stationField
    // Needs the cupboard's row to stand already; without it heldBy gives '' as the value to filter
    // by.
    const options = await (isStation
      ? this.service.getFilteredDropDownValues(id, cupboardField, this.heldBy(cupboardField))
      : this.service.getDropDownValues(id))
    // Of 77 and [All] this leaves 77. With several left the last is taken, and with none both
    // boxes stay empty.
    const given = options.filter(({ Val }) => String(Val) !== all).at(-1)
    if (!given) return
    nameBox.value = given.Display
    // A girl's name is posted as it is shown, any other value by its id.
    field.value = prompt === 'Girl Name' ? given.Display : String(given.Val)
    if (isStation) this.page.find(`disp_${id}`)?.replaceChildren(given.Display)
  }
}
