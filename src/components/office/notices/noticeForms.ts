import { FilledIn } from '@/forms/FilledIn'
import { richTextBox } from '@/widgets/richText/richTextBox'
import { addRequiredMarker, radioButtonField, removeRequiredMarker } from '@/widgets/serverPages/page/choiceFields'
import { dateField } from '@/widgets/serverPages/page/fields'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'

/** Puts an editor for a field into the place that the page has left for it. */
function fit<Editor>(page: ServerPage, id: string, editor: (holder: HTMLElement, field: HTMLInputElement) => Editor) {
  const holder = page.find<HTMLElement>(`${id}Field`)
  const field = page.find(id)
  return holder && field ? editor(holder, field) : undefined
}

/** A message that has been sent stays as the server drew it. */
export function setUpMessageForm(page: ServerPage) {
  if (page.value('HasBeenSent').toLowerCase() !== 'false') return
  richTextBox(page.find<HTMLTextAreaElement>('Body'))
  fit(page, 'SendMessage', radioButtonField)
  fit(page, 'AutoRemoveDate', dateField)
}

export function setUpTaskForm(page: ServerPage) {
  const dueDate = fit(page, 'DueDate', dateField)
  const dueText = page.find('DueDateStr')
  const emptied = new FilledIn()

  /** A task that is tied to another has no due date of its own. */
  function followTie() {
    const isTied = Number(page.value('TiedToTaskId')) !== 0
    if (dueDate) dueDate.control.disabled = isTied
    if (!dueText) return
    dueText.disabled = isTied
    emptied.takeBack()
    if (isTied) emptied.fill(dueText, { value: '' })
    dueText.parentElement!.querySelector('label')?.classList.toggle('required', !isTied)
    if (isTied) removeRequiredMarker(dueText)
    else addRequiredMarker(dueText)
  }
  followTie()
  page.find('TiedToTaskId')?.addEventListener('change', followTie)
  richTextBox(page.find<HTMLTextAreaElement>('Notes'))
}
