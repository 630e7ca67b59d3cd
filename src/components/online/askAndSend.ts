import { confirm } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { act, pleaseWait } from '@/services/requests/act'

interface Change<T> {
  title: string
  text?: string
  yes: string
  send: () => Promise<T>
  done: (answer: T) => string
}

/** Changes a shipped order once the user agrees. Tells whether it is done and the screen still there. */
export async function askAndSend<T>({ title, text, yes, send, done }: Change<T>) {
  const sent = await act(send, { agrees: () => confirm({ title, text, no: 'Cancel', yes }), text: pleaseWait })
  if (sent) toast(done(sent.answer), 'success')
  return !!sent && !sent.isLeft
}
