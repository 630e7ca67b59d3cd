/*
 * Loads the councils that have card keys, keeps the public key in step with the chosen council,
 * and posts a payment with the token it is given. The first key is fetched once the councils are
 * there; after a change of council, updatePublicKey has to run again. The result is told in a
 * dialog, and an answer that says nothing is told as a possible charge.
 */
import { watch } from 'vue'
import { CONFIG, globalSetting } from '@/app/config'
import { FormRecord } from '@/forms/form'
import { alert } from '@/platform/dialogs'
import { generalError } from '@/platform/firstStrings'
import { toast } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { latest } from '@/services/requests/latest'
import type { CardPayment } from '@/widgets/cardFields/VelCardFields.vue'
import { ChoiceList } from '../choices/ChoiceList'
import { controlPanelService as service, type TestPaymentResult } from './controlPanelService'

export const testEnvironment = '0'

const mayBeCharged = 'No answer has come, so the card may have been charged. Please check before you pay again.'

/** One real payment, against a council's account with the card processor or against its test environment. */
export class CreditCardIntegrationController {
  form = new FormRecord()
  council_id = testEnvironment
  amount = '0.00'
  cardZipCode = ''
  /** The key of the council that is chosen now. Without it there are no fields. */
  publicKey = ''
  councils = new ChoiceList(async () => {
    // Ids become text here, because council_id and testEnvironment are text and are compared
    // strictly.
    const listed = (await service.getCouncilsWithCreditCardKeys() ?? []).map(({ id, name }) => ({ value: String(id), text: name }))
    const hasTest = listed.some(({ value }) => value === testEnvironment)
    // Puts the test environment first unless the server lists it itself, so that the initial
    // council_id has an entry either way.
    return hasTest ? listed : [{ value: testEnvironment, text: 'Test Environment' }, ...listed]
  })

  private readonly _keyOf = latest(async (id: string) => (id === testEnvironment
    ? globalSetting.creditCardDevPublicKey || CONFIG.cardTestKey
    : service.getCreditCardPublicKey(id)))

  init() {
    watch(() => this.councils.step, step => step === 'loaded' && this.updatePublicKey())
    return this.councils.load()
  }

  /** The fields go at once: a token of one account must never be posted for another. */
  async updatePublicKey() {
    this.publicKey = ''
    // A failed request and a null answer both end as an empty key, which keeps the fields away and
    // brings the message below.
    this.publicKey = String(await this._keyOf(this.council_id).catch(() => '') ?? '')
    if (!this.publicKey) toast('The card key of this council could not be loaded.')
  }

  async pay({ token, zipCode }: CardPayment) {
    const payment = { token, id: 100, amount: this.amount, council_id: this.council_id, zip_code: zipCode }
    const paid = await act(() => service.postGirlOrderPayment(payment), {
      failed: message => alert('Error', message === generalError ? 'Unknown error' : messageLine(message)),
      unanswered: mayBeCharged,
    })
    if (!paid) return
    const result = paid.answer ?? {}
    // An answer such as {} doesn't show whether money has moved. Without this check resultLines
    // would call it "Payment Failed." and invite a second payment.
    const isTold = result.status || result.response_code || result.errors?.length
    void alert('Result', isTold ? resultLines(result).join('\n\n') : mayBeCharged)
  }

  destroy() {
    this._keyOf.cancel()
  }
}

const messageLine = (message: string) => `Response Message : ${message}`

/**
 * A declined card with code "05" gives three lines: "Payment Failed.", the code and the message of
 * the first error. Further errors aren't shown, and a receipt without a number reads "NONE".
 */
const resultLines = (result: TestPaymentResult) => [
  result.status === 'SUCCESS' ? 'Payment Successful !!' : 'Payment Failed.',
  `Response Code : ${result.response_code ?? ''}`,
  ...(result.receipt ? [`Transaction Number : ${result.receipt.transaction_number || 'NONE'}`] : []),
  ...(result.errors?.length ? [messageLine(result.errors[0]?.message ?? '')] : []),
]
