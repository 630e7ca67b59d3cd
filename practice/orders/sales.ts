import type { Council, Girl, Packages, Troop } from '../council/model'
import { isGirl, type Order } from './order'
import { addTo, sumOf } from './packageCounts'

const channels = ['initial', 'transfer', 'booth', 'cookieShare', 'shippedEcard', 'shippedKeyed', 'shippedSocial'] as const
export type Channel = typeof channels[number]

/** Packages by product for each channel, and for `all` of them. Net figures can be negative. */
export type Sales = Record<Channel | 'all', Packages>

const shipped = { ecard: 'shippedEcard', keyed: 'shippedKeyed', social: 'shippedSocial' } as const

/**
 * What a girl has sold, or all the girls of a troop. What she delivers to her customers is not counted a second time:
 * those packages came to her by the initial order or a transfer.
 */
export function salesOf(council: Council, seller: Girl | Troop): Sales {
  const sales = Object.fromEntries(channels.map(channel => [channel, {}])) as Sales
  const counts = (girl: Girl) => girl === seller || girl.troop === seller
  for (const order of council.orders.ofTroop(isGirl(seller) ? seller.troop : seller)) {
    if (order.type === 'TRANSFER') {
      for (const [party, factor] of [[order.to, 1], [order.from, -1]] as const) {
        if (!isGirl(party) || !counts(party)) continue
        const booth = order.divider ? order.packages : order.booth
        addTo(sales.booth, booth, factor)
        addTo(addTo(sales.transfer, order.packages, factor), booth, -factor)
      }
      continue
    }
    const channel = channelOf(order)
    if (!channel) continue
    addTo(sales[channel], isGirl(seller) ? creditsOf(order)[seller.id] : creditedBy(order))
  }
  return { ...sales, all: sumOf(Object.values(sales)) }
}

const creditsOf = ({ to, packages, credits = {} }: Order) => (isGirl(to) ? { [to.id]: packages } : credits)

/** What an order other than a transfer adds to the sales of girls. */
export const creditedBy = (order: Order) => (channelOf(order) ? sumOf(Object.values(creditsOf(order))) : {})

function channelOf({ type, status, source = 'social' }: Order): Channel | undefined {
  if (type === 'INITIAL') return status === 'SUBMITTED' ? 'initial' : undefined
  if (type === 'COOKIE_SHARE') return 'cookieShare'
  if (type === 'DIRECT_SHIP') return shipped[source]
}
