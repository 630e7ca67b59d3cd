/*
 * Holds what a sale by card has gathered so far and which of its steps is on screen. The cookie
 * counts give both the price in cents and the bare id and quantity pairs for subclasses, so the
 * two can't drift apart.
 */
import { FormRecord } from '@/forms/form'
import { toast } from '@/platform/messages'
import { showFromTop } from '@/platform/page'
import { toCents } from '@/services/tools/money'
import { CookieCounts } from '@/widgets/cookieCard/CookieCounts'

export const saleSteps = ['place', 'cookies', 'card'] as const
export type SaleStep = typeof saleSteps[number]

/** The road of every sale by card: where it takes place, which cookies, the card. */
export class CardSale {
  readonly form = new FormRecord()
  step: SaleStep = 'place'
  cookieCounts = new CookieCounts()
  cardZipCode = ''

  get cents() { return toCents(this.cookieCounts.total.price) }
  protected get cookies() { return this.cookieCounts.rows.map(({ id, quantity }) => ({ id, quantity })) }

  show(step: SaleStep) {
    this.step = step
    showFromTop()
  }

  /**
   * A total of 0 cents keeps the sale at its present step with a warning.
   */
  onCookiesNext() {
    if (this.cents) this.show('card')
    else toast('Please add cookies to proceed.', 'warning')
  }
}
