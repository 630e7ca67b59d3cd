import type { Day } from '@/services/tools/days'
import { sum } from '@/services/tools/sum'
import { isPaid } from '../boothSales/boothPayments'
import type { Council, Girl, Troop } from '../council/model'
import { isShipped, priceOf, stands } from '../girlOrders/customerOrders'
import type { CustomerOrder } from '../girlOrders/customerRecords'

// Every card is charged for the council's account: nobody else holds that money, and nobody owes it again.

const isWithin = (day?: Day, until?: Day) => !!day && (!until || day <= until)

/** An order that was changed afterwards is settled in cash. */
const chargedFor = ({ charges }: Council, order: CustomerOrder) =>
  charges.find(({ transactionNumber }) => transactionNumber === order.transactionNumber)?.cents ?? order.cents

/** In cents: what customers have paid by card for cookies that a girl delivers, or any girl of a troop. */
export const cardsForDeliveries = (council: Council, seller: Girl | Troop, until?: Day) =>
  sum([...council.customerOrders.values()]
    .filter(({ girl }) => girl === seller || girl.troop === seller)
    .filter(order => order.method === 3 && isWithin(order.paid, until) && stands(order) && !isShipped(order))
    .map(order => chargedFor(council, order)))

/** In cents: what was paid by card at a troop's booths, the virtual one too. */
export const cardsAtBooths = (council: Council, troop: Troop, until?: Day) =>
  sum([...council.boothPayments.values()]
    .filter(payment => payment.reservation.troop === troop && isPaid(payment) && isWithin(payment.created, until))
    .map(({ packages }) => priceOf(council, packages)))
