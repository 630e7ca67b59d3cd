import { debounce } from '@/factories/debounce'
import { store } from '@/services/session/storage'
import type { Id } from '@/services/vocabulary/id'
import { emptyLevel } from '@/widgets/search/entries'
import { createLevels, single } from './levels'

const troop = { troop: [] }
const withEmpty = { ...troop, ignore_troop_exists: true }

const table = {
  district: { type: 'DISTRICT', more: withEmpty },
  service_unit: { type: 'SERVICE_UNIT', within: ['district'], more: withEmpty },
  troop: { type: 'TROOP', within: ['district', 'service_unit'], more: troop },
  girl: { type: 'GIRL', within: ['district', 'service_unit', 'troop'] },
  cupboard: { type: 'CUPBOARD', more: troop },
  role: { type: 'ROLE' },
} as const

type Name = keyof typeof table

/** What a screen's own search is narrowed to: ids, and none where nothing is chosen. */
export type EntityFilterSelection = Record<Name, Id[]>

/** Each list narrows those behind it. */
const cascade: readonly Name[] = ['district', 'service_unit', 'troop', 'girl']

export class EntityFilterController {
  show = false

  readonly searchLists = createLevels<Name>(table, {
    picks: (results, name) => (name === 'district' || name === 'service_unit' ? single(results) : []),
  })

  /** A run of clicks in a list costs one search of the next one. */
  private readonly _follow = cascade.map((name, i) => debounce(() => {
    const next = cascade[i + 1]
    if (next && this.searchLists[name].results.length) void this.searchLists[next].performSearch()
  }))

  constructor(
    private readonly _screen: {
      userHasDistricts: () => boolean
      includeRoles: () => boolean
      performSearch: (selection: EntityFilterSelection) => void
    },
  ) {}

  openRefineMenu() {
    this.show = !this.show
    if (!this.show) return
    const { userHasDistricts, includeRoles } = this._screen
    const first: Name[] = [userHasDistricts() ? 'district' : 'service_unit', 'cupboard', ...(includeRoles() ? ['role' as const] : [])]
    for (const name of first) {
      const { results, searching, performSearch } = this.searchLists[name]
      if (!results.length && !searching) void performSearch()
    }
  }

  /** What was chosen behind a list goes with its old choice, at once: "Apply" must not find it. */
  onClick(name: Name) {
    const place = cascade.indexOf(name)
    if (place < 0) return
    cascade.slice(place + 1).forEach(other => emptyLevel(this.searchLists[other]))
    this._follow[place]!()
  }

  /** Ends the choosing and gives what is chosen now. */
  apply(): EntityFilterSelection {
    this.show = false
    const order: Name[] = ['district', 'cupboard', 'service_unit', 'troop', 'girl', 'role']
    const selection = Object.fromEntries(order.map(name => [name, [...this.searchLists[name].selected]])) as EntityFilterSelection
    store('CouncilEntityFilters', selection)
    return selection
  }

  onSearchOrderHandler() {
    this._screen.performSearch(this.apply())
  }
}
