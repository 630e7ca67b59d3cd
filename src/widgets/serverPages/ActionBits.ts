import { ref } from 'vue'
import { Reading } from '@/services/requests/Reading'

/** What the user may do on a screen of the older administration. The server tells it as one number, a bit a right. */
export class ActionBits extends Reading {
  private readonly granted = ref(0)

  /** A `trusting` screen offers everything until the server has said otherwise; the others nothing. */
  constructor(private readonly ask: () => Promise<unknown>, readonly trusting = false) {
    super()
    if (trusting) this.granted.value = ~0
  }

  /** A failure changes nothing. An answer that is no number grants nothing. */
  load() {
    return this.read(this.ask().then(bits => ({ bits })), ({ bits }) => {
      this.granted.value = Number.parseInt(String(bits), 10) || 0
    })
  }

  /** What needs no bit is always allowed. */
  allow(bit?: number) {
    return bit === undefined || (this.granted.value & bit) !== 0
  }
}
