import { markRaw, shallowReactive } from 'vue'
import { FailedAnswer } from './http'

/** How far a screen is with something that it reads. Only the newest answer counts, and nothing is thrown. */
export class Reading {
  private readonly now = shallowReactive({ loading: false, failed: false, isRead: false })
  private newest = 0

  constructor() {
    markRaw(this)
  }

  get loading() { return this.now.loading }
  get failed() { return this.now.failed }
  /** What was read still counts while it is read again. */
  get isRead() { return this.now.isRead }

  /** Hands the answer to `take` and tells whether it did. An empty answer is a failure. */
  async read<T>(request: Promise<T | null | undefined>, take: (answer: T) => void) {
    const ticket = ++this.newest
    Object.assign(this.now, { loading: true, failed: false })
    const answer = await request.catch((failure: unknown) => {
      if (!(failure instanceof FailedAnswer)) console.error(failure)
    })
    if (ticket !== this.newest) return false
    Object.assign(this.now, { loading: false, failed: answer == null })
    if (answer != null) take(answer)
    this.now.isRead = answer != null
    return this.isRead
  }

  /** There is nothing to read, as for a new record. */
  skip() {
    this.forget()
    this.now.isRead = true
  }

  /** What was read, or is on its way, counts no more. */
  forget() {
    this.newest++
    Object.assign(this.now, { loading: false, failed: false, isRead: false })
  }
}
