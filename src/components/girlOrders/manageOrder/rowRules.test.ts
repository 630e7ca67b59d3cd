/*
 * Checks which actions a row offers, and in which order. Each case names only what differs from a
 * plain order and a plain setting; the test merges these facts over its defaults, calls actionsOf
 * and compares the joined result. Since the comparison is one string, a changed order of actions
 * fails as well as a missing one.
 */
import { expect, test } from 'vitest'
import type { GirlOrder } from '../girlOrder'
import { actionsOf, type RowSetting } from './rowRules'

/**
 * Method 3 is the credit card and 1 is cash, as in displayPaymentMethod.
 */
const card = { paid: true, payment_method_id: 3 }
const cash = { paid: true, payment_method_id: 1 }
/**
 * The id has to equal codes.COOKIE_SHARE_PRODUCT_ID. Otherwise the order would not count as
 * donated, and the case would get "edit contact" instead of "contact view".
 */
const donated = { ...card, marked_donation: true, cookies: [{ id: 37, quantity: 2 }] }
/**
 * The right to refund is given unless a case takes it away, so a missing refund is then due to the
 * role or the order itself.
 */
const mimicked = (role: string, mayRefund = true) => ({ mimic: { role, mayRefund, isAdmin: role === 'Admin' } })
const admin = mimicked('Admin')

test.each<[string, Partial<GirlOrder>, Partial<RowSetting>, string]>([
  ['an unpaid order', {}, {}, 'edit contact cancel'],
  ['a paid one', card, {}, 'edit contact'],
  ['a delivered one', { status: 'DELIVERED' }, {}, 'edit contact'],
  ['one that waits for approval', { status: 'PENDING' }, admin, 'edit contact resend'],
  ['a shipped one', { ...card, type: 'BISCDIRECT' }, admin, 'view'],
  ['one after the last day for payments', {}, { paymentEnded: true }, 'contact view cancel'],
  ['a donated one', donated, {}, 'contact view'],
  ['a donated one with more in it', { ...donated, cookies: [...donated.cookies, { id: 1, quantity: 1 }] }, {}, 'edit contact'],
  ['a card payment, for the council', card, mimicked('Council'), 'edit contact refund'],
  ['a card payment, for staff without the right', card, mimicked('Council', false), 'edit contact'],
  ['a card that is not charged yet, for the council', { ...card, paid: false }, mimicked('Council'), 'edit contact cancel'],
  ['a cash payment, for the council', cash, mimicked('Council'), 'edit contact'],
  ['a card payment, for a cupboard', card, mimicked('Cupboard'), 'edit contact'],
  ['a card payment, for an administrator', card, admin, 'edit contact refund'],
  ['a refunded one, for an administrator', { ...card, status: 'REFUNDED' }, admin, 'view delete'],
  ['a cash payment, for an administrator', cash, admin, 'edit contact delete'],
  ['one from elsewhere', { source: 'OTHER', status: 'CANCELLED' }, admin, ''],
  ['an order on a phone', {}, { narrow: true }, 'edit'],
  ['one from elsewhere on a phone', { source: 'OTHER' }, { narrow: true }, ''],
  ['the same when it is cancelled', { source: 'OTHER', status: 'CANCELLED' }, { narrow: true }, 'view'],
])('offers what can be done with %s', (_name, facts, setting, expected) => {
  // The defaults leave out paid and the payment method, so an order is unpaid unless its case says
  // otherwise. The facts come last in order to win.
  const order = { id: 1, status: 'ORDERED', source: 'KEYED', type: 'DELIVERY', ...facts }
  const herself = { role: '', mayRefund: false, isAdmin: false }
  expect(actionsOf(order, { paymentEnded: false, narrow: false, mimic: herself, ...setting }).join(' ')).toBe(expected)
})
