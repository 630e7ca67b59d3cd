import { markRaw, shallowReactive } from 'vue'
import { mayBeSaved } from './http'

export const idOf = (entry: unknown) => (entry as { id?: unknown }).id

/** What is being deleted from a list. It is out of sight at once, so that nothing moves under the next tap. */
export class Deletions {
  private readonly keys = shallowReactive(new Set<unknown>())

  /** `readAnew` tells whether the list has come. */
  constructor(private readonly readAnew: () => Promise<boolean>) {
    markRaw(this)
  }

  /** What of the list is still to be seen. */
  without<Entry>(entries: Entry[], keyOf: (entry: Entry) => unknown) {
    return this.keys.size ? entries.filter(entry => !this.keys.has(keyOf(entry))) : entries
  }

  /** Gives what the request gives. The list is read anew, and tells what has become of the entries. */
  async run<T>(keys: unknown[], request: () => Promise<T>) {
    for (const key of keys) this.keys.add(key)
    const show = () => keys.forEach(key => this.keys.delete(key))
    try {
      const answer = await request()
      // Without the list, what was deleted stays out of sight.
      void this.readAnew().then(hasCome => hasCome && show())
      return answer
    } catch (failure) {
      if (mayBeSaved(failure)) void this.readAnew().then(show)
      else show()
      throw failure
    }
  }
}
