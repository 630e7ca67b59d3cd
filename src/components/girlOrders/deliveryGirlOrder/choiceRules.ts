/*
 * Decides what may be done with a delivery order, given the order as it was loaded and the choices
 * as they stand. `firstChoices` gives the starting values, `offeredChoices` works out the rows and
 * the button from them, and `questionBeforeSaving` compares the outcome with the loaded order.
 * Nothing is stored here, so the rows have to be asked for again after each choice. A new order
 * runs through the same rules as a loaded one, with `newOrder` in its place.
 */
import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { GirlOrder } from '../girlOrder'

const {
  isGirlOrderStatusOrdered: isOrdered,
  isGirlOrderStatusDelivered: isDelivered,
  isGirlOrderStatusCancelled: isCancelled,
  isOrderPaymentMethodCreditCard: isCard,
} = enumHelper

export interface Choices {
  status: string
  paidStatus: 'yes' | 'no'
  /** "1" cash, "2" check, "3" card. */
  paymentMethodId: string
}

export interface Situation extends Pick<Choices, 'status' | 'paidStatus'> {
  /** The order as it was loaded; a new one has none. */
  loaded?: GirlOrder
  paymentAllowed?: boolean
  creditCardAllowed?: boolean
  /** An administrator acts in her name. */
  admin?: boolean
}

/** A new order has the choices of one that is ordered and not paid. */
const newOrder: GirlOrder = { id: 0, status: 'ORDERED', source: 'KEYED', type: 'GIRLDELIVERY' }

const isDeliveredByCard = (order: GirlOrder) => order.type === 'GIRLDELIVERY' && isCard(order.payment_method_id)

export const isSocialLinkOrder = (order?: GirlOrder) => order?.source === 'SOCIAL' && isDeliveredByCard(order)

/**
 * Looks at the status chosen now, not the loaded one. A pending order is still caught, because
 * `firstChoices` starts it as ORDERED.
 */
const isUnapprovedSocialLinkOrder = (order: GirlOrder, status: string) =>
  isSocialLinkOrder(order) && status === 'ORDERED' && !order.approved && !order.paid

export const shouldDisableEmailInput = (order: GirlOrder) => !!order.paid && isDeliveredByCard(order)

export const firstChoices = (order = newOrder): Choices => ({
  status: order.status === 'PENDING' ? 'ORDERED' : order.status,
  paidStatus: order.paid ? 'yes' : 'no',
  paymentMethodId: order.paid || isSocialLinkOrder(order) ? String(order.payment_method_id ?? 0) : '1',
})

/**
 * Keys that are whole numbers come in ascending order and the others as written, so the rows keep
 * a fixed order.
 */
const offered = (choices: Record<string, unknown>) => Object.keys(choices).filter(code => choices[code])

/** The codes that each row offers, and the button that goes on. */
export function offeredChoices(situation: Situation) {
  const { loaded = newOrder, status, paymentAllowed, creditCardAllowed, admin } = situation
  const wasPaid = !!loaded.paid
  const isPaid = situation.paidStatus === 'yes'
  const isFromLink = isSocialLinkOrder(loaded)
  const awaitsApproval = isUnapprovedSocialLinkOrder(loaded, status)
  const stands = !isCancelled(status)
  // A payment can be taken back only while the order was loaded as ordered and remains so.
  const staysOrdered = isOrdered(loaded.status) && isOrdered(status)
  const keepsCardPayment = isPaid && loaded.payment_method === 'CreditCard'
  const wasPaidBy = (method: number) => wasPaid && Number(loaded.payment_method_id) === method
  // Only then does a card step follow, so only then may a card be chosen anew.
  const takesPayment = enumHelper.isGirlOrderTypeDelivery(loaded.type) && stands && !wasPaid

  // A paid order offers just the method it was paid by: for cash, `wasPaidBy(1)` holds and the
  // other two fail. An order from her link offers the card alone, even where the council allows
  // none.
  const methods = offered({
    1: !isFromLink && (!wasPaid || wasPaidBy(1)),
    2: !isFromLink && (!wasPaid || wasPaidBy(2)),
    3: isFromLink || wasPaidBy(3) || (takesPayment && creditCardAllowed),
  })
  const button = takesPayment && isPaid ? 'Next' : 'Save'
  // Take an order paid in cash and now set to unpaid. ORDERED stays, DELIVERED needs "yes" again,
  // and CANCELLED is closed to what was paid, so one status is left.
  return {
    statuses: offered({
      ORDERED: admin || isOrdered(loaded.status) || !wasPaid,
      DELIVERED: !awaitsApproval && (isDelivered(loaded.status) || !wasPaid || isPaid),
      CANCELLED: !isFromLink && !isDelivered(loaded.status) && !wasPaid,
    }),
    paid: offered({
      no: !keepsCardPayment && (!wasPaid || staysOrdered),
      yes: !awaitsApproval && (wasPaid || (paymentAllowed && stands)),
    }),
    methods: isPaid || isFromLink ? methods : [],
    button: isCancelled(loaded.status) ? undefined : button,
  }
}

/** What has to be confirmed before a changed order is saved. */
export function questionBeforeSaving(loaded: GirlOrder, { status, paidStatus }: Choices) {
  // Comes first, so an order that is cancelled and set to unpaid at once brings one question, not
  // two.
  if (!isCancelled(loaded.status) && isCancelled(status)) {
    return {
      title: 'Are you sure you want to cancel your order?',
      text: 'By cancelling this order all information will be lost.',
      no: 'No',
    }
  }
  // An order that was unpaid when loaded needs no confirmation. When neither case applies the
  // result is undefined, and the save goes ahead.
  if (loaded.paid && paidStatus === 'no') {
    return {
      title: 'Are you sure you want to change the payment status of the order to NOT PAID?',
      text: 'By changing the status to Paid: No, this means that your customer has not paid for their order.',
      no: 'Cancel',
    }
  }
}
