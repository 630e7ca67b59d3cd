import { nextTick } from 'vue'
import { toast } from '@/platform/messages'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { Reading } from '@/services/requests/Reading'
import { sessionService, type RoleInfo } from '@/services/session/sessionService'
import type { Id } from '@/services/vocabulary/id'
import { velSearchService } from '@/widgets/search/velSearchService'
import { narrow } from '@/elements/narrow'
import { emptyLevel } from '@/widgets/search/entries'
import { createLevels, single, type LiveLevel } from './levels'
import { orUnavailable, personDetails, troopContact, type TroopContact } from './partyContact'

/** What the screen says to the picker, and what it is told. */
export interface TroopSelectionScreen {
  /** The troop of a record that exists already. */
  organization?: { id?: Id } | null
  initCollapse?: boolean
  council: () => Id | undefined
  isLocked: () => boolean
  lock: () => void
  report: (id: Id, name?: string) => void
}

const table = {
  district: { type: 'DISTRICT' },
  serviceUnit: { type: 'SERVICE_UNIT', within: ['district'] },
  troop: { type: 'TROOP', within: ['district', 'serviceUnit'] },
} as const

/** Finds a troop by its district and its service unit. Whoever works for one troop has no choice. */
export class TroopSelectionController {
  readonly lists: Record<keyof typeof table, LiveLevel>
  contact?: TroopContact
  hasDistricts = false
  searchPanel = false
  private isBegun = false
  private role?: RoleInfo
  private troopId?: Id
  private readonly readings = { user: new Reading(), preferences: new Reading(), troop: new Reading() }

  constructor(
    private readonly _screen: TroopSelectionScreen,
    private readonly _search = velSearchService,
    private readonly _session = sessionService,
  ) {
    this.lists = createLevels(table, {
      council: _screen.council,
      picks: (results, name) => (name === 'troop' ? [] : single(results)),
    }, _search)
  }

  async init() {
    const { organization } = this._screen
    if (organization?.id) this.fix(organization.id)
    await this.readUser()
  }

  /** What the picker begins with, or the details of its troop, are on their way. */
  get coming() { return Object.values(this.readings).some(reading => reading.loading) }
  get failed() { return Object.values(this.readings).some(reading => reading.failed) }

  retry() {
    const { user, preferences, troop } = this.readings
    if (user.failed) void this.readUser()
    if (preferences.failed) void this.readPreferences()
    if (troop.failed) void this.showDetails()
  }

  private readUser() {
    return this.readings.user.read(this._session.getMeInfo(), ({ role }) => {
      this.role = role
      if (!this._screen.organization?.id) this.beginAtOwnPlace()
      void this.readPreferences()
    })
  }

  private beginAtOwnPlace() {
    const { role } = this
    if (enumHelper.isUserRoleTroop(role?.role) && role?.troop_id) this.fix(role.troop_id)
    this.contact ??= ownPlace(role)
  }

  private readPreferences() {
    return this.readings.preferences.read(this._session.getCouncilPreferences(), ({ hasDistricts = false }) => {
      Object.assign(this, { hasDistricts, isBegun: true })
      void this.offerTroops()
    })
  }

  private async offerTroops() {
    // A screen may leave it open even then.
    await nextTick()
    if (this._screen.isLocked()) return
    this.searchPanel = !enumHelper.isUserRoleTroop(this.role?.role) && !this._screen.initCollapse && !narrow.value
    await this.fill()
  }

  /** The levels that this council has, once that is known. */
  get levels(): Partial<typeof this.lists> {
    if (!this.isBegun) return {}
    const { district, serviceUnit, troop } = this.lists
    return this.hasDistricts ? { district, serviceUnit, troop } : { serviceUnit, troop }
  }

  get details(): Record<string, string[]> | undefined {
    if (!this.contact?.name) return
    return { ...(!narrow.value && { 'Troop:': [this.contact.troop!] }), ...personDetails(this.contact) }
  }

  /** Lists what one begins with. A service unit can be found without its district too. */
  async fill() {
    const { district, serviceUnit } = this.lists
    Object.values(this.lists).forEach(emptyLevel)
    if (this.hasDistricts) await district.performSearch()
    if (!district.selected.length) await serviceUnit.performSearch()
  }

  onApply(id = this.lists.troop.selected[0]) {
    if (id === undefined) return toast('Please Select Troop', 'warning')
    this.searchPanel = false
    this.troopId = id
    this.contact = this.namesOf(id)
    this._screen.report(id, this.contact?.troop)
    void this.showDetails()
  }

  private fix(id: Id) {
    this.onApply(id)
    this._screen.lock()
  }

  /** What the lists know of a troop already. */
  private namesOf(id: Id): TroopContact | undefined {
    const { district, serviceUnit, troop } = this.lists
    const nameIn = ({ results }: LiveLevel, id?: Id) => results.find(entry => entry.id === id)?.description
    const name = nameIn(troop, id)
    if (name !== undefined) {
      return { troop: name, district: nameIn(district, district.selected[0]), serviceUnit: nameIn(serviceUnit, serviceUnit.selected[0]) }
    }
  }

  private showDetails() {
    const request = this._search.getOrganizationsDetails(this.troopId!, 'TROOP')
    return this.readings.troop.read(request, (details) => { this.contact = troopContact(details) })
  }
}

/** Volunteers see at once whose troops they look at, or that it is their own. */
function ownPlace(role?: RoleInfo): TroopContact | undefined {
  const isTroop = enumHelper.isUserRoleTroop(role?.role)
  const isUnit = isTroop || enumHelper.isUserRoleServiceUnit(role?.role)
  if (!isUnit && !enumHelper.isUserRoleDistrict(role?.role)) return
  return {
    district: orUnavailable(role?.district_name),
    ...(isUnit && { serviceUnit: orUnavailable(role?.serviceunit_name) }),
    ...(isTroop && { troop: orUnavailable(role?.troop_name) }),
  }
}
