import { markRaw, shallowReactive } from 'vue'
import { unseenChanges } from './act'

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

  /** Gives what `work` gives. Nothing or false means that it wasn't done: then the entries are back. */
  async run<T>(keys: unknown[], work: () => Promise<T>) {
    for (const key of keys) this.keys.add(key)
    const { value: unseen } = unseenChanges
    const done = await work()
    const isRefused = !done && unseen === unseenChanges.value
    // Without an answer, only the list knows. Without the list, what was deleted stays out of sight.
    if (isRefused || await this.readAnew() || !done) for (const key of keys) this.keys.delete(key)
    return done
  }
}
