import { ref } from 'vue'
import { inTime } from '@/services/requests/inTime'

/** What the user may do on a screen of the older administration. The server tells it as one number, a bit a right. */
export class ActionBits {
  private readonly granted = ref(0)

  /** A `trusting` screen offers everything until the server has said otherwise; the others nothing. */
  constructor(private readonly ask: () => Promise<unknown>, readonly trusting = false) {
    if (trusting) this.granted.value = ~0
  }

  /** False after a failure, which changes nothing. An answer that is no number grants nothing. */
  async load() {
    try {
      this.granted.value = Number.parseInt(String(await inTime(this.ask())), 10) || 0
      return true
    } catch {
      return false
    }
  }

  /** What needs no bit is always allowed. */
  allow(bit?: number) {
    return bit === undefined || (this.granted.value & bit) !== 0
  }
}
