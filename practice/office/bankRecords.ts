/*
 * Defines a bank and the five that a council starts with. Service units and troops are kept as
 * sets of ids, so assigning one twice changes nothing.
 */
import type { Records } from '../council/records'

export interface Bank {
  id: number
  name: string
  routing: string
  notes: string
  active: boolean
  units: Set<number>
  troops: Set<number>
}

declare module '../council/model' {
  interface Council {
    /** Where the council's money goes. */
    banks: Map<number, Bank>
  }
}

const names: [name: string, routing: string, notes: string, active?: boolean][] = [
  ['Prairie Union Bank', '092900001', 'Night deposit at the side door'],
  ['Silver Creek Savings', '092900002', 'Closed on Wednesdays'],
  ['Cedar Bluff & Sons Trust', '092900003', ''],
  ['Harrow Falls Credit Union', '092900004', 'Ask for the "cookie drawer"'],
  ['Old Town Bank', '092900005', 'Merged in 2024', false],
]

export const records: Records = {
  // Ids run from 31 to 35. The sets are made anew in each call, so councils don't share
  // assignments.
  banks: () => new Map(names.map(([name, routing, notes, active = true], i) =>
    [31 + i, { id: 31 + i, name, routing, notes, active, units: new Set(), troops: new Set() }])),
}
