import { markRaw, shallowReactive, watch } from 'vue'
import { CONFIG } from '@/app/config'
import { state } from '@/app/state'
import { generalError } from '@/platform/firstStrings'
import { timedOut } from '@/platform/messages'
import { unseenChanges } from './act'
import { firstMessage } from './firstMessage'
import { FailedAnswer } from './http'
import { askBehindEntries } from './moments'

/** Those that follow, by the screen on which they were asked for. */
const following = new Map<Reading, number>()

/** Forgets those of the screens that were left, with all that they hold. */
function followingHere() {
  for (const [reading, entry] of following) if (entry !== state.entry) following.delete(reading)
  return following
}

watch(unseenChanges, () => {
  for (const reading of followingHere().keys()) void reading.catchUp()
})

/** How far a screen is with something that it reads. Only the newest answer counts, and nothing is thrown. */
export class Reading {
  private readonly now = shallowReactive({ loading: false, failure: '', isRead: false })
  private newest = 0
  private again?: () => Promise<(() => void) | undefined>

  constructor() {
    markRaw(this)
  }

  get loading() { return this.now.loading }
  /** Why it isn't there: the server's own words, else the general text. Empty unless it has failed. */
  get failure() { return this.now.failure }
  get failed() { return !!this.failure }
  /** What was read still counts while it is read again. */
  get isRead() { return this.now.isRead }

  /** Hands the answer to `take`, or the failure to `miss`, and tells whether it was taken. An empty answer is a failure. */
  async read<T>(request: Promise<T | null | undefined>, take: (answer: T) => void, miss?: (failure: unknown) => void) {
    const ticket = ++this.newest
    Object.assign(this.now, { loading: true, failure: '' })
    // Nobody waits for ever: she may try again, and a late answer still counts.
    const patience = setTimeout(() => {
      if (ticket === this.newest) Object.assign(this.now, { loading: false, failure: timedOut })
    }, CONFIG.long_timeout)
    let failure: unknown
    const answer = await request.catch((thrown: unknown) => {
      failure = thrown
      if (!(thrown instanceof FailedAnswer)) console.error(thrown)
    })
    clearTimeout(patience)
    if (ticket !== this.newest) return false
    if (answer == null) {
      this.fail(firstMessage(failure))
      miss?.(failure)
      return false
    }
    Object.assign(this.now, { loading: false, failure: '' })
    take(answer)
    this.now.isRead = true
    return true
  }

  /** The same for what only shows: it is read anew after each change whose answer came late or never. */
  follow<T>(request: () => Promise<T | null | undefined>, take: (answer: T) => void, miss?: (failure: unknown) => void) {
    this.again = async () => {
      const answer = await request()
      return answer == null ? undefined : () => take(answer)
    }
    followingHere().set(this, state.entry)
    return this.read(request(), take, miss)
  }

  /** What was there stays where nothing new comes. */
  async catchUp() {
    const ticket = this.newest
    const take = await askBehindEntries(() => this.again?.().catch(() => undefined))
    if (!take || ticket !== this.newest) return
    this.newest++
    Object.assign(this.now, { loading: false, failure: '', isRead: true })
    take()
  }

  /** For work of several steps, which fails only by throwing. Gives its result, unless it fails or newer work has begun. */
  async run<T>(work: () => Promise<T>) {
    let result: T | undefined
    const request = async () => ({ value: await work() })
    await this.read(request(), ({ value }) => { result = value })
    return result
  }

  /** It isn't there, or what came is of no use. */
  fail(message = generalError) {
    this.newest++
    Object.assign(this.now, { loading: false, failure: message, isRead: false })
  }

  /** There is nothing to read, as for a new record. */
  skip() {
    this.forget()
    this.now.isRead = true
  }

  /** What was read, or is on its way, counts no more. */
  forget() {
    this.newest++
    this.again = undefined
    Object.assign(this.now, { loading: false, failure: '', isRead: false })
  }
}
