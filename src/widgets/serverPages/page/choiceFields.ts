/*
 * Builds check boxes, radio groups and select options for a server's page, and marks labels as
 * required. A field keeps its value as text, while the controls hand `join` a `read` and `show`
 * pair that translates between that text and what is checked. `makeRadioButtonField` first reduces
 * a server's radios to one hidden field and then goes the way of `radioButtonField`.
 */
import { holderOf, join, noField, type Changed } from './editor'

export interface FieldChoice { text: string, value: string | boolean }

const yesOrNo: FieldChoice[] = [{ text: 'Yes', value: true }, { text: 'No', value: false }]

/** The field's text; yes and no come as booleans, however they are written. */
export function readField(field: HTMLInputElement | null) {
  if (!field) return null
  const word = field.value.toLowerCase()
  // "True" gives true and "FALSE" gives false, while "Yes", "1" and an empty text come back as
  // they are.
  return word === 'true' || word === 'false' ? word === 'true' : field.value
}

/**
 * The label wraps its input, so a press on the text chooses it without an id.
 */
function button(type: 'checkbox' | 'radio', text: string) {
  const input = Object.assign(document.createElement('input'), { type })
  const label = document.createElement('label')
  label.append(input, text)
  return { input, label }
}

export function checkBoxField(holder: HTMLElement, field: HTMLInputElement, text: string, changed?: Changed) {
  const { input, label } = button('checkbox', text)
  // Only a boolean true checks the box; "1" or an empty field leaves it unchecked.
  input.checked = readField(field) === true
  holder.replaceChildren(label)
  return join(field, input, { read: () => String(input.checked), show: (value) => { input.checked = value === 'true' } }, changed)
}

export function radioButtonField(holder: HTMLElement, valueField?: HTMLInputElement | null, choices = yesOrNo, changed?: Changed) {
  const field = valueField ?? noField(holder)
  const group = document.createElement('fieldset')
  group.role = 'radiogroup'
  const radios = choices.map(({ text, value }) => {
    const { input, label } = button('radio', text)
    Object.assign(input, { name: `${field.id}Editor`, value: String(value) })
    // A group needs a name, and what has one would be sent: it belongs to no form.
    input.setAttribute('form', '')
    group.append(label)
    return input
  })
  const show = (value: string) => radios.forEach((radio) => { radio.checked = radio.value === value })
  // A field with "True" is read as true and compared as "true", which finds the Yes radio. A value
  // that no choice has leaves all radios unchecked.
  show(String(readField(field)))
  holder.replaceChildren(group)
  return join(field, group, { read: () => radios.find(({ checked }) => checked)?.value ?? '', show }, changed)
}

/** Makes one group of a server's radio buttons, each followed by its label. The first of them stays as the field. */
export function makeRadioButtonField(radios: HTMLInputElement[], changed?: Changed) {
  const [field, ...others] = radios
  if (!field) return
  // Must be found before the first radio becomes a hidden field below.
  const chosen = radios.find(({ checked }) => checked)
  const choices = radios.map((radio) => {
    const label = radio.nextElementSibling
    if (label instanceof HTMLLabelElement) label.remove()
    return { text: label?.textContent?.trim() ?? '', value: readField(radio)! }
  })
  const value = chosen ? String(readField(chosen)) : ''
  others.forEach(radio => radio.remove())
  // A hidden field is sent even when nothing is chosen, then with an empty value, where unchecked
  // radios would send nothing.
  field.type = 'hidden'
  field.value = value
  return radioButtonField(holderOf(field), field, choices, changed)
}

export function emptySelect(select: HTMLSelectElement) {
  select.replaceChildren()
  return select
}

/** Replaces a select's options by one for each record. */
export function loadSelect<Entry extends object>(
  select: HTMLSelectElement, records: Entry[], name = 'Text' as keyof Entry, value = 'Value' as keyof Entry,
) {
  select.replaceChildren(...records.map((record) => {
    const option = document.createElement('option')
    // A null or absent property gives an empty text, while 0 stays "0".
    option.textContent = String(record[name] ?? '')
    option.value = String(record[value] ?? '')
    return option
  }))
  return select
}

/**
 * A label stands for itself. Any other element stands for every label under its parent, however
 * deep, and for none when it has no parent.
 */
const labelsOf = (element: Element) =>
  (element instanceof HTMLLabelElement ? [element] : [...element.parentElement?.querySelectorAll('label') ?? []])

/** Marks a label, or all labels beside a field, as required. */
export function addRequiredMarker(element: Element) {
  for (const label of labelsOf(element)) {
    // Keeps a repeated call from adding a second marker.
    if (label.querySelector('.requiredMarker')) continue
    const marker = document.createElement('span')
    marker.className = 'requiredMarker'
    marker.textContent = ' * '
    label.append(marker)
  }
}

export const removeRequiredMarker = (element: Element) =>
  labelsOf(element).forEach(label => label.querySelectorAll('.requiredMarker').forEach(marker => marker.remove()))
