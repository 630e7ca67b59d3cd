import { PerChoice } from '@/forms/PerChoice'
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

/** How a drop-down stands, to be shown so again. */
interface Note {
  select: HTMLSelectElement
  options: HTMLOptionElement[]
  chosen: Set<HTMLOptionElement>
  choices: Choices
  /** Which of them stood there. */
  choice: unknown
}
/** How the later ones stood under each choice, and how many reports had been run by then. */
type Choices = PerChoice<{ runs: number, notes: Note[] } | undefined>

const isChosen = (select: HTMLSelectElement) => [...select.selectedOptions].some(({ value }) => value !== all)

/**
 * The drop-downs in which a choice narrows all later ones. Who returns to a choice finds those as they stood under it, but
 * nothing that was chosen for a former run.
 */
export class Cascade {
  /** How many reports have been run with what stands here. */
  runs = 0
  private readonly selects: HTMLSelectElement[] = []
  private readonly choices = new Map<HTMLSelectElement, Choices>()
  /** Only a drop-down's newest request counts. */
  private readonly newest = new Map<HTMLSelectElement, Promise<ReportParameterOption[] | undefined>>()

  constructor(private readonly service: RunnerService) {}

  add(select: HTMLSelectElement) {
    this.selects.push(select)
    this.beginNotes(select)
    select.addEventListener('change', () => void this.filterDropDowns(select, valueOf(select)))
  }

  /** Waits for the answers that are on their way: false when one of them has failed, which the user knows by then. */
  async settled() {
    return (await Promise.all(this.newest.values())).every(Boolean)
  }

  async filterDropDowns(changed: HTMLSelectElement, value: FieldValue | number, { inTurn = false } = {}) {
    if (value === 0 || !this.selects.includes(changed)) return
    const later = this.selects.slice(this.selects.indexOf(changed) + 1).filter(({ id }) => !unrelated.includes(`${changed.id} ${id}`))
    const isNarrowed = !later.some(select => this.newest.has(select))
    const notes = later.map(select => this.noteOf(select))
    const stood = this.choices.get(changed)!.turnTo(value, isNarrowed ? { runs: this.runs, notes } : undefined)
    const isForFormerRun = !!stood && stood.runs < this.runs
    if (String(value) === all) {
      // The server has no lists for this.
      if (!stood || later.some(isChosen)) return
      this.showAgain(stood.notes)
      return isForFormerRun ? this.clear(later) : undefined
    }
    if (stood && !isForFormerRun) return this.showAgain(stood.notes)
    if (inTurn) for (const select of later) await this.narrow(select, changed, value)
    else await Promise.all(later.map(select => this.narrow(select, changed, value)))
  }

  private async narrow(select: HTMLSelectElement, changed: HTMLSelectElement, value: FieldValue | number) {
    const request = this.service.getFilteredDropDownValues(select.id, changed.id, value).catch(() => undefined)
    this.newest.set(select, request)
    const rows = await request
    if (this.newest.get(select) !== request) return
    this.newest.delete(select)
    if (rows) refill(select, rows)
    this.beginNotes(select)
    if (rows) return
    toast('The choices could not be narrowed.')
    // What stands there now doesn't belong to this choice.
    this.beginNotes(changed, '')
  }

  private noteOf(select: HTMLSelectElement): Note {
    const choices = this.choices.get(select)!
    return { select, options: [...select.options], chosen: new Set(select.selectedOptions), choices, choice: choices.choice }
  }

  private showAgain(notes: Note[]) {
    for (const { select, options, chosen, choices, choice } of notes) {
      this.newest.delete(select)
      select.replaceChildren(...options)
      for (const option of options) option.selected = chosen.has(option)
      choices.choice = choice
      this.choices.set(select, choices)
    }
  }

  /** Takes back what is chosen, from the last one up, so that each gets the lists again that it had without a choice. */
  private clear(selects: HTMLSelectElement[]) {
    for (const select of selects.filter(isChosen).reverse()) {
      for (const option of select.options) option.selected = !select.multiple && option.value === all
      void this.filterDropDowns(select, valueOf(select))
    }
  }

  private beginNotes(select: HTMLSelectElement, choice = valueOf(select)) {
    this.choices.set(select, new PerChoice(choice))
  }
}
