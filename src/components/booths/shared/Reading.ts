import { FailedAnswer } from '@/services/requests/http'

/** How far a screen is with something that it reads. Only the newest answer counts. */
export class Reading {
  stage: 'waiting' | 'read' | 'failed' = 'waiting'
  private newest = 0

  get isRead() {
    return this.stage === 'read'
  }

  /** Hands the answer to `take` and tells whether it did. An empty answer is a failure. What was read stays meanwhile. */
  async read<T>(request: Promise<T | null | undefined>, take: (answer: T) => void) {
    const ticket = ++this.newest
    if (this.stage === 'failed') this.stage = 'waiting'
    const answer = await request.catch((failure: unknown) => {
      if (!(failure instanceof FailedAnswer)) console.error(failure)
    })
    if (ticket !== this.newest) return false
    if (answer != null) take(answer)
    this.stage = answer == null ? 'failed' : 'read'
    return this.isRead
  }

  /** What was read, or is on its way, counts no more. */
  forget() {
    this.newest++
    this.stage = 'waiting'
  }
}
