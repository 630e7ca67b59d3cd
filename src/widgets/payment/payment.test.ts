import { expect, test, vi } from 'vitest'
import { useCardFields } from '@practice/testing/cardFields'
import { press, sees, show } from '@practice/testing/screen'
import { CONFIG } from '@/app/config'
import { messages } from '@/platform/messages'
import { FailedAnswer } from '@/services/requests/http'
import { Payment } from './Payment'
import type { PaymentResult } from './paymentResult'
import VelPaymentStep from './VelPaymentStep.vue'

const fillCard = useCardFields()
const failure = (status: number) => new FailedAnswer({ method: 'POST', url: '/pay' }, status)
const showStep = (props: object) =>
  show(VelPaymentStep, { props: { publicKey: 'key', onBack() {}, send: vi.fn(), ...props }, slots: { summary: 'Thanks!' } })

test.each<[string, PaymentResult | FailedAnswer | null, string]>([
  ['a success', { status: 'SUCCESS', receipt: {} }, 'Thanks!'],
  ['a receipt without a status', { receipt: {} }, 'Thanks!'],
  ['a status without a receipt', { status: 'SUCCESS' }, 'Thanks!'],
  ['an empty answer', null, 'An unexpected error has occured.'],
  ['a refusal', { status: 'ERROR', errors: [{ message: 'Declined.' }, { message: 'Sorry.' }] }, 'Declined. TRY AGAIN'],
  ['a refusal without a reason', { status: 'ERROR', errors: [] }, 'An unexpected error has occured.'],
  ['a rejected request', failure(400), 'An unexpected error has occured.'],
  ['a lost connection', failure(0), 'check for the confirmation e-mail'],
  ['a gateway without an answer', failure(504), 'check for the confirmation e-mail'],
])('sends once, and shows what %s means', async (_name, answer, text) => {
  const send = vi.fn(() => (answer instanceof FailedAnswer ? Promise.reject(answer) : Promise.resolve(answer)))
  showStep({ cents: 1530, send })
  await fillCard()
  await press('Pay Now')
  await sees(text)
  expect(send.mock.calls).toEqual([[{ token: expect.stringMatching(/^practice-/), zipCode: '59011', amount: 15.3 }]])
})

test('without a key there is an error and a way back, but no Pay', async () => {
  const onBack = vi.fn()
  const step = showStep({ publicKey: undefined, onBack })
  await sees('The card fields can\'t be shown.')
  expect(messages.visible).toBe(true)
  expect(step.find('[type=submit]').attributes()).toHaveProperty('disabled')
  await press('Back')
  expect(onBack).toHaveBeenCalled()
})

test('a payment that hangs becomes unknown, and its late answer still counts', async () => {
  vi.useFakeTimers()
  const payment = new Payment()
  void payment.pay(() => new Promise(answer => setTimeout(answer, 2 * CONFIG.long_timeout, { status: 'SUCCESS' })))
  await vi.advanceTimersByTimeAsync(CONFIG.long_timeout)
  const meanwhile = payment.step
  await vi.advanceTimersByTimeAsync(CONFIG.long_timeout)
  vi.useRealTimers()
  expect([meanwhile, payment.step]).toEqual(['unknown', 'paid'])
})
