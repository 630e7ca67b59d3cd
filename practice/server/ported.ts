import { html } from 'hono/html'
import type { FormMessage, PortedFormResult } from '@/services/requests/formResult'

/** What the older administration answers when something is done. */
export const done = (message: string): PortedFormResult => ({ StatusCode: 0, Message: message, Messages: [] })

/** The same for a refusal: reasons, each with the field that it is about. */
export const refused = (...reasons: FormMessage[]): PortedFormResult =>
  ({ StatusCode: -1, Message: 'Please correct your entries.', Messages: reasons })

export interface Field {
  id: string
  label?: string
  value?: string | number | boolean | null
  required?: boolean
  /** "phone-us", "zip", "numeric" or "date-us": how the app should let it be edited. */
  mark?: string
  /** Several lines. */
  long?: boolean
  /** A choice among these. */
  options?: { value: string | number, text: string }[]
  /** Sent, but not shown. */
  hidden?: boolean
  type?: 'password' | 'file'
  /** Characters that it needs. */
  least?: number
  /** Explains it when its mark is pointed at. */
  hint?: string
  /** A class by which the app finds it. */
  group?: string
}

export type Markup = ReturnType<typeof html>
interface Form { title: string, alias: string, action: string }

/** A page with a form, as the server of the older administration makes it. Every value is escaped. */
export const formPage = ({ fields, ...form }: Form & { fields: Field[] }) => formFrame(form, fields.map(formField))

export const formFrame = ({ title, alias, action }: Form, content: Markup | Markup[]) => html`
<form action="${action}" method="post">
  <h3>${title}</h3>
  <div id="msgbox"></div>
  ${content}
  <div class="buttons">
    <button type="button" class="btn" data-click="${alias}.cancel()">Cancel</button>
    <button class="btn btn-primary" data-click="${alias}.save()">Save</button>
  </div>
</form>`

export const formField = (field: Field) => (field.hidden ? control(field) : html`
    <div class="field">
      <label for="${field.id}">${field.label}${field.required ? html`<span class="requiredMarker"> * </span>` : ''}</label>
      ${field.hint ? html`<span class="tooltip" data-tooltip="${field.hint}">i</span>` : ''}
      ${control(field)}
    </div>`)

function control({ id, value, mark, long, options, hidden, type, least, group }: Field) {
  const text = String(value ?? '')
  if (options) {
    return html`<select id="${id}" name="${id}" class="${group}">${options.map(option =>
      html`<option value="${option.value}" ${String(option.value) === text ? 'selected' : ''}>${option.text}</option>`)}</select>`
  }
  // A browser passes over the first line break.
  if (long) return html`<textarea id="${id}" name="${id}">\n${text}</textarea>`
  const limit = least ? html`minlength="${least}"` : ''
  const kind = hidden ? 'hidden' : type ?? 'text'
  return html`<input type="${kind}" id="${id}" name="${id}" alt="${mark ?? ''}" value="${text}" ${limit}>`
}
