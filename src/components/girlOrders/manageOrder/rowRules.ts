/*
 * Decides what a row of the order list offers. Small predicates judge the type, status, payment
 * and the rights of whoever acts for the girl, and actionsOf combines them. It settles orders from
 * elsewhere first, then the phone, and only then weighs the full set of actions. Nothing is
 * changed or fetched here.
 */
import type { Mimic } from '@/services/session/mimic'
import { codes } from '@/services/vocabulary/codes'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { GirlOrder } from '../girlOrder'

export type RowAction = 'edit' | 'contact' | 'view' | 'cancel' | 'refund' | 'delete' | 'resend'

export interface RowSetting {
  /** The council's last day for payments has passed. */
  paymentEnded: boolean
  mimic: Mimic
  /** The order is a card on a phone. */
  narrow: boolean
}

const isDelivery = (order: GirlOrder) => enumHelper.isGirlOrderTypeDelivery(order.type)
const isCancelled = (order: GirlOrder) => enumHelper.isGirlOrderStatusCancelled(order.status)
const isByCard = (order: GirlOrder) => enumHelper.isOrderPaymentMethodCreditCard(order.payment_method_id)
const isPending = (order: GirlOrder) => order.status === 'PENDING'

/**
 * Holds only if the share product is the sole line, whatever its quantity. One more product makes
 * the order editable again. Number() lets an id that comes as text match too.
 */
function isDonated({ marked_donation, paid, cookies }: GirlOrder) {
  const isOnlyShare = cookies?.length === 1 && Number(cookies[0]!.id) === codes.COOKIE_SHARE_PRODUCT_ID
  return marked_donation && paid && isOnlyShare
}

const canEditOrder = (order: GirlOrder, paymentEnded: boolean) =>
  !paymentEnded && !isCancelled(order) && isDelivery(order) && !isDonated(order)

const canCancelOrder = (order: GirlOrder) =>
  !order.paid && !['DELIVERED', 'CANCELLED', 'REFUNDED', 'PENDING'].includes(order.status)

/**
 * An order by card can't be deleted until it is cancelled or refunded, whether it is paid or not.
 * One by cash has no such bar.
 */
function canDeleteOrder(order: GirlOrder, { isAdmin }: Mimic) {
  const holdsCardMoney = isByCard(order) && !isCancelled(order)
  return isAdmin && !holdsCardMoney && !isPending(order)
}

/**
 * Needs the right, a role other than Cupboard, and a paid card order that is still ordered or
 * delivered. Someone without a role, such as the girl herself, is refused even if the right is
 * set.
 */
function canRefundOrder(order: GirlOrder, { role, mayRefund }: Mimic) {
  const isAllowed = mayRefund && !!role && role !== 'Cupboard'
  const isCharged = order.paid && isByCard(order)
  return isAllowed && isCharged && ['ORDERED', 'DELIVERED'].includes(order.status)
}

/** What can be done with an order, in the order in which it is offered. */
export function actionsOf(order: GirlOrder, { paymentEnded, mimic, narrow }: RowSetting): RowAction[] {
  const isEditable = canEditOrder(order, paymentEnded)
  // This has to come before the phone rule, which would offer "edit" or "view" for each order.
  // From elsewhere, only one that can't be edited gets "view", and only on a phone.
  if (order.source === 'OTHER') return narrow && !isEditable ? ['view'] : []
  if (narrow) return [isEditable ? 'edit' : 'view']
  const delivery = isDelivery(order)
  const offered: Record<RowAction, unknown> = {
    edit: isEditable,
    contact: delivery && !isCancelled(order),
    view: !isEditable,
    cancel: delivery && canCancelOrder(order),
    refund: delivery && canRefundOrder(order, mimic),
    delete: delivery && canDeleteOrder(order, mimic),
    resend: isPending(order),
  }
  // Object.keys follows the order in which the keys are written above, so moving an entry there
  // moves the button. The values are only tested for truth, since some may be undefined.
  return (Object.keys(offered) as RowAction[]).filter(action => offered[action])
}
