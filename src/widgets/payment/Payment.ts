import { CONFIG } from '@/app/config'
import { alert } from '@/platform/dialogs'
import { messages } from '@/platform/messages'
import { showFromTop } from '@/platform/page'
import { holdScreen } from '@/services/requests/act'
import { showCents } from '@/services/tools/money'
import { outcomeOf, outcomeOfFailure, type Outcome, type PaymentReceipt, type PaymentResult } from './paymentResult'
import type { strings } from './strings'

/** One payment request and what became of it. There is no way back to the card: the next payment is a new one. */
export class Payment {
  step: 'card' | 'paying' | Outcome['step'] = 'card'
  receipt: PaymentReceipt = {}
  /** The server's reason for a refusal, if it gave one. */
  reason?: string
  private cents = 0
  private isLeft = false
  private releaseScreen?: () => void

  constructor(private readonly text: () => typeof strings.EN, private readonly onPaidLate: () => unknown) {}

  async pay(cents: number, request: () => Promise<PaymentResult | null>) {
    if (this.step !== 'card') return
    this.cents = cents
    this.step = 'paying'
    this.releaseScreen = holdScreen()
    showFromTop()
    // An answer that comes even later still counts.
    const giveUpTimer = setTimeout(() => this.tell({ step: 'unknown' }), CONFIG.long_timeout)
    const outcome = await request().then(outcomeOf, outcomeOfFailure)
    clearTimeout(giveUpTimer)
    await this.tell(outcome)
  }

  private async tell(outcome: Outcome) {
    this.releaseScreen?.()
    // The outcome says it all: the general "try again" must not come on top.
    messages.said++
    if (outcome.step === this.step) return
    Object.assign(this, outcome)
    if (this.isLeft) await this.tellElsewhere(outcome)
    else showFromTop()
  }

  /** Who has paid is on another screen by now, or back at the order. */
  private async tellElsewhere({ step, reason }: Outcome) {
    const { late, total, unknownTitle, unknown } = this.text()
    const [title, text] = {
      paid: [late.paid, late.payNoMore],
      failed: [late.failed, reason],
      unknown: [unknownTitle, unknown],
    }[step]
    if (step === 'paid') await this.onPaidLate()
    await alert(title!, [this.cents && `${total} ${showCents(this.cents)}`, text].filter(Boolean).join('\n'))
  }

  destroy() {
    this.isLeft = true
    this.releaseScreen?.()
  }
}
