import type { TransferFields } from '@/components/orders/transferOrder/transferOrderService'
import type { OrderBody } from '@/widgets/orderForm/ordersService'
import type { Subject } from '../server/subject'
import { acting, mayNot, refuse } from '../server/guard'
import type { Council, Cupboard, Girl, Role, RoleName, Troop } from '../council/model'
import { keepOrders } from './orderRecords'
import { cupboardsOf, girlsOf, troopsOf } from '../council/scope'

const all = ['T2G', 'G2T', 'G2G', 'T2T', 'C2T', 'T2C', 'C2C']

/** What each role may transfer, the most usual first. */
const types: Partial<Record<RoleName, string[]>> = {
  'Troop': ['T2G', 'G2T', 'G2G', 'T2T'],
  'Service Unit': ['T2T', 'T2G', 'G2T', 'G2G', 'C2T', 'T2C'],
  'Cupboard': ['C2T', 'T2C', 'C2C'],
  'Delivery Agent': ['C2C', 'C2T', 'T2C'],
  'District': all,
  'Council': all,
  'Admin': all,
}
const typesOf = ({ name }: Role) => types[name] ?? []

type Party = Girl | Troop | Cupboard

/** Cookies that move from a girl, a troop or a cupboard to another one. */
export const routes: Subject = (app, council) => {
  app.get('/webapi/api/orders/transfer/types', c => c.json(typesOf(acting(c))))

  keepOrders<OrderBody & TransferFields>(app, council, {
    kind: 'transfer',
    movesAtOnce: true,
    mayChange: (role, { type }) => typesOf(role).includes(type),
    answers: ({ receipt_number = null }) => ({ receipt_number }),
    sides(role, { type, from_id, to_id }) {
      const parties: Record<string, Map<number, Party>> = { G: council.girls, T: council.troops, C: council.cupboards }
      const partyOf = (kind = '', id: number | string) => parties[kind]?.get(Number(id)) ?? refuse('Please choose who gives and who receives.')
      const from = partyOf(type[0], from_id)
      const to = partyOf(type[2], to_id)
      if (from === to) refuse('Cookies can\'t be transferred to the one who has them.')
      if (type.includes('G') && troopOf(from) !== troopOf(to)) refuse('Girls can transfer cookies within their troop only.')
      if (!isOwn(council, role, from) && !isOwn(council, role, to)) mayNot()
      return { from, to }
    },
  })
}

const troopOf = (party: Party) => ('troop' in party ? party.troop : party)

/** Whether a role speaks for a party. A troop gets its cookies from cupboards, and doesn't keep any. */
function isOwn(council: Council, role: Role, party: Party): boolean {
  if ('troop' in party) return girlsOf(council, role).includes(party)
  if ('girls' in party) return !role.cupboard && troopsOf(council, role).includes(party)
  return !role.troop && !role.unit && !role.girl && cupboardsOf(council, role).includes(party)
}
