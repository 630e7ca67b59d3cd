/*
 * Moves cookies between girls, troops and cupboards. The transfer type, such as `T2G`, names the
 * kinds of giver and receiver, and `read` uses it to find both before it checks them. Booth
 * packages are entered apart from the others but stored both in the total and by themselves;
 * `show` subtracts them again, so the two must stay in line. `originOf` adds where a transfer came
 * from to both the form and the answers.
 */
import type { TransferFields, TransferOrigin } from '@/components/orders/transferOrder/transferOrderService'
import type { Id } from '@/services/vocabulary/id'
import { acting, refuse } from '../server/guard'
import type { Subject } from '../server/subject'
import { keepOrders } from './keepOrders'
import { transferTypeOf, troopOf, type Order, type Party } from './order'
import { transferTypesOf } from './orderRights'
import { linesOf, readLines, sumOf } from './packageCounts'

/**
 * Adds the field to the shared order type by declaration merging, optional because orders of other
 * kinds have none.
 */
declare module './order' {
  interface OrderEntry { receiptNumber?: string | null }
}

/** Cookies that move from a girl, a troop or a cupboard to another one. */
export const routes: Subject = (app, council) => {
  app.get('/webapi/api/orders/transfer/types', c => c.json(transferTypesOf(acting(c))))

  // An unknown letter and an unknown id end in the same refusal.
  function partyOf(letter = '', id: Id) {
    const parties: Record<string, Map<number, Party>> = { G: council.girls, T: council.troops, C: council.cupboards }
    return parties[letter]?.get(Number(id)) ?? refuse('Please choose who gives and who receives.')
  }

  keepOrders<TransferFields>(app, council, {
    path: 'transfer',
    type: 'TRANSFER',
    read({ type, from_id, to_id, cookies, receipt_number: receiptNumber }) {
      // The letters stand at positions 0 and 2: `T2G` looks for the giver among the troops and for
      // the receiver among the girls.
      const from = partyOf(type[0], from_id)
      const to = partyOf(type[2], to_id)
      if (from === to) refuse('Cookies can\'t be transferred to the one who has them.')
      // One girl is enough for this rule: `T2G` needs the girl's own troop as giver, and `G2G` two
      // girls of the same troop.
      if (type.includes('G') && troopOf(from) !== troopOf(to)) refuse('Girls can transfer cookies within their troop only.')
      // `packages` is the sum of both: 5 and 3 for booths are stored as 8 packages with 3 in
      // `booth`, and `show` gives back 5 and 3.
      const booth = readLines(council, cookies.map(({ id, booth_quantity: quantity = 0 }) => ({ id, quantity })))
      return { from, to, receiptNumber, booth, packages: sumOf([readLines(council, cookies), booth]) }
    },
    show: order => ({
      type: transferTypeOf(order),
      from_id: order.from!.id,
      to_id: order.to!.id,
      cookies: linesOf(order.packages).map(({ id, quantity }) => {
        // With a divider the whole quantity counts as booth packages, which leaves 0 for the
        // ordinary quantity.
        const booth = (order.divider ? quantity : order.booth?.[id]) ?? 0
        return { id, quantity: quantity - booth, booth_quantity: booth }
      }),
      ...originOf(order),
    }),
    answers: originOf,
  })
}

const originOf = ({ id, status, divider, receiptNumber = null }: Order): TransferOrigin => ({
  receipt_number: receiptNumber,
  ...(status === 'APPROVED' && { created_from_planned_order: true, planned_order_id: id }),
  ...(divider && {
    tovrin_divider_id: divider.id, reservation_id: divider.reservationId ?? null, virtual_booth: divider.isVirtual,
  }),
})
