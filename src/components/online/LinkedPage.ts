import { state } from '@/app/state'
import { loading } from '@/platform/messages'
import { firstMessage } from '@/services/requests/firstMessage'

/** A public page behind a link that carries an id. */
export class LinkedPage {
  /** Why what the link stands for is not there. */
  failure = ''
  protected readonly id = String(state.params.id ?? '')

  /** Asks under the waiting overlay. Gives nothing when it fails. */
  protected async read<T>(request: (id: string) => Promise<T>) {
    loading(true)
    try {
      return await request(this.id)
    } catch (failure) {
      this.failure = firstMessage(failure)
    } finally {
      loading(false)
    }
  }
}
