/*
 * Builds the forms for the office's messages and tasks, blank for a new notice or filled from a
 * stored one. Both share the block for priority and roles. The field names are a contract with the
 * save handlers, which read the posted form by them.
 */
import { html } from 'hono/html'
import { showDay, type Day } from '@/services/tools/days'
import type { Council } from '../council/model'
import { formField, formFrame, type Markup } from '../server/ported'
import { priorities, tiers, type Notice, type OfficeMessage, type OfficeTask } from './noticeRecords'
import { plainText, wordsAsOptions } from './officeForms'

/**
 * A box is named after its role, such as "Tier Troop", and saving looks for those very names. A
 * new notice starts with Normal priority and no role ticked.
 */
const audience = (notice?: Notice) => html`
  ${formField({ id: 'Id', value: notice?.id, hidden: true })}
  ${formField({ id: 'Priority', label: 'Priority', value: notice?.priority ?? 'Normal', options: wordsAsOptions(priorities) })}
  <fieldset>
    <legend>Roles<span class="requiredMarker"> * </span></legend>
    ${tiers.map(tier => html`
      <label><input type="checkbox" name="Tier ${tier}" ${notice?.roles.includes(tier) ? 'checked' : ''}>${tier}</label>`)}
  </fieldset>`

/** A field whose editor the app puts into the place beside it. */
const placeFor = (id: string, label: string, value: string, more?: Markup) => html`
  <div class="field">
    <label for="${id}">${label}</label>
    <div id="${id}Field"></div>
    ${formField({ id, value, hidden: true })}${more}
  </div>`

const dayPlace = (id: string, label: string, day?: Day, more?: Markup) => placeFor(id, label, showDay(day), more)

export function messagePage(message?: OfficeMessage) {
  const form = { title: message ? 'Edit Message' : 'Add Message', alias: 'message', action: '/ported/message/save' }
  const sent = formField({ id: 'HasBeenSent', value: message?.sentOn ? 'True' : 'False', hidden: true })
  // Once sent, the title and body are shown as text and only priority and roles can be edited.
  // Saving takes the rest from the stored message, so the missing fields do no harm.
  if (message?.sentOn) {
    return formFrame(form, html`${sent}<h4>${message.title}</h4><p>${plainText(message.body)}</p>${audience(message)}`)
  }
  // "Send it now" starts as True for a new message but False for a draft, so that editing a draft
  // doesn't send it by default.
  return formFrame(form, [
    sent,
    formField({ id: 'Subject', label: 'Subject', value: message?.title, required: true }),
    formField({ id: 'Body', label: 'Message', value: message?.body, long: true, required: true }),
    audience(message),
    dayPlace('AutoRemoveDate', 'Auto Remove Date', message?.removeOn),
    placeFor('SendMessage', 'Send it now', message ? 'False' : 'True'),
  ])
}

export function taskPage(council: Council, task?: OfficeTask) {
  // Leaves out the task itself and tasks that are tied already, because a due date is looked up
  // just one step away. With 302 tied to 301, the form for 303 offers None and 301.
  const others = [...council.officeTasks.values()].filter(other => other !== task && !other.tiedTo)
  const ties = [{ value: 0, text: 'None' }, ...others.map(({ id, title }) => ({ value: id, text: title }))]
  return formFrame({ title: task ? 'Edit Task' : 'Add Task', alias: 'task', action: '/ported/task/save' }, [
    formField({ id: 'Name', label: 'Task', value: task?.title, required: true }),
    audience(task),
    formField({ id: 'TiedToTaskId', label: 'Tied to Task', value: task?.tiedTo ?? 0, options: ties }),
    dayPlace('DueDate', 'Due Date', task?.due, formField({ id: 'DueDateStr', value: showDay(task?.due), hidden: true })),
    formField({ id: 'Notes', label: 'Notes', value: task?.body, long: true }),
  ])
}
