import { CONFIG } from '@/app/config'
import { state } from '@/app/state'
import { confirm, type Question } from '@/platform/dialogs'
import { messages, toastAbort } from '@/platform/messages'
import { showFromTop } from '@/platform/page'
import { holdScreen } from '@/services/requests/unanswered'
import { showCents } from '@/services/tools/money'
import { outcomeOf, outcomeOfFailure, type Outcome, type PaymentResult } from './paymentResult'
import type { strings } from './strings'

/** One payment request and what became of it. There is no way back to the card: the next payment is a new one. */
export class Payment {
  outcome?: Outcome
  private isSent = false
  private cents = 0
  private isLeft = false
  private releaseScreen?: () => void

  constructor(private readonly text: () => typeof strings.EN, private readonly onLate: (outcome: Outcome) => unknown) {}

  get step() {
    return this.outcome?.step ?? (this.isSent ? 'paying' : 'card')
  }

  async pay(cents: number, request: () => Promise<PaymentResult | null>) {
    if (this.isSent) return
    this.isSent = true
    this.cents = cents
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
    // The outcome says it all: neither the general "try again" nor an older success must stand on top.
    messages.said++
    if (messages.type === 'success') toastAbort()
    if (outcome.step === this.step) return
    this.outcome = outcome
    if (this.isLeft) await this.tellElsewhere(outcome)
    else showFromTop()
  }

  /** Who has paid is on another screen by now, or at the next order. */
  private async tellElsewhere(outcome: Outcome) {
    const { late, total, unknownTitle, unknown, understood } = this.text()
    const { title, detail } = {
      paid: { title: late.paid, detail: late.payNoMore },
      failed: { title: late.failed, detail: outcome.reason },
      unknown: { title: unknownTitle, detail: unknown },
    }[outcome.step]
    const text = [this.cents && `${total} ${showCents(this.cents)}`, detail].filter(Boolean).join('\n')
    await this.onLate(outcome)
    await showUntilRead({ title, text, yes: understood })
  }

  destroy() {
    this.isLeft = true
    this.releaseScreen?.()
    if (this.outcome?.isSessionLost) void this.tellElsewhere(this.outcome)
  }
}

/** It comes out of the blue: neither a tap that was meant for the page nor a move that is under way takes it away. */
async function showUntilRead(notice: Question) {
  const { entry } = state
  const isRead = await confirm({ ...notice, no: undefined, mustAnswer: true })
  if (!isRead && state.entry !== entry) await showUntilRead(notice)
}
