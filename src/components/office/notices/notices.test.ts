/*
 * Writes messages and tasks through their screens and then checks what each role gets from the
 * practice server. The message tests cover switching off and the limits after sending; the task
 * tests cover the tie to another task, which takes the place of a due date.
 */
import { expect, test, vi } from 'vitest'
import { messagesFor, tasksFor } from '@practice/office/noticeRecords'
import { pressInRow } from '@practice/testing/lists'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { usePractice } from '@practice/testing/usePractice'

// The editor needs a real browser; without it the text area serves.
vi.mock('@/widgets/richText/richTextBox')

const server = usePractice()
const roleOf = (username: string) => server.practice.council.usersByName.get(username)!.role!

test('a message reaches its roles until it is switched off', async () => {
  const { council } = server.practice
  // With no other messages, the girl's empty list and the first checkbox in the table can only
  // concern the new one.
  council.officeMessages.clear()
  await server.signInAs('council')
  await openScreen('/messages')
  await press('Add New Message')
  await sees('Add Message')
  await fill('Subject', 'Ice')
  await fill('Message', 'Walk with care')
  await press('Troop')
  await press('Save')
  await sees('Normal Ice Troop')
  expect(messagesFor(council, roleOf('troop'))).toMatchObject([{ subject: 'Ice', message: 'Walk with care' }])
  expect(messagesFor(council, roleOf('girl'))).toEqual([])

  // The checkbox in the row switches the message off, after a question.
  document.querySelector<HTMLElement>('tbody [type=checkbox]')!.click()
  await sees('Are you sure you want to deactivate the message: Ice?')
  await press('Yes')
  await sees('The message is inactive now.')
  expect(messagesFor(council, roleOf('troop'))).toEqual([])
})

test('of a message that was sent only the readers change', async () => {
  const { officeMessages } = server.practice.council
  const sent = officeMessages.get(202)!
  await server.signInAs('council')
  await openScreen('/messages')
  await pressInRow('Snow on the pass', 'Edit')
  await sees('Cupboards open an hour later')
  await press('Cupboard')
  await press('Save')
  await sees('Snow on the pass Council, District, Service Unit, Troop, Cupboard')
  // The expected value is built from the record as it was before saving, with Cupboard added to
  // its roles. This works only while saving stores a new record; one changed in place would hold
  // Cupboard already.
  expect(officeMessages.get(202)).toEqual({ ...sent, roles: [...sent.roles, 'Cupboard'] })
})

test('a task needs a due date unless it is tied to another', async () => {
  await server.signInAs('council')
  await openScreen('/tasks')
  await press('Add New Task')
  await sees('Add Task')
  await fill('Task', 'Sign the form')
  await press('Troop')
  // The star shows that the date is required. It goes when the task is tied, and saving then works
  // without a date.
  await sees('Due Date *')
  await press('Save')
  await sees('Please enter a due date.')
  await fill('Tied to Task', 'Make the first deposit')
  await seesNoMore('Due Date *')
  await press('Save')
  await sees('The task has been saved.')
  const [deposit, tied] = tasksFor(server.practice.council, roleOf('troop')).slice(-2)
  // The tied task is given the due date of the task it depends on.
  expect(tied).toMatchObject({ title: 'Sign the form', due_date: deposit!.due_date })
})

test('a tie that is undone gives a task its due date back', async () => {
  await server.signInAs('council')
  await openScreen('/tasks')
  await pressInRow('Make the first deposit', 'Edit')
  await sees('Edit Task')
  const due = () => document.querySelector<HTMLInputElement>('#DueDateStr')!.value
  const before = due()
  // The first option is skipped, as it ties the task to nothing.
  const [, other] = document.querySelector<HTMLSelectElement>('#TiedToTaskId')!.options
  await fill('Tied to Task', other!.text)
  // The date must have been there before, or getting it back would prove nothing.
  expect([Boolean(before), due()]).toEqual([true, ''])
  await fill('Tied to Task', 'None')
  expect(due()).toBe(before)
})
