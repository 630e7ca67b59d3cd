/*
 * Models the ticks of the order menu and translates them for a search. The turning and choosing
 * functions take a config and return a new one, leaving the given one as it was. From the result,
 * one function derives what the phone's selects show and another the codes that go into the query.
 * The label records also serve as the lists of possible flags, so their keys and key order count.
 */
import type { TransferKind } from '@/services/session/sessionService'
import { transferKinds, transferTypeOf } from '../../transferTypes'
import type { OrderSearchQuery } from '../orderService'

/** Each kind's code, in the order in which a search names them. */
const kindCodes = {
  planned: 'PLANNED',
  initial: 'INITIAL',
  restock: 'RESTOCK',
  fulfilment: 'CS_DONATION',
  damaged: 'DAMAGED',
  directShip: 'DIRECT_SHIP',
  cookieShare: 'COOKIE_SHARE',
}

/**
 * The order matters to selectsOf, which names the last kind that is on.
 */
export const kindLabels = {
  initial: 'INITIAL ORDER',
  planned: 'PLANNED',
  restock: 'RESTOCK',
  fulfilment: 'CS DONATION',
  transfer: 'TRANSFER',
  damaged: 'DAMAGED',
  cookieShare: 'COOKIE SHARE',
  directShip: 'DIRECT SHIP',
}

export const transferLabels = {
  all: 'All',
  ...Object.fromEntries(transferKinds.map(kind => [kind, transferTypeOf(kind).label])) as Record<TransferKind, string>,
}

export const transactionLabels = { all: 'All', troop: 'Troop', cupboard: 'Cupboard' }

export type Kind = keyof typeof kindCodes
export type TransferFlag = keyof typeof transferLabels
export type TransactionFlag = keyof typeof transactionLabels

export type MenuConfig = Record<Kind | 'all', boolean> & {
  transfer: Record<TransferFlag, boolean>
  transaction: Record<TransactionFlag, boolean>
}

const keysOf = <Key extends string>(record: Record<Key, unknown>) => Object.keys(record) as Key[]
const flags = <Key extends string>(record: Record<Key, unknown>, on: boolean) =>
  Object.fromEntries(keysOf(record).map(key => [key, on])) as Record<Key, boolean>

/** Every kind on or off; orders of all parties either way. */
export const everyKind = (on = false): MenuConfig =>
  ({ all: on, ...flags(kindCodes, on), transfer: flags(transferLabels, on), transaction: flags(transactionLabels, true) })

/**
 * The 'all' flag goes off with any single click, while the other kinds keep their state. With
 * everything on, a click on restock leaves all the others on.
 */
export const turnKind = (config: MenuConfig, kind: Kind): MenuConfig => ({ ...config, all: false, [kind]: !config[kind] })

export function turnTransfer(config: MenuConfig, flag: TransferFlag): MenuConfig {
  // Read before anything changes: a click on 'all' gives this one value to every transfer flag, a
  // click on a kind to that kind alone.
  const on = !config.transfer[flag]
  const transfer = flag === 'all' ? flags(transferLabels, on) : { ...config.transfer, [flag]: on }
  // Worked out afresh from the kinds, so ticking the last missing one turns 'all' on and unticking
  // one turns it off.
  transfer.all = transferKinds.every(type => transfer[type])
  // With `all` left on, a search would bring the transfers that were just unticked.
  return { ...config, all: config.all && transfer.all, transfer }
}

/**
 * Works like radio buttons: 'troop' leaves just troop on, 'all' puts every flag on, and choosing
 * the same flag again changes nothing.
 */
export const chooseTransaction = (config: MenuConfig, flag: TransactionFlag): MenuConfig =>
  ({ ...config, transaction: { ...flags(transactionLabels, flag === 'all'), [flag]: true } })

export const hasTransfers = ({ transfer }: MenuConfig) => transferKinds.some(type => transfer[type])

/** What the phone's selects show: each can name only one choice. */
export function selectsOf(config: MenuConfig) {
  const { all, transfer, transaction } = config
  // The strict comparison is needed because `transfer` is an object and would count as on. With
  // initial and restock both ticked, restock is shown.
  const lastKind = keysOf(kindLabels).findLast(kind => config[kind] === true)
  return {
    orderType: all ? 'all' as const : hasTransfers(config) ? 'transfer' as const : lastKind ?? 'all' as const,
    transferType: transfer.all ? 'all' : transferKinds.findLast(type => transfer[type]),
    transactionType: keysOf(transactionLabels).find(flag => transaction[flag]) ?? 'all',
  }
}

/**
 * With planned and all transfers ticked, types are PLANNED and TRANSFER, and transfer_types is
 * ALL. With nothing ticked, types falls back to ALL, so an untouched menu does not search for
 * nothing.
 */
export function kindsQuery(config: MenuConfig): Pick<OrderSearchQuery, 'types' | 'transfer_types' | 'transaction_types'> {
  const { transfer, transaction } = config
  const transfers = transfer.all ? ['ALL'] : transferKinds.filter(type => transfer[type]).map(type => type.toUpperCase())
  const kinds = keysOf(kindCodes).filter(kind => config[kind]).map(kind => kindCodes[kind])
  if (transfers.length) kinds.push('TRANSFER')
  // Each unticked party leaves `false` behind, which the filter takes out. Troop alone gives just
  // T.
  const parties = [transaction.troop && 'T', transaction.cupboard && 'C'].filter(letter => typeof letter === 'string')
  return {
    types: config.all || !kinds.length ? ['ALL'] : kinds,
    transfer_types: transfers,
    transaction_types: transaction.all || !parties.length ? ['T', 'C', 'G'] : parties,
  }
}
