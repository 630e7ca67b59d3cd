import { reactive } from 'vue'
import { FailedAnswer } from '@/services/requests/http'
import { latest } from '@/services/requests/latest'
import type { Id } from '@/services/vocabulary/id'
import { velSearchService, type OrganizationSearchQuery } from '@/widgets/search/velSearchService'
import { emptyLevel, type PickerLevel, type SearchListEntry } from '@/widgets/search/entries'

/** What a level offers and what narrows it. */
export interface LevelDescription {
  type: OrganizationSearchQuery['type'] | 'ROLE'
  /** The levels above it, the nearest one last. Their choices narrow the search. */
  within?: readonly string[]
  /** What else its searches say. */
  more?: Partial<OrganizationSearchQuery>
}

export interface LevelRules<Name> {
  /** Another council than the user's own. */
  council?: () => Id | undefined
  /** What every search says, read when it is sent. */
  more?: (name: Name, query: string) => Partial<OrganizationSearchQuery>
  /**
   * What an answer chooses by itself: a single entry, when nothing else is said. Where it chooses nothing, what was
   * chosen stays as far as it is still listed.
   */
  picks?: (results: SearchListEntry[], name: Name, level: PickerLevel) => Id[]
  /** Whether the next levels are searched then: after a single entry, when nothing else is said. */
  goesOn?: (results: SearchListEntry[], name: Name) => boolean
}

export interface LiveLevel extends PickerLevel {
  performSearch: (query?: string, aboveId?: Id) => Promise<void>
}

/** What each type is called, and the list of a search in which its choice stands. */
const types: Record<LevelDescription['type'], { name: string, list?: 'district' | 'service_unit' | 'cupboard' | 'troop' }> = {
  DISTRICT: { name: 'District', list: 'district' },
  SERVICE_UNIT: { name: 'Service Unit', list: 'service_unit' },
  CUPBOARD: { name: 'Cupboard', list: 'cupboard' },
  TROOP: { name: 'Troop', list: 'troop' },
  GIRL: { name: 'Girl' },
  ROLE: { name: 'Role' },
}

const cupboardTypes = { REGULAR: 'Regular Cupboards', MASTER: 'Master Cupboards' }

/** How one reaches a cupboard, a troop or a girl. */
export const partyLevels = {
  serviceUnit: { type: 'SERVICE_UNIT' },
  cupboard: { type: 'CUPBOARD', within: ['serviceUnit'] },
  troop: { type: 'TROOP', within: ['serviceUnit'] },
  girl: { type: 'GIRL', within: ['serviceUnit', 'troop'] },
} as const satisfies Record<string, LevelDescription>

export const single = (results: SearchListEntry[]) => (results.length === 1 ? [results[0]!.id] : [])

/** What is chosen, as far as it is still listed: what is not must not be applied unseen. */
function stillListed(results: SearchListEntry[], { selected }: PickerLevel) {
  const listed = new Set(results.map(({ id }) => id))
  return selected.filter(id => listed.has(id))
}

const isUntouched = ({ results, query }: PickerLevel) => !results.length && !query

/**
 * Makes live lists from their descriptions. Each searches within what is chosen above it, shows its newest answer
 * only, and empties what stands below it when its choice changes.
 */
export function createLevels<Name extends string>(
  table: Record<Name, LevelDescription>,
  { council, more, picks = single, goesOn = results => results.length === 1 }: LevelRules<Name> = {},
  service = velSearchService,
): Record<Name, LiveLevel> {
  const names = Object.keys(table) as Name[]
  const levels = reactive({}) as Record<Name, LiveLevel>

  async function ask(name: Name, query: string, aboveId?: Id): Promise<SearchListEntry[]> {
    const { type, within = [], more: own } = table[name]
    if (type === 'ROLE') return (await service.getRoles()).map(({ value, text }) => ({ id: value, description: text }))
    const body: OrganizationSearchQuery = { query, district: [], cupboard: [], service_unit: [], ...own, ...more?.(name, query), type }
    for (const above of within as Name[]) {
      const isChanged = aboveId !== undefined && above === within.at(-1)
      body[types[table[above].type].list!] = isChanged ? [aboveId] : [...levels[above].selected]
    }
    const hits = await (type === 'GIRL' ? service.postUsersSearch : service.postOrganizationsSearch)(body, council?.())
    return hits.map(({ id, description, cupboard_type: group }) => ({ id, description, ...(group && { type: group }) }))
  }

  function createLevel(name: Name): LiveLevel {
    const newest = latest(ask)
    const below = names.filter(other => table[other].within?.includes(name))
    const next = below.filter(other => table[other].within?.at(-1) === name)

    /** A search that comes of a choice above goes by what the user has typed since. */
    async function performSearch(text?: string, aboveId?: Id) {
      const level = levels[name]
      if (aboveId !== undefined) [name, ...below].forEach(other => emptyLevel(levels[other]))
      const query = text ?? level.query ?? ''
      const { results: held } = level
      level.searching = true
      const results = await newest(name, query, aboveId).catch(quietly).finally(() => { level.searching = false })
      // Emptied or filled since, the list belongs to another choice than this answer.
      if (!results || level.results !== held) return
      const isAllThereIs = results.length === 1 && !query && !level.selected.length
      const picked = picks(results, name, level)
      const selected = picked.length ? picked : stillListed(results, level)
      // Where the choice rules nothing new out, what stands below it still fits, and somebody may be choosing there.
      if (!isAllThereIs && String(selected) !== String(level.selected)) below.forEach(other => emptyLevel(levels[other]))
      Object.assign(level, { results, selected, answered: query })
      if (!goesOn(results, name)) return
      await Promise.all(next.map(other => levels[other]).filter(isUntouched).map(other => other.performSearch()))
    }

    const { type } = table[name]
    return {
      labels: { placeholder: types[type].name.toUpperCase(), title: `Select ${types[type].name}` },
      results: [],
      answered: '',
      selected: [],
      query: '',
      readonly: false,
      searching: false,
      ...(type === 'CUPBOARD' && { sortKeys: cupboardTypes }),
      performSearch,
    }
  }

  for (const name of names) levels[name] = createLevel(name)
  return levels
}

/** A search that fails leaves its list as it was. The requester has told the user. */
function quietly(failure: unknown) {
  if (!(failure instanceof FailedAnswer)) throw failure
}
