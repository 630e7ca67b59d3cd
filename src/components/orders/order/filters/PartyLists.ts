/*
 * Keeps the lists of parties and the rules between them. Districts, service units, troops and
 * girls form a cascade, while cupboards stand apart. The lists are made from one table, and the
 * picking rule below is handed over with it. A changed choice empties what stands below it and
 * reloads the next list after a delay. Saved choices are put back by restoring, and opening the
 * menu then loads the starting lists that are still empty.
 */
import { debounce } from '@/factories/debounce'
import type { RoleInfo } from '@/services/session/sessionService'
import { codes } from '@/services/vocabulary/codes'
import type { Id } from '@/services/vocabulary/id'
import { createLevels, single, type LiveLevel } from '@/widgets/pickers/levels'
import { emptyLevel, type SearchListEntry } from '@/widgets/search/entries'

const table = {
  districts: { type: 'DISTRICT' },
  serviceUnits: { type: 'SERVICE_UNIT', within: ['districts'] },
  troops: { type: 'TROOP', within: ['districts', 'serviceUnits'] },
  girls: { type: 'GIRL', within: ['districts', 'serviceUnits', 'troops'] },
  cupboards: { type: 'CUPBOARD' },
} as const

export type ListName = keyof typeof table
export type ChosenParties = Record<ListName, SearchListEntry[]>

/**
 * The order of the table's keys matters: cupboards must stay last, since the cascade is all names
 * but the last.
 */
const names = Object.keys(table) as ListName[]
const cascade = names.slice(0, -1)
/**
 * For service units this gives troops and girls; for girls and cupboards it gives nothing.
 */
const below = (name: ListName) => (cascade.includes(name) ? cascade.slice(cascade.indexOf(name) + 1) : [])

/** The district, service unit and troop that a role works for. */
function ownParties(role?: RoleInfo): Partial<Record<ListName, SearchListEntry>> {
  // A missing id, or 0, means that the role has no such party.
  const entry = (id?: number, description = '') => (id ? { id, description } : undefined)
  const districts = entry(role?.district_id, role?.district_name)
  const serviceUnits = entry(role?.serviceunit_id, role?.serviceunit_name)
  const troops = entry(role?.troop_id, role?.troop_name)
  const byRole = {
    [codes.USER_ROLE_DISTRICT]: districts && { districts },
    [codes.USER_ROLE_SERVICE_UNIT]: serviceUnits && { districts, serviceUnits },
    [codes.USER_ROLE_TROOP]: troops && { districts, serviceUnits, troops },
  }
  // A troop role with a troop id gets its district, service unit and troop. A role outside the
  // three, or one without its own id, gets an empty record.
  return byRole[role?.role.toUpperCase() as keyof typeof byRole] ?? {}
}

/** The five lists by which a search is narrowed to parties. A choice in one reloads those below it. */
export class PartyLists {
  readonly lists: Record<ListName, LiveLevel>
  hasPrefilledData = false
  private readonly own
  private readonly reloads

  constructor(role: RoleInfo | undefined, readonly hasDistricts: boolean, private readonly isMimicked: boolean) {
    this.own = ownParties(role)
    this.lists = createLevels<ListName>(table, {
      more: () => ({ troop: [] }),
      picks: (results, name) => this.picks(results, name),
      goesOn: ({ length }, name) => (name === 'troops' && this.own.troops ? length === 1 : length > 0),
    })
    // Each list has its own delay of a second. Girls get an entry as well, but onChoice returns
    // before using it, as no list stands below them.
    this.reloads = Object.fromEntries(cascade.map(name => [name, debounce(() => {
      if (this.lists[name].results.length) void this.lists[below(name)[0]!].performSearch()
    }, 1000)]))
  }

  get chosen() {
    // Whole entries are kept and not just ids, so that restoring can fill the lists without a
    // search. A selected id that is not among the results drops out.
    return Object.fromEntries(names.map((name) => {
      const { results, selected } = this.lists[name]
      const ids = new Set(selected)
      return [name, results.filter(({ id }) => ids.has(id))]
    })) as ChosenParties
  }

  private get first() { return this.lists[this.hasDistricts ? 'districts' : 'serviceUnits'] }

  restore(chosen: Partial<ChosenParties>) {
    for (const name of names) this.narrow(name, chosen[name] ?? [])
    this.hasPrefilledData = names.some(name => chosen[name]?.length)
  }

  /** Loads the lists that one begins with, where they are empty. */
  fill() {
    // Restored lists in the cascade must not be overwritten by a fresh load. If just cupboards
    // were restored, the cascade is empty and its first list is loaded after all.
    const isRestored = this.hasPrefilledData && cascade.some(name => this.lists[name].results.length)
    for (const list of isRestored ? [this.lists.cupboards] : [this.first, this.lists.cupboards]) {
      // A list that is already searching is left to finish, so opening the menu twice does not
      // load it twice.
      if (!list.results.length && !list.searching) void list.performSearch()
    }
  }

  /** What stands below a changed choice goes at once, so that no search takes it along; the reload waits for more. */
  onChoice(name: ListName) {
    if (!below(name).length) return
    this.empty(below(name))
    this.reloads[name]!()
  }

  onClearPrefilledLists() {
    this.hasPrefilledData = false
    this.empty(cascade)
    void this.first.performSearch()
  }

  clear() {
    this.hasPrefilledData = false
    this.empty(names)
  }

  /** A single entry is picked. A mimicked user's lists are cut down to the own parties instead. */
  private picks(results: SearchListEntry[], name: ListName): Id[] {
    const own = this.own[name]
    // Girls and cupboards are not picked by themselves, nor are troops unless the role has its own
    // troop.
    if (name === 'girls' || name === 'cupboards' || (name === 'troops' && !own)) return []
    if (!this.isMimicked) return single(results)
    if (!own || results.length < (name === 'districts' ? 1 : 2)) return []

    // The lists above are set to the own parties as well, so that they agree with the one being
    // cut down. For troops these are the district and the service unit, where the role has them.
    for (const above of cascade.slice(0, cascade.indexOf(name))) {
      if (this.own[above]) this.narrow(above, [this.own[above]])
    }
    // Changed in place, because the caller holds this same array and would otherwise keep the full
    // results. Ids are compared as numbers, so '12' matches 12.
    results.splice(0, results.length, ...results.filter(({ id }) => Number(id) === own.id))
    return single(results)
  }

  private narrow(name: ListName, results: SearchListEntry[]) {
    // Everything that is put in is also selected. The level object itself stays, so references to
    // it remain valid.
    Object.assign(this.lists[name], { results, selected: results.map(({ id }) => id) })
  }

  private empty(some: ListName[]) {
    for (const name of some) emptyLevel(this.lists[name])
  }
}
