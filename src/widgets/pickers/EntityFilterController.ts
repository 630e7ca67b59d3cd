import { debounce } from '@/factories/debounce'
import { store } from '@/services/storage'
import { emptyLevel, type EntryId } from '@/widgets/search/entries'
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
export type EntityFilterSelection = Record<Name, EntryId[]>

/** Each list narrows those behind it. */
const cascade: readonly Name[] = ['district', 'service_unit', 'troop', 'girl']

export class EntityFilterController {
  show = false

  readonly searchLists = createLevels<Name>(table, {
    choose: (results, name) => (name === 'district' || name === 'service_unit' ? single(results) : []),
  })

  /** A run of clicks costs one search. */
  private readonly _follow = new Map(cascade.map(name => [name, debounce(() => follow(this.searchLists, name))]))

  constructor(
    private readonly _screen: { userHasDistricts: () => boolean, includeRoles: () => boolean, performSearch: (selection: EntityFilterSelection) => void },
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

  onClick(name: Name) {
    this._follow.get(name)?.()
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

/** Another choice in one list makes those behind it begin anew. */
function follow(lists: EntityFilterController['searchLists'], name: Name) {
  const behind = cascade.slice(cascade.indexOf(name) + 1)
  behind.forEach(other => emptyLevel(lists[other]))
  if (lists[name].results.length && behind[0]) void lists[behind[0]].performSearch()
}
