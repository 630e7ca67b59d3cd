import type { Ref } from 'vue'
import { timeToRead, toast } from '@/platform/messages'

/**
 * Sends what a line holds and makes room for the next entry at once. What wasn't taken comes back, or is named where
 * something else stands by now.
 */
export async function sendLine(line: Ref<string>, send: (text: string) => Promise<boolean>) {
  const text = line.value
  line.value = ''
  if (await send(text)) return
  if (line.value) toast(`Not sent: "${text}"`, 'error', timeToRead)
  else line.value = text
}
