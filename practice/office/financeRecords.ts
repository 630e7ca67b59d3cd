import type { Day } from '@/services/tools/days'
import { sum } from '@/services/tools/sum'
import { day } from '../council/dates'
import type { Council, Girl, Troop } from '../council/model'
import type { Records } from '../council/records'

/** Under which figure of a troop's account a kind of transaction counts. A debt adds to what the troop owes. */
type Figure = 'deposits' | 'credits' | 'debt'
export interface FinanceType { id: number, name: string, figure: Figure }

export const deposit = 1
export const girlDebt = 2
export const withdrawal = 3

export const financeTypes: FinanceType[] = [
  { id: deposit, name: 'Deposit', figure: 'deposits' },
  { id: girlDebt, name: 'Girl Debt Taken Over', figure: 'credits' },
  { id: withdrawal, name: 'ACH Withdrawal', figure: 'deposits' },
  { id: 4, name: 'Returned Check', figure: 'debt' },
  { id: 5, name: 'Credit', figure: 'credits' },
  { id: 6, name: 'Bank Fee', figure: 'debt' },
  { id: 7, name: 'Refund to Troop', figure: 'debt' },
  { id: 8, name: 'Money Order', figure: 'deposits' },
]

export const paymentMethods = ['Cash', 'Check', 'Credit Card']

/** What a troop has settled with the council (it has a type), or a girl with her troop (it has a method). */
export interface Transaction {
  id: number
  troop: Troop
  girl?: Girl
  type?: FinanceType
  method?: string
  bankId?: number
  day: Day
  cents: number
  reference: string
  locked: boolean
}

declare module '../council/model' {
  interface Council {
    transactions: Map<number, Transaction>
    /** The kinds of transactions that the council uses, in its order. */
    financeTypeIds: number[]
    /** Where a troop keeps its money, by the troop's id. */
    troopAccounts: Map<number, { routing: string, account: string }>
  }
}

export const records: Records = {
  transactions: () => new Map(),
  financeTypeIds: () => [1, 2, 3, 4, 5],
  troopAccounts: () => new Map(),
}

export const usedTypes = (council: Council) => council.financeTypeIds.flatMap(id => financeTypes.find(type => type.id === id) ?? [])

export function book(council: Council, entry: Omit<Transaction, 'id' | 'locked'>, locked = false) {
  const id = ([...council.transactions.keys()].at(-1) ?? 9000) + 1
  council.transactions.set(id, { ...entry, id, locked })
}

export function begin(council: Council) {
  const troops = [...council.troops.values()].slice(0, 6)
  for (const [i, troop] of troops.entries()) {
    council.troopAccounts.set(troop.id, { routing: '092900001', account: `7700${troop.number}` })
    const slip = { troop, type: financeTypes[0], bankId: 31 + i % 2, reference: `Slip ${410 + i}` }
    book(council, { ...slip, day: day(council, i - 9), cents: 25_000 + 4250 * i }, i === 1)
  }
  const troop = troops[0]!
  book(council, { troop, type: financeTypes[3], bankId: 31, day: day(council, -2), cents: 1250, reference: 'Check 1187' })
  for (const [i, girl] of troop.girls.slice(0, 3).entries()) {
    book(council, { troop, girl, method: paymentMethods[i], day: day(council, i - 5), cents: 2000 + 500 * i, reference: '' })
  }
}

/** What these troops have settled with the council, in cents. `paid` is what it takes off their balance. */
export function paidByTroops(council: Council, troops: Troop[], until?: Day) {
  const asked = new Set(troops)
  const sums = { deposits: 0, credits: 0, debt: 0 }
  for (const { troop, type, cents, day: bookedOn } of council.transactions.values()) {
    if (until && bookedOn > until) continue
    if (type && asked.has(troop)) sums[type.figure] += cents
  }
  return { ...sums, paid: sums.deposits + sums.credits - sums.debt }
}

/** The payments of a girl to her troop. */
const paymentsOf = (council: Council, girl: Girl) =>
  [...council.transactions.values()].filter(entry => entry.method && entry.girl === girl)

/** Their sum, in cents. */
export const paidByGirl = (council: Council, girl: Girl) => sum(paymentsOf(council, girl).map(({ cents }) => cents))
