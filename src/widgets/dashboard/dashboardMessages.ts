import { act } from '@/services/requests/act'
import type { MessageRecord } from './dashboardEntries'
import { dashboardService } from './dashboardService'
import type { Loaded } from '@/services/requests/Loaded'

export type MessageList = Loaded<MessageRecord[]>

/** Deletes without a question, and fetches the list that showed it again. */
export function deleteMessage(list: MessageList, id: number, done = 'Message has been deleted.') {
  return act(() => list.deleteEntry(id, () => dashboardService.deleteMessageById(id)), { done })
}

/** Tells whether it has been sent. */
export async function handleCheerSend(id: number, cheer: string) {
  const send = () => dashboardService.postGirlCheer({ recipient_id: id, subject: '', message: cheer })
  return !!await act(send, { done: 'Cheer has been sent.', holdsNothing: true })
}
