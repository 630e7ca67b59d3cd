import { ref, type Ref } from 'vue'
import { Deletions, idOf } from './Deletions'
import { FailedAnswer } from './http'
import { inTime } from './inTime'
import { Reading } from './Reading'

/** What a section's markup needs of it. */
export type Section<T> = Pick<Loaded<T>, 'value' | 'loading' | 'failed' | 'load'>

/** What a screen can do without, as a section in `VelLoaded`. A failure or an empty answer leaves what it had. */
export class Loaded<T> extends Reading {
  private readonly answer = ref() as Ref<T | undefined>
  private running?: Promise<T | undefined>
  private readonly deletions = new Deletions(async () => await this.load() !== undefined)

  constructor(
    private readonly request: () => Promise<T | null | undefined>,
    private readonly onLoad?: (answer: T) => void,
  ) {
    super()
  }

  get value() {
    const { value } = this.answer
    return Array.isArray(value) ? this.deletions.without(value, idOf) as T : value
  }

  /** Of a list: the entry goes at once, and the list is read anew when `work` is done. It gives nothing if it wasn't deleted. */
  deleteEntry<T>(id: unknown, work: () => Promise<T>) {
    return this.deletions.run([id], work)
  }

  /** Gives the answer, or nothing when there is none or a newer one has been asked for. */
  load() {
    return this.running = this.fetch()
  }

  /** For what can't go on without it: waits for the answer, asks for it if nobody has, and fails without one. */
  async needed(): Promise<T> {
    const answer = this.value ?? await inTime(this.loading ? this.running! : this.load())
    if (answer === undefined) throw new FailedAnswer({ method: 'GET', url: '' })
    return answer
  }

  private async fetch(): Promise<T | undefined> {
    let taken: T | undefined
    await this.follow(() => this.request().then(answer => ({ answer })), ({ answer }) => {
      if (answer == null) return
      this.answer.value = taken = answer
      this.onLoad?.(answer)
    })
    return taken
  }
}
