import { markRaw, ref, shallowReactive, type Ref } from 'vue'
import { FailedAnswer } from '@/services/requests/http'

/** What a section's markup needs of it. */
export type Section<T> = Pick<Loaded<T>, 'value' | 'loading' | 'failed' | 'load'>

/**
 * What one section of a dashboard shows: it loads by itself and fails by itself, and only its newest answer counts.
 * A failure or an empty answer leaves what it had. `VelLoaded` says how it stands.
 */
export class Loaded<T> {
  private readonly answer = ref() as Ref<T | undefined>
  private readonly status = shallowReactive({ newest: 0, loading: false, failed: false })
  private running?: Promise<T | undefined>

  constructor(private readonly request: () => Promise<T | null | undefined>, private readonly onLoad?: (answer: T) => void) {
    markRaw(this)
  }

  get value() { return this.answer.value }
  get loading() { return this.status.loading }
  get failed() { return this.status.failed }

  /** Never fails. Gives the answer, or nothing when there is none or a newer one has been asked for. */
  load() {
    return this.running = this.fetch()
  }

  /** For what can't go on without it: waits for the answer, asks for it if nobody has, and fails without one. */
  async needed(): Promise<T> {
    const answer = this.value ?? await (this.loading ? this.running : this.load())
    if (answer === undefined) throw new FailedAnswer({ method: 'GET', url: '' })
    return answer
  }

  private async fetch(): Promise<T | undefined> {
    const ticket = ++this.status.newest
    this.status.loading = true
    let failed = false
    const answer = await this.request().catch((failure: unknown) => {
      failed = true
      if (!(failure instanceof FailedAnswer)) console.error(failure)
    })
    if (ticket !== this.status.newest) return
    Object.assign(this.status, { loading: false, failed })
    if (answer == null) return
    this.answer.value = answer
    this.onLoad?.(answer)
    return answer
  }
}
