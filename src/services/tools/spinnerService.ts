import { messages } from '@/platform/messages'

let waiting = 0

/** The waiting overlay with a text of its own. It stays until every `show` has had its `hide`. */
export const spinnerService = {
  show(text = '') {
    // An overlay that has given up, or was dismissed, waits for its calls no more: they may never end.
    waiting = messages.waitingFor === undefined ? 1 : waiting + 1
    messages.waitingFor = text
  },
  hide() {
    waiting = Math.max(0, waiting - 1)
    if (!waiting) messages.waitingFor = undefined
  },
}

/** Shows the overlay with these words for as long as the work takes. */
export function withWait<T>(work: () => Promise<T>, text = 'Please wait...') {
  spinnerService.show(text)
  return work().finally(spinnerService.hide)
}
