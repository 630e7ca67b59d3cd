/*
 * Plays the card processor's fields in tests, and a payment whose answer comes late. The replaced
 * `init` keeps the options of the form shown last; `fillCard` waits for them, sets the card number
 * and reports each field as valid. Submitting the form then hands over the token for that number.
 */
import { DOMWrapper } from '@vue/test-utils'
import { afterEach, beforeEach, vi } from 'vitest'
import { CONFIG } from '@/app/config'
import { heartlandService } from '@/platform/heartlandService'
import { cards, tokenFor } from '../outside/cardProcessor'
import { holdBack } from './answers'
import { press, sees } from './screen'
import { eventually } from './usePractice'

/** The processor's fields without a browser: `const fillCard = useCardFields()`, then `await fillCard('declined')`. */
export function useCardFields() {
  let shown: Parameters<typeof heartlandService.init>[0] | undefined
  let number = ''
  const { init } = heartlandService

  beforeEach(() => {
    heartlandService.init = vi.fn<typeof init>((options) => {
      const form = document.getElementById(options.formId)
      // Reads the number at submit, so a card chosen after `init` still counts.
      const answer = () => options.onTokenSuccess?.({ token_value: tokenFor(number) })
      form?.addEventListener('submit', answer)
      shown = options
      return {
        ready: Promise.resolve(!!options.publicKey),
        clear() {
          form?.removeEventListener('submit', answer)
          // Another form may have called `init` meanwhile; its options must stay.
          if (shown === options) shown = undefined
        },
      }
    })
  })
  afterEach(() => { heartlandService.init = init })

  return async function fillCard(card: keyof typeof cards = 'approved') {
    const { onEvent } = await eventually(() => shown ?? Promise.reject(new Error('There are no card fields')))
    number = cards[card]
    for (const source of ['cardNumber', 'cardExpiration', 'cardCvv']) onEvent?.({ source, type: 'input', classes: ['valid'] })
    await new DOMWrapper(document.querySelector('[name=cardZipCode]')!).setValue('59011')
  }
}

/** Pays with an answer that hangs until the result is called unknown, and presses OK. What it gives back lets it come. */
export async function payWithLateAnswer(address: string) {
  // Has to come before the press, which sends the payment. The server still gets it; only the
  // answer waits.
  const release = holdBack(address)
  const { long_timeout } = CONFIG
  Object.assign(CONFIG, { long_timeout: 0 })
  await press('Pay Now')
  // Puts the setting back even if the text never shows, or later tests would run with 0.
  await sees('The result of this payment is unknown').finally(() => Object.assign(CONFIG, { long_timeout }))
  await press('OK')
  return release
}
