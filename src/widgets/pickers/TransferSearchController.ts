import { toast } from '@/platform/messages'
import { act } from '@/services/act'
import { enumHelper } from '@/services/enumHelper'
import { sessionService, type RoleInfo } from '@/services/sessionService'
import { velSearchService } from '@/services/velSearchService'
import type { EntryId, SearchListEntry } from '@/widgets/search/entries'
import { createLevels, partyLevels, type LiveLevel } from './levels'
import { populateContact, type PartyContact } from './partyContact'

type Level = keyof typeof partyLevels

/** The letters of a transfer type such as "C2T": what gives and what receives. */
const kinds = {
  G: { name: 'Girl', levels: ['serviceUnit', 'troop', 'girl'] },
  T: { name: 'Troop', levels: ['serviceUnit', 'troop'] },
  C: { name: 'Cupboard', levels: ['serviceUnit', 'cupboard'] },
} as const

interface Side {
  kind?: keyof typeof kinds
  lists: Partial<Record<Level, LiveLevel>>
  isLocked: boolean
  isOpen: boolean
}

export type SideName = 'from' | 'to'
const sides: SideName[] = ['from', 'to']

interface Screen {
  userOrganization?: Partial<Record<SideName, EntryId>> | null
  transferType: () => string | undefined
  measureBy: () => string | undefined
  report: (side: SideName, contact?: PartyContact) => void
}

/** Finds both parties of a transfer. A troop's or a cupboard's own people are one of them. */
export class TransferSearchController {
  readonly from: Side = { lists: {}, isLocked: false, isOpen: false }
  readonly to: Side = { lists: {}, isLocked: false, isOpen: false }
  private role?: RoleInfo

  constructor(private readonly _screen: Screen, private readonly _search = velSearchService, private readonly _session = sessionService) {}

  async init() {
    const { userOrganization } = this._screen
    sides.forEach(side => this._screen.report(side))
    this.role = (await this._session.getMeInfo()).role
    this.setTransferType()
    for (const side of sides) if (userOrganization?.[side]) void this.apply(side, userOrganization[side])
  }

  setTransferType(only?: SideName) {
    const type = this._screen.transferType()
    if (!type) return
    for (const side of only ? [only] : sides) {
      const kind = type[side === 'from' ? 0 : 2] as keyof typeof kinds
      const table = Object.fromEntries(kinds[kind].levels.map(level => [level, partyLevels[level]]))
      Object.assign(this[side], { kind, isLocked: false, lists: createLevels(table, { more: () => ({ transfer: true }) }, this._search) })
      this._screen.report(side)
      this.prefill(side, type)
    }
  }

  /** Begins with what the user's role has to do with. */
  private prefill(side: SideName, type: string) {
    const { kind, lists } = this[side]
    const last = kinds[kind!].levels.at(-1)!
    const isTroop = enumHelper.isUserRoleTroop(this.role?.role)
    if (!isTroop && !enumHelper.isUserRoleCupboard(this.role?.role)) return void lists.serviceUnit!.performSearch()

    this.fix(side, 'serviceUnit', isTroop)
    if (isTroop && type.includes('G')) {
      this.fix(side, 'troop', true)
      if (kind === 'T') this.pin(side)
      else void lists.girl!.performSearch()
    } else if (!isTroop && kind === 'C' && type !== 'C2C') {
      this.pin(side)
    } else if (isTroop ? type === 'T2T' : type.includes('C')) {
      void lists[last]!.performSearch()
    }
  }

  reset(side: SideName) {
    this.setTransferType(side)
    const type = this._screen.transferType()
    if (type === 'T2T' || type === 'C2C') this[side === 'from' ? 'to' : 'from'].isLocked = false
  }

  /** The user's own service unit, troop or cupboard. */
  private own(level: Exclude<Level, 'girl'>): SearchListEntry | undefined {
    const role = this.role ?? {} as RoleInfo
    const key = level === 'serviceUnit' ? 'serviceunit' : level
    const [id, description] = [role[`${key}_id`], role[`${key}_name`]]
    return id && description ? { id, description } : undefined
  }

  private fix(side: SideName, level: Exclude<Level, 'girl'>, readonly: boolean) {
    const entry = this.own(level)
    if (entry) Object.assign(this[side].lists[level]!, { results: [entry], selected: [entry.id], readonly })
  }

  /** Makes the user's own troop or cupboard this party for good. */
  private pin(side: SideName) {
    const level = this[side].kind === 'C' ? 'cupboard' : 'troop'
    const entry = this.own(level)
    if (!entry) return
    this.fix(side, 'serviceUnit', false)
    this.fix(side, level, false)
    this[side].isLocked = true
    void this.apply(side, entry.id)
  }

  async onApply(side: SideName) {
    const { kind, lists } = this[side]
    if (!kind) return
    const { levels, name } = kinds[kind]
    const id = lists[levels.at(-1)!]!.selected[0]
    // Cookies of a troop or a cupboard only move with its own people as one side.
    const type = this._screen.transferType()
    const ownLevel = type === 'T2T' && enumHelper.isUserRoleTroop(this.role?.role) ? 'troop'
      : type === 'C2C' && enumHelper.isUserRoleCupboard(this.role?.role) ? 'cupboard' : undefined
    if (ownLevel && id !== this.own(ownLevel)?.id) this.pin(side === 'from' ? 'to' : 'from')
    if (id === undefined) return toast(`Please Select a ${name}`, 'warning')
    await act(() => this.apply(side, id))
  }

  private async apply(side: SideName, id: EntryId) {
    const { kind, lists } = this[side]
    const details = await (kind === 'G'
      ? this._search.getUserDetails(id)
      : this._search.getOrganizationsDetails(id, kind === 'C' ? 'CUPBOARD' : 'TROOP'))
    // Reset or given another type since.
    if (this[side].lists !== lists) return
    this._screen.report(side, populateContact(details, id, this._screen.measureBy()))
    this[side].isOpen = false
  }
}
