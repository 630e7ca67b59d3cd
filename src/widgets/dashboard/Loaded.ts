import { markRaw, ref, shallowReactive, type Ref } from 'vue'
import { FailedAnswer } from '@/services/requests/http'

/**
 * What one section of a dashboard shows: it loads by itself and fails by itself, and only its newest answer counts.
 * A failure or an empty answer leaves what it had. `VelLoaded` says how it stands.
 */
export class Loaded<T> {
  private readonly answer = ref() as Ref<T | undefined>
  private readonly status = shallowReactive({ newest: 0, loading: false, failed: false })

  constructor(private readonly request: () => Promise<T | null | undefined>, private readonly onLoad?: (answer: T) => void) {
    markRaw(this)
  }

  get value() { return this.answer.value }
  get loading() { return this.status.loading }
  get failed() { return this.status.failed }

  /** Never fails. Gives the answer, or nothing when there is none or a newer one has been asked for. */
  async load(): Promise<T | undefined> {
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
