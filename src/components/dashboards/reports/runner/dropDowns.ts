import { toast } from '@/platform/messages'
import type { FieldValue, ReportParameterOption, RunnerService } from './runnerService'

export const all = '-1'
const leaveAsItIs = -2
/** A cupboard and a troop never narrow each other. */
const unrelated = ['6 15', '15 6']

export function make<Tag extends keyof HTMLElementTagNameMap>(tag: Tag, properties: Partial<HTMLElementTagNameMap[Tag]> = {}) {
  const element = document.createElement(tag)
  Object.assign(element, properties)
  return element
}

export const toOption = ({ Val, Display }: ReportParameterOption) => make('option', { value: String(Val), textContent: Display })

export function valueOf(field: HTMLInputElement | HTMLSelectElement): FieldValue {
  if (!(field instanceof HTMLSelectElement) || !field.multiple) return field.value
  return [...field.options].filter(({ selected }) => selected).map(({ value }) => value)
}

/** The first row replaces the old options. A single choice stays if it is still on offer. */
export function refill(select: HTMLSelectElement, rows: ReportParameterOption[]) {
  const options = rows.filter(({ Val }) => Val !== leaveAsItIs).map(toOption)
  if (!rows[0] || rows[0].Val === leaveAsItIs) return select.append(...options)
  const noted = select.value
  select.replaceChildren(...options)
  const kept = noted === all ? -1 : options.findIndex(({ value }) => value === noted)
  select.selectedIndex = select.multiple ? -1 : Math.max(0, kept)
}

/** The drop-downs in which a choice narrows all later ones. */
export class Cascade {
  private readonly selects: HTMLSelectElement[] = []
  /** Only a drop-down's newest request counts. */
  private readonly newest = new Map<HTMLSelectElement, Promise<ReportParameterOption[] | undefined>>()

  constructor(private readonly service: RunnerService) {}

  add(select: HTMLSelectElement) {
    this.selects.push(select)
    select.addEventListener('change', () => void this.filterDropDowns(select, valueOf(select)))
  }

  /** Waits for the answers that are on their way: false when one of them has failed, which the user knows by then. */
  async settled() {
    return (await Promise.all(this.newest.values())).every(Boolean)
  }

  async filterDropDowns(changed: HTMLSelectElement, value: FieldValue | number, { inTurn = false } = {}) {
    if (value === 0 || String(value) === all || !this.selects.includes(changed)) return
    const later = this.selects.slice(this.selects.indexOf(changed) + 1)
    if (inTurn) for (const select of later) await this.narrow(select, changed, value)
    else await Promise.all(later.map(select => this.narrow(select, changed, value)))
  }

  private async narrow(select: HTMLSelectElement, changed: HTMLSelectElement, value: FieldValue | number) {
    const request = this.service.getFilteredDropDownValues(select.id, changed.id, value).catch(() => undefined)
    this.newest.set(select, request)
    const rows = await request
    if (this.newest.get(select) !== request) return
    this.newest.delete(select)
    if (!rows) toast('The choices could not be narrowed.')
    else if (!unrelated.includes(`${changed.id} ${select.id}`)) refill(select, rows)
  }
}
