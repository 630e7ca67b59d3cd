/*
 * Plays canned answers against the saving of a server's form: a question with status 1, refusals,
 * a bare text, a double press and a check that says no. The helper builds a real `ServerPage` and
 * replaces its posting; the tests then look at the message box and at whether `close` was called.
 * Questions appear in the shared `dialogs` list, and a pending save goes on only when they are
 * answered.
 */
import { expect, it, vi } from 'vitest'
import { eventually } from '@practice/testing/usePractice'
import { dialogs } from '@/platform/dialogs'
import { messages } from '@/platform/messages'
import { ServerPage } from './page/ServerPage'
import { formOperations } from './formOperations'

/**
 * The root joins the document because `formOperations` sends the messages of an unconnected page
 * to `notify` instead of the box. `post` and `yes` draw from one queue, so answers are listed in
 * the order the requests go out.
 */
function form(...answers: unknown[]) {
  const root = document.body.appendChild(document.createElement('div'))
  root.innerHTML = '<form action="/ported/user/save"><div id="msgbox"></div></form>'
  const page = new ServerPage(root)
  page.post = vi.fn(async () => answers.shift())
  const yes = vi.fn(async () => answers.shift())
  const close = vi.fn()
  return { page, yes, close, ...formOperations(page, { alias: 'user', asks: { title: 'Update User', yes } }, close) }
}

const answer = async (yes: boolean) => {
  await eventually(() => expect(dialogs).toHaveLength(1))
  expect(dialogs[0]!.props).toMatchObject({ title: 'Update User', text: 'Add this role?' })
  dialogs[0]!.close(yes)
}

it('asks what the server asks, and sends more only after a yes', async () => {
  const question = { StatusCode: 1, Message: 'Add this role?' }
  const refused = form(question)
  const first = refused.save()
  await answer(false)
  await first
  expect([refused.yes, refused.close].map(call => call.mock.calls.length)).toEqual([0, 0])

  const agreed = form(
    question,
    { StatusCode: -1, Messages: [{ Message: 'The role exists.' }, { Message: 'Choose another.' }] },
    { StatusCode: 0, Message: 'Saved.' },
  )
  const second = agreed.save()
  await answer(true)
  await second
  expect(agreed.close).not.toHaveBeenCalled()
  expect([...agreed.page.find('msgbox')!.children].map(line => line.textContent)).toEqual(['The role exists.', 'Choose another.'])

  // The refusal left the form open, so this save posts anew and takes the third answer, with no
  // question in between.
  await agreed.save()
  expect(agreed.page.find('msgbox')!.children).toHaveLength(0)
  expect(agreed.close).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ text: 'Saved.' }))
})

it('stays open when a bare text is answered, and shows it', async () => {
  const { page, save, close } = form('Session expired.')
  await save()
  expect([close.mock.calls, page.find('msgbox')!.textContent]).toEqual([[], 'Session expired.'])
})

it('shows a refusal alone, also to who presses Save twice', async () => {
  const { page, save } = form({ StatusCode: -1, Message: 'The name is taken.' })
  // One answer is queued for two presses, so a second request would get undefined.
  await Promise.all([save(), save()])
  // Gives late messages a timer turn to appear before `messages.visible` is read.
  await new Promise(resolve => setTimeout(resolve))
  expect([page.find('msgbox')!.textContent, messages.visible]).toEqual(['The name is taken.', false])
})

it('keeps the form back while its own check says no', async () => {
  const { page } = form()
  await formOperations(page, { alias: 'user', check: () => false }, () => {}).save()
  expect(page.post).not.toHaveBeenCalled()
})
