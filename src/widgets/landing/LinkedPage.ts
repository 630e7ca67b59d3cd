import { state } from '@/app/state'
import { loading } from '@/platform/messages'
import { Reading } from '@/services/requests/Reading'

/** A public page behind a link that carries an id. */
export class LinkedPage {
  readonly reading = new Reading()
  protected readonly id = String(state.params.id ?? '')

  /** Asks under the waiting overlay. Gives nothing when it fails. */
  protected async read<T>(request: (id: string) => Promise<T>) {
    loading(true)
    const answer = await this.reading.run(() => request(this.id))
    loading(false)
    return answer
  }
}
