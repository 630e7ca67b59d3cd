import { CONFIG } from '@/app/config'
import { FormRecord } from '@/forms/form'
import { toast, wait, type Wait } from '@/platform/messages'
import { heartlandService, type CardField, type CardFieldEvent, type TokenAnswer } from '@/platform/heartlandService'
import { pleaseWait } from '@/services/requests/act'
import { holdScreen } from '@/services/requests/unanswered'
import type { strings } from './strings'

/** The element ids by which the processor finds the form and the room for its fields. */
export const idsOf = (name: string, formId = `form.${name}Payment`) => ({
  formId,
  cardNumberId: `${name}CardNumber`,
  cardExpirationId: `${name}CardExpiration`,
  cardCvvId: `${name}CardCvv`,
})

const sources: Record<CardField, (event: CardFieldEvent) => boolean> = {
  cardNumber: heartlandService.isEventSourceCardNumber,
  cardExpiration: heartlandService.isEventSourceCardExpiration,
  cardCvv: heartlandService.isEventSourceCardCvv,
}
export const cardFields = Object.keys(sources) as CardField[]
const all = (mark: boolean) => ({ cardNumber: mark, cardExpiration: mark, cardCvv: mark })

/** One card, from empty fields to the payment: a press on Pay leads to at most one token, and that to one payment. */
export class CardEntry {
  /** Holds the zip code's field; the others are the processor's. */
  form = new FormRecord()
  valid = all(false)
  touched = all(false)
  /** What a press on Pay has led to so far. */
  step: 'editing' | 'asking' | 'paying' = 'editing'
  /** The processor's fields are there. */
  shown = false
  /** They could not be had. */
  missing = false
  private takeAway?: () => void
  private wait?: Wait
  private releaseScreen?: () => void
  private giveUpTimer?: ReturnType<typeof setTimeout>

  constructor(
    private readonly publicKey: () => string | undefined,
    private readonly ids: ReturnType<typeof idsOf>,
    private readonly text: typeof strings.EN,
    private readonly pay: (token: string) => unknown,
  ) {}

  get complete() {
    return cardFields.every(field => this.valid[field]) && this.form.valid
  }

  /** Shows empty fields. No key yet means that there will be one. */
  async show() {
    this.destroy()
    const publicKey = this.publicKey()
    Object.assign(this, { valid: all(false), touched: all(false), shown: false, missing: false })
    const { clear, ready } = heartlandService.init({
      publicKey,
      ...this.ids,
      onEvent: this.onEvent,
      onTokenSuccess: this.onToken,
      onTokenError: this.refuse,
    })
    this.takeAway = clear
    const shown = await ready
    if (this.takeAway !== clear) return
    Object.assign(this, { shown, missing: !shown && publicKey !== undefined })
    if (this.missing) toast()
  }

  /** A card that was pasted or filled in by the phone counts like a typed one. */
  onEvent(event: CardFieldEvent) {
    const field = cardFields.find(field => sources[field](event))
    if (!field) return
    this.valid[field] = heartlandService.isEventClassValid(event)
    if (heartlandService.isEventTypeOnKeyUp(event)) this.touched[field] = true
  }

  /** The form is on its way: its fields ask for a token now. */
  submit() {
    if (this.step !== 'editing') return
    this.step = 'asking'
    this.touched = all(true)
    this.form.invalidate()
    this.wait = wait()
    // A payment that is about to begin would go on behind the question whether to leave.
    this.releaseScreen = holdScreen(pleaseWait)
    // Fresh fields, since a token that comes too late must not pay after all.
    this.giveUpTimer = setTimeout(() => this.show(), CONFIG.timeout)
  }

  async onToken({ token_value }: TokenAnswer) {
    if (this.step !== 'asking') return
    if (!this.complete) return this.refuse()
    this.stopAsking()
    this.step = 'paying'
    try {
      await this.pay(token_value)
    } finally {
      this.step = 'editing'
    }
  }

  refuse() {
    if (this.step !== 'asking') return
    this.stopAsking()
    const { missing, errors } = this.text
    toast(!this.shown ? missing : this.complete ? errors.failed : errors.required, 'warning')
  }

  private stopAsking() {
    clearTimeout(this.giveUpTimer)
    this.step = 'editing'
    this.wait?.end()
    this.releaseScreen?.()
  }

  destroy() {
    this.takeAway?.()
    this.takeAway = undefined
    if (this.step === 'asking') this.stopAsking()
  }
}
