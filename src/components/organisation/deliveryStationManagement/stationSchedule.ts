/*
 * Runs the dialog for a station's weekly schedule. setUp wires the table's start and end choices,
 * appointment lengths and lane counts, and locks most of them when the page says that it can't be
 * edited. Messages during typing merely inform; check decides at the save whether the form may go
 * out. Both report through complain, and both find a day's hours through spansOf.
 */
import { FilledIn } from '@/forms/FilledIn'
import { alert, notify } from '@/platform/dialogs'
import { tellFormResult } from '@/services/requests/formResult'
import { path } from '@/services/requests/path'
import { openServerForm } from '@/widgets/serverPages/openServerForm'
import type { Editor } from '@/widgets/serverPages/page/editor'
import { makeNumberField } from '@/widgets/serverPages/page/fields'
import { guide } from '@/widgets/serverPages/page/limits'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import { toMinutes } from '@/services/tools/minutes'
import { flagOf, showParts } from '../pageParts'

const lengthTooShort = 'Appointment Length must be greater than 0.'

/** Opens the weekly schedule of a station. True when it was saved. */
export async function openSchedule(id: number) {
  const saved = await openServerForm({
    title: 'Schedule',
    url: path`/ported/deliverystation/schedule?id=${id}`,
    alias: 'schedule',
    setUp,
    check,
    refused: text => notify(text, 'error', 10_000),
  }, 'large')
  // A dialog that ends without a result tells nothing and gives false.
  if (saved) tellFormResult(saved)
  return Boolean(saved)
}

/** There is one strip for messages, so several stand in it together. */
function complain(...texts: (string | false)[]) {
  const complaints = texts.filter(Boolean)
  if (complaints.length) notify(complaints.join('\n'), 'error', 5000)
  return complaints.length > 0
}

const inTable = <E extends HTMLElement = HTMLInputElement>(page: ServerPage, selector: string) =>
  page.all<E>(`table.grid ${selector}`)

const isOpen = (page: ServerPage, day: string | null | undefined) =>
  inTable(page, 'input.warehouseopen').some(box => box.checked && box.closest('td')?.getAttribute('dow') === day)

/** The choices of a start and of the end that belongs to it: a day's hours, or one of its breaks. */
const spansOf = (page: ServerPage, kind: 'hrdow' | 'brkdow') =>
  inTable<HTMLSelectElement>(page, `select[${kind}][start]`).flatMap((start) => {
    // Breaks must agree in day and in brk. For a day's hours, an attribute missing on both sides
    // is null on both, so the day decides.
    const belongs = (end: Element) => [kind, 'brk'].every(name => end.getAttribute(name) === start.getAttribute(name))
    const end = inTable<HTMLSelectElement>(page, `select[${kind}][end]`).find(belongs)
    return end ? { day: start.getAttribute(kind), start, end } : []
  })

function setUp(page: ServerPage) {
  for (const { start, end } of [...spansOf(page, 'hrdow'), ...spansOf(page, 'brkdow')]) {
    const moved = new FilledIn()
    start.addEventListener('change', () => {
      // Comes before the comparison, so that an end filled by an earlier change doesn't count as
      // the user's own choice.
      moved.takeBack()
      // A start at ten with an end at nine moves the end to ten. On an open day check still
      // refuses that, since it wants the end to be later.
      if (toMinutes(start.value) > toMinutes(end.value)) moved.fill(end, { value: start.value })
    })
  }
  for (const field of inTable(page, 'input.apptlength')) {
    const length = makeNumberField(field)
    guide(length, 'min', 1)
    // An emptied field counts as 0 and brings the message, while check lets an empty length pass.
    length.control.addEventListener('change', () => complain(!(Number(length.value) > 0) && lengthTooShort))
  }
  const most = Number.parseInt(page.value('MaximumLanes'), 10)
  const lanes = inTable(page, 'input.lane').map(field => makeLaneField(page, field, most))
  // Compared with false itself: a page without a readable flag stays open for editing.
  if (flagOf(page, 'CanEdit') === false) lock(page, lanes, most)
}

function makeLaneField(page: ServerPage, field: HTMLInputElement, most: number) {
  const lanes = makeNumberField(field)
  guide(lanes, 'min', 0)
  guide(lanes, 'max', most)
  lanes.control.addEventListener('change', () => {
    const count = Number(lanes.value)
    // With a maximum of 4, a count of 5 brings the second line. On an open day, -1 brings the
    // first and the third together.
    complain(
      count < 0 && 'Lanes available cannot be negative.',
      count > most && `Maximum lanes is ${most}`,
      count <= 0 && isOpen(page, field.parentElement?.getAttribute('dow')) && 'Lanes available must be at least 1.',
    )
  })
  return lanes
}

/** Once there are appointments, lanes can be added and nothing else changed. */
function lock(page: ServerPage, lanes: Editor[], most: number) {
  // Rows with lane fields are left out, so their inputs stay usable; selects are disabled wherever
  // they stand in the table.
  const otherRows = inTable<HTMLElement>(page, 'tr').filter(row => !row.querySelector('input.lane'))
  const fixed = [...otherRows.flatMap(row => [...row.querySelectorAll('input')]), ...inTable(page, 'select')]
  for (const control of fixed) control.disabled = true
  for (const lane of lanes) {
    // Read once at opening, so this floor doesn't move with later changes.
    const least = Number(lane.value)
    guide(lane, 'min', least)
    lane.control.addEventListener('change', () => {
      const count = Number(lane.value)
      // From 2 lanes with a maximum of 5, typing 7 gives 5, and typing 1 or nothing gives 2. The
      // outer max keeps a count that already lies above the maximum. The listener of makeLaneField
      // was added earlier and so still judges the number as typed.
      lane.value = String(count > least ? Math.max(least, Math.min(most, count)) : least)
    })
  }
  // When each lane field is already at the maximum there is nothing left to save, so the button
  // goes too.
  const mayGrow = lanes.some(lane => Number(lane.value) < most)
  showParts(page, mayGrow, 'btnSave')
  const exception = mayGrow ? `; however, the number of lanes can be increased up to ${most}` : ''
  void alert('Existing Appointments', `This schedule cannot be modified because appointments exist${exception}.`)
}

function check(page: ServerPage) {
  // Closed days may hold any hours, and breaks aren't compared here. Equal times are refused.
  const wrongHours = spansOf(page, 'hrdow')
    .filter(({ day, start, end }) => isOpen(page, day) && toMinutes(start.value) >= toMinutes(end.value))
    .map(({ start, end }) =>
      `Invalid schedule. First Appointment Time '${start.value}' must be earlier than Last Appointment Time '${end.value}'`)
  const hasWrongLength = inTable(page, 'input.apptlength').some(({ value }) => value !== '' && Number(value) <= 0)
  return !complain(...wrongHours, hasWrongLength && lengthTooShort)
}
