/*
 * Carries a server's form from the pressed button to its end. `save` clears old messages, runs the
 * checks and hands the request to `send`, which reads the answer and closes the form, shows the
 * reasons or asks back. A yes to the question goes through `send` again, so its answer may be
 * refused or ask in turn.
 */
import { confirm, notify } from '@/platform/dialogs'
import { timeToRead } from '@/platform/messages'
import type { ServerPage } from './page/ServerPage'
import { act, durationOf } from '@/services/requests/act'
import {
  doneOnlyByResult, readFormResult, tellFormResult, type FormMessage, type FormResult,
} from '@/services/requests/formResult'
import type { ServerForm } from './openServerForm'

/** What a form's buttons call: `save` keeps the form open, with the reasons in it, until it is done. */
export function formOperations(page: ServerPage, form: Omit<ServerForm, 'url'>, close: (result?: FormResult) => void) {
  const { check, send: post = () => page.post(), asks, refused } = form

  // Needs at least one message, as two of the ways read `messages[0]`; `save` empties the box
  // through `page.tell` directly.
  function tell(messages: FormMessage[]) {
    if (!page.root.isConnected) notify(messages[0]!.Message!, 'error', timeToRead)
    else if (refused) refused(messages[0]!.Message!)
    else page.tell(messages)
  }

  async function send(request: () => Promise<unknown>) {
    const sent = await act(request, { failed: Message => tell([{ Message }]), duration: durationOf(...page.entries.values()) })
    if (!sent) return
    // Passes 1 only for a form with `asks`; the last branch relies on that when it reads `asks!`.
    const result = readFormResult(sent.answer, asks && 1)
    // The form may have been left before its answer.
    if (result.outcome === 'done' && !page.root.isConnected) tellFormResult(result)
    else if (result.outcome === 'done') close(result)
    else if (result.outcome === 'refused') tell(result.messages)
    else if (await confirm({ title: asks!.title, text: result.text })) await send(() => asks!.yes(page))
  }

  async function save(...values: unknown[]) {
    page.tell([])
    // Limits come first, and `check` is skipped when they fail. Only an exact false from `check`
    // stops the save; undefined lets it go.
    if (!page.keepsLimits() || await check?.(page, ...values) === false) return
    await send(() => post(page, ...values).then(doneOnlyByResult))
  }

  // Some pages call it "submit".
  return { save, submit: save, cancel: () => close() }
}
