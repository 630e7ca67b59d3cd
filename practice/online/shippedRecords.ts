import dayjs from 'dayjs'
import { grownUpNames, lastNames } from '../council/data/people'
import { streets, towns } from '../council/data/placeNames'
import type { Council, Packages } from '../council/model'
import { seeded } from '../council/random'
import type { Records } from '../council/records'
import { listShipment } from '../girlOrders/shipments'
import { troopPrefix } from './shipped'

export interface ShipTo { name: string, street: string, suite?: string, city: string, zip: string }

/** An order of the online store that names no seller whom the council knows. */
export interface FailedImport {
  number: string
  created: string
  shipTo: ShipTo
  packages: Packages
  hasCouncil: boolean
}

declare module '../orders/order' {
  interface OrderEntry { shipTo?: ShipTo }
}

declare module '../council/model' {
  interface Council { failedImports: Map<string, FailedImport> }
}

/** Makes orders as the store sends them, the same ones every time. */
function store({ products }: Council, seed: number) {
  const { int } = seeded(seed)
  const oneOf = <T>(all: readonly T[]) => all[int(0, all.length - 1)]!
  return () => {
    const { name: city, zip } = oneOf(towns)
    const shipTo: ShipTo = {
      name: `${oneOf(grownUpNames)} ${oneOf(lastNames)}`,
      street: `${int(2, 980)} ${oneOf(streets)}`,
      suite: oneOf([undefined, undefined, 'Apt. 4']),
      city,
      zip,
    }
    const packages: Packages = Object.fromEntries([1, 2, 3].map(() => [oneOf(products).id, int(1, 6)]))
    return { shipTo, packages }
  }
}

export const records: Records = {
  failedImports(council) {
    const nextOrder = store(council, 18_001)
    return new Map(Array.from({ length: 12 }, (_, place) => {
      const number = String(5_300_101 + place * 7)
      const created = dayjs(council.now()).subtract(12 - place, 'day').format('YYYY-MM-DD[T]14:05:00')
      return [number, { number, created, hasCouncil: place % 5 !== 3, ...nextOrder() }]
    }))
  },
}

/** The first troop has its orders still to divide; the second has divided them, and got one more since. */
export function begin(council: Council) {
  const nextOrder = store(council, 18_002)
  const shipped = { type: 'DIRECT_SHIP', status: 'SUBMITTED' } as const
  for (const [place, troop] of [...council.troops.values()].slice(0, 4).entries()) {
    for (const [turn, source] of (['social', 'ecard', 'keyed'] as const).entries()) {
      const girl = troop.girls[turn % 2]
      const order = nextOrder()
      // The very first girl has hers already, with her other customers.
      if (!girl || (!place && girl === troop.girls[0])) continue
      listShipment(council, council.orders.enterPast({ ...shipped, ...order, to: girl, source }, 3 + turn))
    }
    for (let turn = 0; turn < (place ? 4 : 7); turn++) {
      const order = nextOrder()
      const number = `${troopPrefix}${5_200_101 + place * 100 + turn}`
      const credits = place === 1 && turn < 3 ? { [troop.girls[turn]!.id]: order.packages } : undefined
      council.orders.enterPast({ ...shipped, ...order, to: troop, number, credits }, 9 - turn)
    }
  }
}
