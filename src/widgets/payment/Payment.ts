import { CONFIG } from '@/app/config'
import { messages } from '@/platform/messages'
import { showFromTop } from '@/platform/page'
import { FailedAnswer, isUnanswered } from '@/services/requests/http'
import type { PaymentReceipt, PaymentResult } from './paymentResult'

export type PaymentStep = 'card' | 'paying' | 'paid' | 'failed' | 'unknown'

/** One payment request and what became of it. There is no way back to the card: the next payment is a new one. */
export class Payment {
  step: PaymentStep = 'card'
  receipt: PaymentReceipt = {}
  /** The server's reason for a refusal, if it gave one. */
  reason?: string
  private giveUpTimer?: ReturnType<typeof setTimeout>
  private isLeft = false

  async pay(request: () => Promise<PaymentResult | null>) {
    if (this.step !== 'card') return
    this.show('paying')
    // An answer that comes even later still counts.
    this.giveUpTimer = setTimeout(() => this.show('unknown'), CONFIG.long_timeout)
    try {
      this.read(await request() ?? {})
    } catch (failure) {
      if (!(failure instanceof FailedAnswer)) console.error(failure)
      this.show(isUnanswered(failure) ? 'unknown' : 'failed')
    } finally {
      clearTimeout(this.giveUpTimer)
    }
  }

  private read({ status, errors, receipt }: PaymentResult) {
    if (status === 'ERROR' || !(status || receipt)) {
      this.reason = errors?.[0]?.message
      return this.show('failed')
    }
    this.receipt = receipt ?? {}
    this.show('paid')
  }

  private show(step: PaymentStep) {
    if (this.isLeft) return
    this.step = step
    // The view says it: the general "try again" must not come on top.
    messages.said++
    showFromTop()
  }

  destroy() {
    this.isLeft = true
    clearTimeout(this.giveUpTimer)
  }
}
