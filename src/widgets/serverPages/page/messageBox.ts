import { messages } from '@/platform/messages'
import type { FormMessage } from '@/services/requests/formResult'

/** Takes away what the message box says of an earlier attempt. */
export function resetFields(box: HTMLElement) {
  box.replaceChildren()
  box.hidden = true
  box.closest('form')?.querySelectorAll('[aria-invalid]').forEach(field => field.removeAttribute('aria-invalid'))
}

/** Lists reasons in the message box, one a line, and marks the fields that they are about. */
export function displayErrorMessages(box: HTMLElement, reasons: FormMessage[]) {
  if (reasons.length) messages.said++
  box.role = 'alert'
  box.hidden = !reasons.length
  box.replaceChildren(...reasons.map(({ Message = '' }) => {
    const line = document.createElement('p')
    line.textContent = Message
    return line
  }))
  const form = box.closest('form')
  for (const { Name } of reasons) {
    if (!Name) continue
    const field = form?.querySelector(`[name="${CSS.escape(Name)}"]`)
    const editor = field?.id ? form?.querySelector(`#${CSS.escape(`${field.id}Field`)} input`) : undefined
    ;(editor ?? field)?.setAttribute('aria-invalid', 'true')
  }
  box.scrollIntoView?.({ block: 'nearest' })
}
