import { messages } from '@/platform/messages'

let waiting = 0

/** The waiting overlay with a text of its own. It stays until every `show` has had its `hide`. */
export const spinnerService = {
  show(text = '') {
    waiting++
    messages.waitingFor = text
  },
  hide() {
    waiting = Math.max(0, waiting - 1)
    if (!waiting) messages.waitingFor = undefined
  },
}
