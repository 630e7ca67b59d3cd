import { reactive, type Ref } from 'vue'
import { messages, timeToRead, toast, toastIfNotAlready } from '@/platform/messages'

/**
 * Sends what a few fields hold and makes room for the next entry at once. What wasn't taken comes back, or is named where
 * something else stands by now.
 */
export async function sendEntry<Entry extends object>(fields: Entry, empty: Entry, send: (entry: Entry) => Promise<boolean>) {
  const entry = { ...fields }
  Object.assign(fields, empty)
  const names = Object.keys(empty) as (keyof Entry)[]
  if (names.every(name => String(entry[name]).trim() === empty[name])) return refuseEmpty()
  if (await send(entry)) return
  const isFree = names.every(name => fields[name] === empty[name])
  if (isFree) Object.assign(fields, entry)
  else toast(`Not sent: "${Object.values(entry).join(' ')}"`, 'error', timeToRead)
}

/** Who presses a second time means what has just gone out, and sees what becomes of that. */
function refuseEmpty() {
  if (messages.waitingFor === undefined) toastIfNotAlready('You cannot send an empty message.')
}

/** The same for a single line. */
export const sendLine = (line: Ref<string>, send: (text: string) => Promise<boolean>) =>
  sendEntry(reactive({ text: line }), { text: '' }, ({ text }) => send(text))
