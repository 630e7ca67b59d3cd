/*
 * Checks the rows and the button that `offeredChoices` gives for a table of situations. Each case
 * starts from a council that allows payments and cards and from the first choices of its order,
 * and the case's own facts override these. The whole offer is folded into one line of text, so a
 * changed rule shows up as a changed line.
 */
import { expect, test } from 'vitest'
import type { GirlOrder } from '../girlOrder'
import { firstChoices, offeredChoices, type Situation } from './choiceRules'

/**
 * Stands for an unpaid order of type DELIVERY. A card order counts as one from her link only when
 * `link` changes both the source and the type.
 */
const order = (facts: Partial<GirlOrder>) => ({ id: 1, status: 'ORDERED', source: 'KEYED', type: 'DELIVERY', ...facts })
const cash = { paid: true, payment_method_id: 1 }
const card = { paid: true, payment_method_id: 3, payment_method: 'CreditCard' }
const link = { source: 'SOCIAL', type: 'GIRLDELIVERY', payment_method_id: 3 }
const yes = { paidStatus: 'yes' } as const

// Statuses by their first letters | paid | methods | button
test.each<[string, Partial<Situation>, string]>([
  ['a new order', {}, 'ODC | no yes |  | Save'],
  ['a new one that is being paid', yes, 'ODC | no yes | 123 | Next'],
  ['a council without payments', { paymentAllowed: false }, 'ODC | no |  | Save'],
  ['a council without cards', { ...yes, creditCardAllowed: false }, 'ODC | no yes | 12 | Next'],
  ['a new one that is cancelled', { status: 'CANCELLED' }, 'ODC | no |  | Save'],
  ['an unpaid one that is being paid', { loaded: order({}), ...yes }, 'ODC | no yes | 123 | Next'],
  ['an unpaid shipped one', { loaded: order({ type: 'DIRECTSHIP' }), ...yes }, 'ODC | no yes | 12 | Save'],
  ['an unpaid delivered one', { loaded: order({ status: 'DELIVERED' }) }, 'OD | no yes |  | Save'],
  ['one paid in cash', { loaded: order(cash), paymentAllowed: false }, 'OD | no yes | 1 | Save'],
  ['one paid in cash, set to unpaid', { loaded: order(cash), paidStatus: 'no' }, 'O | no yes |  | Save'],
  ['one paid by card', { loaded: order(card), creditCardAllowed: false }, 'OD | yes | 3 | Save'],
  ['a paid and delivered one', { loaded: order({ ...cash, status: 'DELIVERED' }) }, 'D | yes | 1 | Save'],
  ['the same for an administrator', { loaded: order({ ...cash, status: 'DELIVERED' }), admin: true }, 'OD | yes | 1 | Save'],
  ['one from her link that waits', { loaded: order({ ...link, status: 'PENDING' }) }, 'O | no | 3 | Save'],
  ['one from her link, approved', { loaded: order({ ...link, approved: true }) }, 'OD | no yes | 3 | Save'],
  ['a refunded one', { loaded: order({ ...card, status: 'REFUNDED' }) }, 'D | yes | 3 | '],
])('offers the choices of %s', (_name, situation, expected) => {
  // The situation is spread last and wins: `cash` begins as paid, and `paidStatus: 'no'` then acts
  // like a press on No.
  const { statuses, paid, methods, button } = offeredChoices({
    paymentAllowed: true, creditCardAllowed: true, ...firstChoices(situation.loaded), ...situation,
  })
  // `join` turns a missing button into an empty text, which is why the refunded case ends after
  // its last bar.
  expect([statuses.map(code => code[0]).join(''), paid.join(' '), methods.join(''), button].join(' | ')).toBe(expected)
})
