import { replaceText } from '@/forms/caret'
import { keepSelected } from '@/forms/keepSelected'
import { kinds, readCommas } from '@/forms/kinds'
import { digitsOf } from '@/services/tools/phones'
import { holderOf, join, noField, type Changed, type Ways } from './editor'
import { firstDay } from './limits'

type Setting = Partial<Pick<HTMLInputElement, 'value' | 'min' | 'max' | 'inputMode'>>

function boxField(holder: HTMLElement, field: HTMLInputElement, type: string, setting: Setting, changed?: Changed, ways?: Partial<Ways>) {
  const control = Object.assign(document.createElement('input'), { type, defaultValue: setting.value, ...setting })
  holder.replaceChildren(control)
  return join(field, control, { read: () => control.value, show: (value) => { control.value = value }, ...ways }, changed)
}

/** "2/3/2018", also with a time behind it, or "2018-02-03" → "2018-02-03" */
export function readDay(text: string) {
  const [, month, day, year] = /^\s*(\d{1,2})\/(\d{1,2})\/(\d{4})\b/.exec(text) ?? []
  if (year) return `${year}-${month!.padStart(2, '0')}-${day!.padStart(2, '0')}`
  return /^\s*(\d{4}-\d{2}-\d{2})/.exec(text)?.[1] ?? ''
}

/** The editor's value is a day, "2018-02-03"; the form sends "2/3/2018". */
export const dateField = (holder: HTMLElement, field: HTMLInputElement, changed?: Changed) =>
  boxField(holder, field, 'date', { value: readDay(field.value), min: firstDay }, changed, {
    sent: day => day.replace(/^(\d+)-0?(\d+)-0?(\d+)$/, '$2/$3/$1'),
  })

/** Without the "$" and commas with which the server writes "$1,234.50". */
const plainNumber = ({ value }: HTMLInputElement) => value.replace(/[$,\s]/g, '')

/** A text field: the browser's own number field turns with the wheel, drops a comma and takes "1e3". */
export function numberField(holder: HTMLElement, field: HTMLInputElement, changed?: Changed) {
  const setting = { value: plainNumber(field), min: field.min, max: field.max, inputMode: 'decimal' }
  const editor = boxField(holder, field, 'text', setting, changed, { read: () => readCommas(editor.control.value) })
  keepSelected(editor.control)
  // Whoever leaves it sees how it was read.
  editor.control.addEventListener('change', () => { editor.control.value = editor.value })
  // An earlier objection goes while it is mended.
  editor.control.addEventListener('input', () => editor.control.setCustomValidity(''))
  return editor
}

export const textBoxField = (holder: HTMLElement, field: HTMLInputElement, changed?: Changed) =>
  boxField(holder, field, 'text', { value: field.value }, changed)

/** Digits that get their form while they are typed, and are sent without it. */
function digitsField(
  holder: HTMLElement,
  field: HTMLInputElement,
  { typed }: { typed: (text: string, before: string) => string },
  changed?: Changed,
) {
  let shown = typed(field.value, '')
  const put = (text: string) => replaceText(editor.control, shown = text)
  const editor = boxField(holder, field, 'text', { value: shown, inputMode: 'numeric' }, changed, {
    read: () => digitsOf(typed(editor.control.value, shown)),
    show: value => put(typed(value, '')),
  })
  editor.control.addEventListener('input', () => put(typed(editor.control.value, shown)))
  // Where something was taken away or replaced, the form comes back when the field is left.
  editor.control.addEventListener('change', () => put(typed(editor.control.value, '')))
  return editor
}

export const telephoneField = (holder: HTMLElement, field?: HTMLInputElement | null, changed?: Changed) =>
  digitsField(holder, field ?? noField(holder), kinds.phoneDigits, changed)

/** Dollars and cents, sent as they are shown. */
export function priceField(holder: HTMLElement, field: HTMLInputElement, changed?: Changed) {
  const editor = numberField(holder, field, changed)
  Object.assign(editor.control, { min: '0', pattern: String.raw`[\d,]*(\.\d{0,2})?` })
  return editor
}

export const makeDateField = (field: HTMLInputElement, changed?: Changed) => dateField(holderOf(field), field, changed)
export const makeNumberField = (field: HTMLInputElement, changed?: Changed) => numberField(holderOf(field), field, changed)
export const makePhoneField = (field: HTMLInputElement, changed?: Changed) => telephoneField(holderOf(field), field, changed)
export const makeZipField = (field: HTMLInputElement, changed?: Changed) => digitsField(holderOf(field), field, kinds.zipMask, changed)
export const makePriceField = (field: HTMLInputElement, changed?: Changed) => priceField(holderOf(field), field, changed)

const marks: Record<string, (field: HTMLInputElement) => unknown> = {
  'phone-us': makePhoneField, 'zip': makeZipField, 'numeric': makeNumberField, 'date-us': makeDateField,
}

/** Gives every input that the server has marked its editor. */
export function makeMarkedFields(root: ParentNode) {
  for (const field of root.querySelectorAll<HTMLInputElement>('input[alt]')) marks[field.alt]?.(field)
}
