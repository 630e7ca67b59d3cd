/*
 * Decides what the menu of a listed order offers and which screen opens it. A table of kinds is
 * searched from the top, and the first match gives the screen, its parameters and the extra
 * actions. Those extras appear when the row's own flags allow them as well. Orders that match no
 * kind get no entries, except for the direct ship ones shown to an admin of the council.
 */
import type { Params } from '@/app/state'
import type { OrderStatusChange } from '@/widgets/orderForm/ordersService'
import type { OrderGridRow } from './rows'

type Screen = [name: string, params: Params]
/**
 * An entry has either a screen or an action, and callers tell them apart by which key is present.
 */
export type MenuEntry = { label: string } & ({ screen: Screen } | { action: 'DELETE' | 'DIVIDER' | OrderStatusChange['status'] })

interface RowKind {
  is: (row: OrderGridRow) => boolean
  screen: string
  /**
   * Where this is absent, the screen gets the order's id as `orderId`.
   */
  params?: (row: OrderGridRow) => Params
  /** What it offers beside opening and deleting. */
  more?: ('submit' | 'approve' | 'divider')[]
}

/** The first that matches decides. A transfer's `type` is its label, so it is known by `orderType`. */
const kinds: RowKind[] = [
  { is: row => row.type === 'INITIAL' && !!row.cupboard, screen: 'orders-initial-cupboard', more: ['submit'] },
  { is: row => row.type === 'INITIAL', screen: 'orders-initial-troop', params: row => ({ id: row.troop }), more: ['submit'] },
  { is: row => row.type === 'PLANNED', screen: 'orders-planned', more: ['approve'] },
  { is: row => row.orderType === 'T', screen: 'orders-transfer', more: ['approve', 'divider'] },
  { is: row => row.type === 'RESTOCK', screen: 'orders-restock', more: ['submit'] },
  { is: row => row.type === 'CS_DONATION', screen: 'orders-fulfilment' },
  { is: row => row.type === 'DAMAGED', screen: 'orders-damaged', more: ['submit'] },
  { is: row => row.orderType === 'V', screen: 'orders-virtual', more: ['divider'] },
]

export function screenOf(row: OrderGridRow): Screen | undefined {
  // The order of the table counts: an initial order with a cupboard fits both INITIAL kinds and
  // must meet the cupboard's first.
  const kind = kinds.find(({ is }) => is(row))
  // An initial troop order is opened by its troop's id, a restock order by its own. Without a
  // matching kind the result is undefined.
  return kind && [kind.screen, kind.params?.(row) ?? { orderId: row.id }]
}

export function getOrderEllipsis(row: OrderGridRow, isUserAdminOfCouncil: boolean): MenuEntry[] {
  const kind = kinds.find(({ is }) => is(row))
  if (!kind) return isUserAdminOfCouncil ? directShipEntries(row) : []
  const { saveable, deletable, submittable, unsubmittable, approvable } = row.actions
  const { more = [] } = kind
  // Conditions that fail leave a falsy value, which is filtered out at the end. An order marked
  // both submittable and unsubmittable offers just Unsubmit, so the two do not stand side by side.
  const entries: (MenuEntry | false | undefined)[] = [
    { label: saveable ? 'Edit Order' : 'View Order', screen: screenOf(row)! },
    deletable && { label: 'Delete Order', action: 'DELETE' },
    more.includes('submit') && unsubmittable && { label: 'Unsubmit Order', action: 'UNSUBMIT' },
    more.includes('submit') && submittable && !unsubmittable && { label: 'Submit Order', action: 'SUBMIT' },
    more.includes('approve') && approvable && { label: 'Approve Order', action: 'APPROVE' },
    more.includes('divider') && !!row.tovrinBoothDividerId && { label: 'Tovrin Booth Divider', action: 'DIVIDER' },
  ]
  return entries.filter(entry => !!entry)
}

function directShipEntries({ id: orderId, orderType, order }: OrderGridRow): MenuEntry[] {
  // Other order types, and orders whose number starts with TDS, get an empty menu.
  if (orderType !== 'S' || order.startsWith('TDS')) return []
  // Both entries open the same screen, and `actionType` tells it which task is meant.
  return [
    { label: 'Reassign Order', screen: ['orders-direct-ship', { orderId, actionType: 'REASSIGN' }] },
    { label: 'Shuffle Quantities', screen: ['orders-direct-ship', { orderId, actionType: 'SHUFFLE' }] },
  ]
}
