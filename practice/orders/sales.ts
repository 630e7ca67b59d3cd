import type { Council, Girl, Packages, Troop } from '../council/model'
import { isGirl, type Order, type Party } from './order'
import { addTo, countOf, sumOf } from './packageCounts'

const channels = ['initial', 'transfer', 'booth', 'cookieShare', 'shippedEcard', 'shippedKeyed', 'shippedSocial'] as const
export type Channel = typeof channels[number]

/** Packages by product for each channel, and for `all` of them. Net figures can be negative. */
export type Sales = Record<Channel | 'all', Packages>

const shipped = { ecard: 'shippedEcard', keyed: 'shippedKeyed', social: 'shippedSocial' } as const

/** Packages that count for a girl, or with a factor of -1 against her. */
interface Credit { girlId: number, channel: Channel, packages?: Packages, factor: number }

/**
 * What a girl has sold, or all the girls of a troop. What she delivers to her customers is not counted a second time:
 * those packages came to her by the initial order or a transfer.
 */
export function salesOf(council: Council, seller: Girl | Troop): Sales {
  const sales = Object.fromEntries(channels.map(channel => [channel, {}])) as Sales
  for (const { girlId, channel, packages, factor } of creditsIn(council, isGirl(seller) ? seller.troop : seller)) {
    if (!isGirl(seller) || girlId === seller.id) addTo(sales[channel], packages, factor)
  }
  return { ...sales, all: sumOf(Object.values(sales)) }
}

/** How many girls of a troop have sold anything, and how many of them online. */
export function countSellers(council: Council, troop: Troop) {
  const sold = new Map<number, number>()
  const online = new Set<number>()
  for (const { girlId, channel, packages, factor } of creditsIn(council, troop)) {
    const count = countOf(packages) * factor
    sold.set(girlId, (sold.get(girlId) ?? 0) + count)
    if (count && channel.startsWith('shipped')) online.add(girlId)
  }
  const sellers = troop.girls.filter(({ id }) => (sold.get(id) ?? 0) > 0)
  return { selling: sellers.length, online: sellers.filter(({ id }) => online.has(id)).length }
}

/** What an order other than a transfer adds to the sales of girls. */
export const creditedBy = (order: Order) => sumOf(creditsOf(order).map(({ packages }) => packages))

const creditsIn = (council: Council, troop: Troop) => council.orders.ofTroop(troop)
  .flatMap(order => (order.type === 'TRANSFER' ? transferCredits(order, troop) : creditsOf(order)))

function transferCredits({ from, to, packages, booth, divider }: Order, troop: Troop): Credit[] {
  const atBooths = divider ? packages : booth
  const creditsFor = (party: Party | undefined, factor: number): Credit[] => (isGirl(party) && party.troop === troop
    ? [
        { girlId: party.id, channel: 'booth', packages: atBooths, factor },
        { girlId: party.id, channel: 'transfer', packages: addTo({ ...packages }, atBooths, -1), factor },
      ]
    : [])
  return [...creditsFor(to, 1), ...creditsFor(from, -1)]
}

function creditsOf(order: Order): Credit[] {
  const channel = channelOf(order)
  if (!channel) return []
  const byGirl = isGirl(order.to) ? { [order.to.id]: order.packages } : order.credits ?? {}
  return Object.entries(byGirl).map(([id, packages]) => ({ girlId: Number(id), channel, packages, factor: 1 }))
}

function channelOf({ type, status, source = 'social' }: Order): Channel | undefined {
  if (type === 'INITIAL') return status === 'SUBMITTED' ? 'initial' : undefined
  if (type === 'COOKIE_SHARE') return 'cookieShare'
  if (type === 'DIRECT_SHIP') return shipped[source]
}
