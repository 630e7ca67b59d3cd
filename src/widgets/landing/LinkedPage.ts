import { state } from '@/app/state'
import { waitFor } from '@/services/requests/act'
import { Reading } from '@/services/requests/Reading'

/** A public page behind a link that carries an id. */
export class LinkedPage {
  readonly reading = new Reading()
  protected readonly id = String(state.params.id ?? '')

  /** Gives nothing when it fails. */
  protected async read<T>(request: (id: string) => Promise<T>) {
    return (await waitFor(() => this.reading.run(() => request(this.id))))?.answer
  }
}
