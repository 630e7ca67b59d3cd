/*
 * Fills a council with sample booth sales for its first troop, which must already have a
 * reservation. It enters sales that are still undivided, a division with its orders, a booking
 * without sales, payments in several states and the recipients of tracked donations. The division
 * is stored without the checks of divide, so its figures have to agree by the way they are built.
 */
import { addSlot, reservationsOf, reserve } from '../booths/boothBook'
import type { Reservation } from '../booths/boothRecords'
import { day } from '../council/dates'
import type { Council, Packages, Troop } from '../council/model'
import { sumOf } from '../orders/packageCounts'
import { addPayment, deliveryBoothOf, pickUpBoothsOf } from './boothPayments'
import type { BoothPayment } from './boothSaleRecords'
import { keepDivision, ordersOf } from './divisions'
import { trackedShareOf } from './trackedShares'

/** The first troop has a booth today, one with sales to divide and one that is divided, payments and recipients. */
export function beginBoothSales(council: Council) {
  const [troop] = [...council.troops.values()] as [Troop]
  const [lastWeek] = reservationsOf(council, troop) as [Reservation]
  const donation = council.products.find(product => product.donation)!.id
  // Caps each product at most minus its id's remainder, so counts vary but never exceed the stock.
  // With most 15, product 3 is capped at 12: a stock of 20 gives 12, a stock of 7 stays 7.
  const some = ({ stock }: { stock: Packages }, most: number): Packages =>
    Object.fromEntries(Object.entries(stock).map(([id, count]) => [id, Math.min(count, most - Number(id) % most)]))
  const book = (distance: number) => {
    const slot = addSlot(council, lastWeek.slot.booth, { date: day(council, distance), start_time: '09:00', end_time: '18:00' })
    // reserve copies the type from the booth, so it can be replaced only afterwards.
    return Object.assign(reserve(council, troop, slot, 'APPROVED'), { type: 'COUNCIL_RESERVED' as const })
  }

  lastWeek.sold = { ...some(troop, 15), [donation]: 4 }

  const shares = troop.girls.slice(0, 3).map(girl => ({ girl, packages: { ...some(girl, 5), [donation]: 1 }, tracked: 1 }))
  // The sold packages are summed from the shares, and a tracked 1 for each girl makes the total
  // shares.length, so nothing is left over.
  const reservation = Object.assign(book(-10), { sold: sumOf(shares.map(({ packages }) => packages)), tracked: shares.length })
  const division = { id: ++council.lastBoothSaleId, troop, reservation, shares }
  keepDivision(council, division)
  for (const order of ordersOf(council, division)) council.orders.enterPast(order, 9)

  book(0)
  beginPayments(council, troop, lastWeek)

  trackedShareOf(council, troop).recipients = ['Silver Creek Food Bank', 'Veterans\' Home']
    .map(program_name => ({ id: ++council.lastBoothSaleId, program_name }))
}

function beginPayments(council: Council, troop: Troop, booth: Reservation) {
  const delivery = deliveryBoothOf(council, troop)!
  const pickUp = pickUpBoothsOf(council, troop)[0]!
  const sales: [Reservation, BoothPayment['status'], Packages, customer?: string][] = [
    [booth, 'APPROVED', { 1: 2, 2: 1 }],
    [booth, 'REFUNDED', { 3: 1 }],
    [booth, 'APPROVED', { 1: 1, 4: 3 }],
    [delivery, 'DELIVERED', { 1: 4, 3: 2 }, 'Marta Lindgren'],
    [delivery, 'CANCELLED', { 5: 2 }, 'Owen Castillo'],
    [pickUp, 'APPROVED', { 1: 3, 3: 2 }, 'Priya Raman'],
    [delivery, 'PENDING', { 4: 1, 6: 3 }, 'Harold Boone'],
  ]
  // The index sets the entries apart: at i = 3 the transaction number ends in 4 and a named
  // customer's payment gets the day distance 3 - 7 = -4. It is also the phone number's last digit,
  // so an eleventh row would make that number longer.
  sales.forEach(([reservation, status, packages, name], i) => {
    const [first_name, last_name] = name?.split(' ') ?? []
    const email = name ? `${first_name!.toLowerCase()}@mail.example` : ''
    // Compared by identity, so the rows must use the very object that deliveryBoothOf returned.
    const address = reservation === delivery ? { ...booth.slot.booth.address, street: `${14 + i} Alder Lane` } : undefined
    const contact = { first_name, last_name, email, phone: { mobile: `406555013${i}` }, address }
    addPayment(council, {
      reservation,
      status,
      packages,
      email,
      transactionNumber: String(7_200_001 + i),
      created: day(council, name ? i - 7 : -7),
      createdBy: name ?? `${troop.leader.firstName} ${troop.leader.lastName}`,
      customer: name ? { contact, allowsSms: i % 2 === 0, donates: i % 2 === 1 } : undefined,
    })
  })
}
