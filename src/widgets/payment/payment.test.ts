/*
 * The first tests mount VelPaymentStep, fill in the card, press its buttons and compare the screen
 * with what the server answered. The later ones drive Payment directly, with fake timers or by
 * leaving before the answer comes. Together they hold the rule that a clear refusal is a failure,
 * while a doubtful answer sends the payer to look for the e-mail.
 */
import { expect, test, vi } from 'vitest'
import { useCardFields } from '@practice/testing/cardFields'
import { press, sees, show } from '@practice/testing/screen'
import { eventually } from '@practice/testing/usePractice'
import { CONFIG } from '@/app/config'
import { dialogs } from '@/platform/dialogs'
import { messages } from '@/platform/messages'
import { FailedAnswer } from '@/services/requests/http'
import { Payment } from './Payment'
import type { PaymentResult } from './paymentResult'
import { strings } from './strings'
import VelPaymentStep from './VelPaymentStep.vue'

const fillCard = useCardFields()
const failure = (status: number) => new FailedAnswer({ method: 'POST', url: '/pay' }, status)
const unknown = 'check for the confirmation e-mail'
/**
 * The given props are spread last, so a test can replace a default, even with undefined as the one
 * without a key does.
 */
const showStep = (props: object) =>
  show(VelPaymentStep, { props: { publicKey: 'key', onBack() {}, onUnknown() {}, send: vi.fn(), ...props }, slots: { summary: 'Thanks!' } })

// The cut-off answer is a plain string: it has no status or receipt to read, so it ends as unknown
// just like null. Of two error messages only the first is expected on screen.
test.each<[string, PaymentResult | FailedAnswer | string | null, string]>([
  ['a success', { status: 'SUCCESS', receipt: {} }, 'Thanks!'],
  ['a receipt without a status', { receipt: {} }, 'Thanks!'],
  ['a status without a receipt', { status: 'SUCCESS' }, 'Thanks!'],
  ['a refusal', { status: 'ERROR', errors: [{ message: 'Declined.' }, { message: 'Sorry.' }] }, 'Declined. TRY AGAIN'],
  ['a refusal without a reason', { status: 'ERROR', errors: [] }, 'An unexpected error has occured.'],
  ['a rejected request', failure(400), 'An unexpected error has occured.'],
  ['an empty answer', null, unknown],
  ['a cut-off answer', '{"status":"SUCC', unknown],
  ['an answer that says nothing', { errors: [], receipt: null }, unknown],
  ['a lost connection', failure(0), unknown],
  ['a request that ran out of time', failure(408), unknown],
  ['a server that broke down', failure(500), unknown],
  ['a gateway without an answer', failure(504), unknown],
])('sends once, and shows what %s means', async (_name, answer, text) => {
  // A FailedAnswer rejects and goes through outcomeOfFailure; all else resolves and goes through
  // outcomeOf.
  const send = vi.fn(() => (answer instanceof FailedAnswer ? Promise.reject(answer) : Promise.resolve(answer)))
  showStep({ cents: 1530, send })
  await fillCard()
  await press('Pay Now')
  await sees(text)
  // Comparing the whole list of calls also proves that there was just one. The 1530 cents leave as
  // 15.3 dollars.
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
  const payment = new Payment(() => strings.EN, vi.fn())
  void payment.pay(600, () => new Promise(answer => setTimeout(answer, 2 * CONFIG.long_timeout, { status: 'SUCCESS' })))
  await vi.advanceTimersByTimeAsync(CONFIG.long_timeout)
  // Read between the two advances: the give-up timer has fired by now, but the answer needs twice
  // as long.
  const meanwhile = payment.step
  await vi.advanceTimersByTimeAsync(CONFIG.long_timeout)
  vi.useRealTimers()
  expect([meanwhile, payment.step]).toEqual(['unknown', 'paid'])
})

test.each<[PaymentResult | null, string, string]>([
  [{ status: 'SUCCESS' }, 'has gone through', 'don\'t pay for it again'],
  [{ status: 'ERROR', errors: [{ message: 'Declined.' }] }, 'has not gone through', 'Declined.'],
  [null, 'is unknown', unknown],
])('the answer %o is told also when the screen has been left', async (answer, title, text) => {
  const payment = new Payment(() => strings.EN, vi.fn())
  void payment.pay(1800, async () => answer)
  // Payment has noted the amount and sent the request by now, but its answer is handled only after
  // this, so it finds the screen left and goes to a dialog.
  payment.destroy()
  const dialog = await eventually(() => dialogs[0] ?? expect.fail('Nothing is told'))
  dialog.close()
  expect(dialog.props.title).toContain(title)
  // The 1800 cents show as $18.00 on the first line. A dot doesn't match a line break, so the
  // detail must stand on the second.
  expect(dialog.props.text).toMatch(new RegExp(`^Total \\$18.00\n.*${text}`))
})
