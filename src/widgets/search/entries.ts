import type { Id } from '@/services/vocabulary/id'

/** What a search list offers: a troop, a girl, a cupboard. */
export interface SearchListEntry {
  id: Id
  description: string
  /** The code of its group. */
  type?: string
}

export interface EntryGroup { label?: string, items: SearchListEntry[] }

/** Phones make it hard to type accents: "zoe" finds "Zoë". */
const plain = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase()

/** The entries that fit, and the chosen one all the same: nobody must apply what is out of sight. */
export function matching(entries: SearchListEntry[], query: string, chosen?: Id): SearchListEntry[] {
  const words = plain(query)
  return words ? entries.filter(({ id, description }) => id === chosen || plain(description).includes(words)) : entries
}

/** Whether everything that fits the query is among what fitted the earlier one. */
export const isNarrower = (query: string, earlier: string) => earlier !== '' && plain(query).startsWith(plain(earlier))

/** One group for each type, in the order of the codes: master cupboards before regular ones. */
export function grouped(entries: SearchListEntry[], labels?: Record<string, string>): EntryGroup[] {
  if (!labels) return [{ items: entries }]
  const types = [...new Set(entries.map(({ type = '' }) => type))].sort()
  return types.map(type => ({ label: labels[type] ?? '', items: entries.filter(entry => (entry.type ?? '') === type) }))
}

/** One list of several that lead to a choice. */
export interface PickerLevel {
  labels: { placeholder: string, title: string, next?: string }
  results: SearchListEntry[]
  /** The text that the results were searched by. */
  answered?: string
  selected: Id[]
  query?: string
  readonly?: boolean
  searching?: boolean
  sortKeys?: Record<string, string>
  /** Fills the results, and ends then. An id says that the level above was changed to it just now. */
  performSearch?: (query?: string, aboveId?: Id) => Promise<unknown>
}

/** Takes away what belonged to another choice. */
export const emptyLevel = (level: PickerLevel) =>
  Object.assign(level, { results: [], answered: '', selected: [], query: '', searching: false })
