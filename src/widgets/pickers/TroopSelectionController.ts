import { nextTick } from 'vue'
import { toast } from '@/platform/messages'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { inTime } from '@/services/requests/inTime'
import { sessionService, type RoleInfo } from '@/services/session/sessionService'
import type { Id } from '@/services/vocabulary/id'
import { velSearchService, type OrganizationDetails } from '@/widgets/search/velSearchService'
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
  private readingTroop?: Promise<OrganizationDetails>
  /** What the picker begins with, or the details of its troop, can't be read. */
  retry?: () => unknown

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
    await this.attempt(() => this.begin())
  }

  /** What the picker begins with, or the details of its troop, are on their way. */
  get coming() { return !this.isBegun || !!this.readingTroop }

  private async attempt(read: () => Promise<void>) {
    await read().catch(() => {
      const earlier = this.retry
      this.retry = () => {
        this.retry = undefined
        return Promise.all([earlier?.(), this.attempt(read)])
      }
    })
  }

  private async begin() {
    const { organization, initCollapse, isLocked } = this._screen
    const reading = Promise.all([this._session.getCouncilPreferences(), this._session.getMeInfo()])
    const [{ hasDistricts = false }, { role }] = await inTime(reading)
    Object.assign(this, { hasDistricts, isBegun: true })
    const isOwn = enumHelper.isUserRoleTroop(role?.role)
    if (isOwn && role?.troop_id && !organization?.id) this.fix(role.troop_id)
    if (!organization?.id) this.contact ??= ownPlace(role)
    // A screen may leave it open even then.
    await nextTick()
    if (isLocked()) return
    this.searchPanel = !isOwn && !initCollapse && !narrow.value
    void this.fill()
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
    this.retry = undefined
    this.contact = this.namesOf(id)
    this._screen.report(id, this.contact?.troop)
    void this.attempt(() => this.showDetails(id))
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

  private async showDetails(id: Id) {
    const reading = inTime(this._search.getOrganizationsDetails(id, 'TROOP'))
    this.readingTroop = reading
    const isNewest = () => this.readingTroop === reading
    try {
      const details = await reading
      if (isNewest()) this.contact = troopContact(details)
    } catch (failure) {
      if (isNewest()) throw failure
    } finally {
      if (isNewest()) this.readingTroop = undefined
    }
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
