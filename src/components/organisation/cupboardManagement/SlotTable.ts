/*
 * Lets a user add and remove pick-up slots in the table of a server-built cupboard form. A span of
 * hours is checked, cut into slots and shown as rows, while the keys of added and deleted slots
 * are kept in two lists. After each change both lists are written anew into hidden inputs, which
 * carry them to the server with the form. Before saving, addEnteredSlots pushes hours that were
 * typed but not added through the same path, so dress() must have run by then.
 */
import { confirm, notify } from '@/platform/dialogs'
import { toastAbort } from '@/platform/messages'
import { today } from '@/services/tools/days'
import type { Editor } from '@/widgets/serverPages/page/editor'
import { dateField, readDay } from '@/widgets/serverPages/page/fields'
import { guide } from '@/widgets/serverPages/page/limits'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import { toMinutes, toTimeString } from '@/services/tools/minutes'
import { cutIntoSlots, objectionTo, type Span } from './pickUpSlots'

/** A slot as the form carries it: "3/7/2019_600_660". */
type SlotKey = string

const collections = {
  added: { holder: 'timeSlotsToSave', name: 'TimeSlotsToSave', className: 'added_avt' },
  deleted: { holder: 'timeSlotsToDelete', name: 'TimeSlotsToDelete', className: 'deleted_avt' },
}

const make = (tag: string, fields: Record<string, string | undefined> = {}): HTMLElement =>
  Object.assign(document.createElement(tag), fields)

/** Adds the hours that still stand in the form, or tells what they lack. False keeps the form from being saved without them. */
export async function addEnteredSlots(page: ServerPage) {
  // The click runs addSpan at once, and that empties the date only when it accepts the span. A
  // date that still stands was therefore refused, with the reason already shown, and the save is
  // held back.
  if (page.value('avt_date')) {
    page.find('add_avt')?.click()
    return !page.value('avt_date')
  }
  // Hours have no empty choice, so who wants none any more can't take them back.
  const hasHours = page.all<HTMLSelectElement>('#avt_start, #avt_end').some(choice => choice.selectedIndex > 0)
  return !hasHours || confirm({ title: 'Continue without adding the pick-up time?', yes: 'Continue', no: 'Cancel' })
}

/** The pick-up slots in a cupboard's form. What is added and taken away waits in hidden fields until the form is saved. */
export class SlotTable {
  /**
   * A slot added here and removed again before saving ends up in neither list; deleted holds only
   * rows that the server's page brought.
   */
  private readonly keys = { added: [] as SlotKey[], deleted: [] as SlotKey[] }
  private date?: Editor

  constructor(private readonly page: ServerPage) {}

  dress() {
    const { page } = this
    const [holder, field] = [page.find('avt_date_box'), page.find('avt_date')]
    if (holder && field) {
      this.date = dateField(holder, field)
      guide(this.date, 'min', today())
      // There, Enter may only choose the day.
      holder.addEventListener('keydown', event => event.key === 'Enter' && event.preventDefault())
    }
    for (const place of page.all('#timeSlots div.deleteButton')) this.makeDeleteButton(place)
    page.find('add_avt')?.addEventListener('click', (event) => {
      event.preventDefault()
      this.addSpan()
    })
  }

  private addSpan() {
    const { page, date } = this
    const span = { start: Number(page.value('avt_start')), end: Number(page.value('avt_end')) }
    // The check takes the day from the editor, while the keys and rows below take the text of the
    // form's own field.
    const objection = objectionTo(date?.value ?? '', span)
    if (objection) return notify(objection, 'info', 5000)
    toastAbort()
    // From 600 to 750 this adds 600–660, 660–720 and 720–750. The date field is read for each
    // slot, so it may be emptied only after the loop.
    for (const slot of cutIntoSlots(span)) this.addSlot(page.value('avt_date'), slot)
    // Without an editor the empty day has already drawn an objection above, so the date exists
    // here.
    date!.value = ''
    for (const choice of page.all<HTMLSelectElement>('#avt_start, #avt_end')) choice.selectedIndex = 0
    this.writeFields()
    this.sortTable()
  }

  private addSlot(date: string, { start, end }: Span) {
    const key = [date, start, end].join('_')
    const texts = { date, start: toTimeString(start), end: toTimeString(end) }
    const [row, lastCell, place] = [make('tr', { id: key }), make('td'), make('div', { id: `new_${key}` })]
    lastCell.append(place)
    row.append(...Object.entries(texts).map(([className, textContent]) => make('td', { className, textContent })), lastCell)
    this.page.find('timeSlots')?.append(row)
    // The row must be complete by now: the button's label is read from its first two cells, and
    // the row itself is found from the place inside it.
    this.makeDeleteButton(place)
    this.keys.added.push(key)
  }

  private makeDeleteButton(place: HTMLElement) {
    const row = place.closest('tr')!
    const button = make('button', { type: 'button', textContent: '×', title: 'Remove' })
    button.setAttribute('aria-label', `Remove ${cellText(row, 0)} ${cellText(row, 1)}`)
    button.addEventListener('click', () => this.deleteSlot(place.id, row))
    place.replaceChildren(button)
  }

  private deleteSlot(id: string, row: HTMLElement) {
    // "new_3/7/2019_600_660" gives the prefix "new" and the key "3/7/2019_600_660".
    const [prefix, ...values] = id.split('_')
    const key = values.join('_')
    if (prefix === 'new') this.keys.added.splice(this.keys.added.indexOf(key), 1)
    else this.keys.deleted.push(key)
    // The keyboard goes on from where the row was.
    const next = row.nextElementSibling?.querySelector('button') ?? this.page.find('add_avt')
    // The next row has to be looked up before this, since a removed row has no sibling any more.
    row.remove()
    next?.focus()
    this.writeFields()
  }

  /** Always all of them, so that their numbers run from 0 without a gap. */
  private writeFields() {
    for (const kind of ['added', 'deleted'] as const) {
      const { holder, name, className } = collections[kind]
      this.page.find(holder)?.replaceChildren(...this.keys[kind].map((key, index) => {
        // A second added slot "3/7/2019_600_660" becomes TimeSlotsToSave[1].Date, .Start and .End
        // with 3/7/2019, 600 and 660.
        const values = key.split('_')
        const group = make('div', { id: key })
        for (const [i, part] of ['Date', 'Start', 'End'].entries()) {
          group.append(make('input', { type: 'hidden', className, name: `${name}[${index}].${part}`, value: values[i] }))
        }
        return group
      }))
    }
  }

  private sortTable() {
    // Rows of the same day compare as 0 and go on to their start in minutes; as text, "10:00 AM"
    // would come before "9:00 AM".
    const byTime = (a: Element, b: Element) => readDay(cellText(a, 0)).localeCompare(readDay(cellText(b, 0)))
      || toMinutes(cellText(a, 1)) - toMinutes(cellText(b, 1))
    const body = this.page.find('timeSlots')
    // Appending rows that are already in the table moves them, so their buttons keep working.
    body?.append(...[...body.children].sort(byTime))
  }
}

const cellText = (row: Element, place: number) => row.children[place]?.textContent?.trim() ?? ''
