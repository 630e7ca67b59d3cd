import { state } from '@/app/state'
import { waitFor } from '@/services/requests/act'
import { Reading } from '@/services/requests/Reading'

/** A public page behind a link that carries an id. */
export class LinkedPage {
  readonly reading = new Reading()
  protected readonly id = String(state.params.id ?? '')

  /** Gives nothing when it fails. */
  protected read<T>(request: (id: string) => Promise<T>) {
    const answer = this.reading.run(() => request(this.id))
    void waitFor(() => answer)
    return answer
  }
}
