/**
 * What takes the place of a plain field in a server's form. The field itself stays, hidden, with its id and name: it is
 * what the form sends, and the editor writes every change into it.
 */
export interface Editor<Control extends HTMLElement = HTMLInputElement> {
  /** Its limits can be set, and it can be disabled while the field is still sent. */
  readonly control: Control
  /** What the control holds. Setting it is a change like the user's own. */
  value: string
}

/** Runs after each change, when the field has its new text. */
export type Changed = (value: string) => void

export interface Ways {
  read(): string
  show(value: string): void
  /** What the form sends for a value, where that is another text. */
  sent?(value: string): string
}

export function join<Control extends HTMLElement>(
  field: HTMLInputElement, control: Control, { read, show, sent = value => value }: Ways, changed?: Changed,
): Editor<Control> {
  control.id = `${field.id}Editor`
  for (const label of field.form?.querySelectorAll<HTMLLabelElement>(`label[for="${CSS.escape(field.id)}"]`) ?? []) {
    label.htmlFor = control.id
    label.id ||= `${control.id}Label`
    control.setAttribute('aria-labelledby', label.id)
  }
  control.toggleAttribute('disabled', field.disabled || field.readOnly)
  field.type = 'hidden'
  const write = () => {
    field.value = sent(read())
    changed?.(read())
  }
  control.addEventListener('input', write)
  return {
    control,
    get value() { return read() },
    set value(value) {
      show(value)
      write()
    },
  }
}

/** Stands in where a page has no field for an editor: what is entered is sent nowhere. */
export const noField = (holder: HTMLElement) => Object.assign(document.createElement('input'), { id: holder.id })

/** The place for an editor where the form has none: behind all that stands beside the field. */
export function holderOf(field: HTMLInputElement) {
  const holder = document.createElement('div')
  holder.id = `${field.id}Field`
  field.parentElement!.append(holder)
  return holder
}
