import { act } from '@/services/requests/act'

interface Texts {
  done?: string
  /** Said unless the server has told why. Without it, the general text. */
  failed?: string
  duration?: number
}

/** Sends a screen's changes one at a time. It stays busy until the answer is there, also when the overlay has given up. */
export class Sender {
  busy = false

  async send<T>(work: () => Promise<T>, { done, failed, duration }: Texts = {}) {
    if (this.busy) return
    this.busy = true
    try {
      return await act(work, { done, duration, failed })
    } finally {
      this.busy = false
    }
  }
}
