/*
 * Finds both parties of a transfer, for `VelTransferSearch`. Each side, "from" and "to", has lists to search in, level
 * by level, and at most one party.
 *
 * - A type such as "T2G" empties both sides, and brings back the parties that she had chosen for it before. `begin`
 *   fills the lists, or `pin`s the user's own troop or cupboard, as `transferRules` says for the role. A stored transfer
 *   only shows its two parties.
 * - Apply reads the chosen party and reports it to the screen (`apply`). The other side may have to move then: to the
 *   user's own troop or cupboard (`keepOwn`), or to the same troop or the user's service unit (`follow`).
 * - Reset lets a side begin anew. An answer counts only while its side still has the `ticket` that it was asked with.
 */
import { PerChoice } from '@/forms/PerChoice'
import { toast } from '@/platform/messages'
import { waitFor } from '@/services/requests/act'
import { Reading } from '@/services/requests/Reading'
import { sessionService, type RoleInfo } from '@/services/session/sessionService'
import type { Id } from '@/services/vocabulary/id'
import { velSearchService, type OrganizationDetails, type UserDetails } from '@/widgets/search/velSearchService'
import type { SearchListEntry } from '@/widgets/search/entries'
import { createLevels, partyLevels, type LiveLevel } from './levels'
import { populateContact, readParty, type PartyContact } from './partyContact'
import { transferRules } from './transferRules'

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
  /** Grows with all that makes an answer on its way too old: another type, Reset and Apply. */
  ticket: number
  contact?: PartyContact
  /** Where the party stands. */
  unit?: Id
  troop?: Id
  /** The party that the user has no say about. */
  fixedId?: Id
}

export type SideName = 'from' | 'to'
export const sides: SideName[] = ['from', 'to']
const opposite = { from: 'to', to: 'from' } as const
const newSide = (): Side => ({ lists: {}, isLocked: false, isOpen: false, ticket: 0 })

interface Screen {
  /** The parties of a transfer that is stored. */
  userOrganization: () => Partial<Record<SideName, Id>> | null | undefined
  transferType: () => string | undefined
  measureBy: () => string | undefined
  report: (side: SideName, contact?: PartyContact) => void
}

export class TransferSearchController {
  readonly from = newSide()
  readonly to = newSide()
  private role?: RoleInfo
  private readonly user = new Reading()
  private readonly readings = { from: new Reading(), to: new Reading() }
  private readonly chosen = new PerChoice<Record<SideName, Side>>(undefined)

  constructor(private readonly _screen: Screen, private readonly _search = velSearchService, private readonly _session = sessionService) {}

  async init() {
    sides.forEach(side => this._screen.report(side))
    await this.readUser()
  }

  private readUser() {
    return this.user.read(this._session.getMeInfo(), ({ role }) => {
      this.role = role
      this.setTransferType()
    })
  }

  /** What the side begins with is on its way. */
  isComing(side: SideName) { return this.user.loading || this.readings[side].loading }
  hasFailed(side: SideName) { return this.user.failed || this.readings[side].failed }

  retry(side: SideName) {
    return this.user.failed ? this.readUser() : this.show(side, this[side].fixedId!)
  }

  private get rules() { return transferRules(this._screen.transferType() ?? '', this.role?.role) }

  setTransferType() {
    const type = this._screen.transferType()
    if (!type) return
    const earlier = this.chosen.turnTo(type, { from: { ...this.from }, to: { ...this.to } })
    sides.forEach(side => this.empty(side))
    if (this._screen.userOrganization()) this.showStored()
    else sides.filter(side => !this.putBack(side, earlier?.[side])).forEach(side => void this.begin(side))
  }

  /** Tells whether there was a party. */
  private putBack(side: SideName, earlier?: Side) {
    if (!earlier?.contact) return false
    Object.assign(this[side], earlier, { ticket: this[side].ticket })
    this._screen.report(side, earlier.contact)
    return true
  }

  /** Shows the parties by their ids alone, with the stock that they have now. */
  showStored() {
    const stored = this._screen.userOrganization()
    for (const side of sides) if (this[side].kind && stored?.[side]) void this.show(side, stored[side])
  }

  /** Shows a party that the user has no say about; when it can't be had, the user may try again. */
  private async show(side: SideName, id: Id) {
    this[side].fixedId = id
    await this.readings[side].run(() => this.apply(side, id))
  }

  /** The other side is free again, with its party, unless the role has no choice there. */
  onReset(side: SideName) {
    this.empty(side)
    const other = opposite[side]
    this[other].isLocked = this.rules[other] === 'own'
    void this.begin(side)
  }

  private empty(side: SideName) {
    const type = this._screen.transferType()!
    const kind = type[side === 'from' ? 0 : 2] as keyof typeof kinds
    const table = Object.fromEntries(kinds[kind].levels.map(level => [level, partyLevels[level]]))
    const cupboard = this.rules.isCupboard && this.role?.cupboard_id
    const lists = createLevels(table, {
      more: (level, query) => ({
        troop: [],
        transfer: true,
        transfer_type: type,
        // A cupboard begins with the service units that it serves.
        ...(level === 'serviceUnit' && !query && cupboard && { cupboard: [cupboard] }),
      }),
    }, this._search)
    Object.assign(this[side], {
      ...newSide(),
      kind,
      lists,
      ticket: this[side].ticket + 1,
      contact: undefined,
      unit: undefined,
      troop: undefined,
    })
    this.readings[side].forget()
    this._screen.report(side)
  }

  private async begin(side: SideName) {
    const { kind, lists } = this[side]
    const [, next, last = next] = kinds[kind!].levels
    const [unit, troop, party] = [this.own('serviceUnit'), this.own('troop'), this.own(kind === 'C' ? 'cupboard' : 'troop')]
    const start = this.rules[side]
    if (start === 'own' && party.id) return this.pin(side, party.id)
    if (start === 'girls' && troop.id) return this.listGirls(side, unit, troop)
    // Where one party has to be of the own service unit and the other isn't, this one is.
    if (start === 'unit' || this.isForeign(opposite[side])) {
      fix(lists.serviceUnit!, unit, start !== 'unit')
      return lists[next]!.performSearch()
    }
    if (start === 'none') return
    await lists.serviceUnit!.performSearch()
    if (start === 'all' && !lists.serviceUnit!.selected.length) await lists[last]!.performSearch()
  }

  private isForeign(side: SideName) {
    const { unit } = this[side]
    return this.rules.tie === 'unit' && unit !== undefined && unit !== this.own('serviceUnit').id
  }

  private own(level: Exclude<Level, 'girl'>): SearchListEntry {
    const { role } = this
    const key = level === 'serviceUnit' ? 'serviceunit' : level
    return { id: role?.[`${key}_id`] ?? '', description: role?.[`${key}_name`] ?? '(No Service Unit)' }
  }

  /** Leaves no choice but this party. */
  private async pin(side: SideName, id: Id) {
    this[side].isLocked = true
    if (this[side].troop !== id) this._screen.report(side)
    await this.show(side, id)
  }

  private listGirls(side: SideName, serviceUnit: SearchListEntry, troop: SearchListEntry) {
    const { lists } = this[side]
    fix(lists.serviceUnit!, serviceUnit)
    fix(lists.troop!, troop)
    return lists.girl!.performSearch()
  }

  async onApply(side: SideName) {
    const { kind, lists } = this[side]
    if (!kind) return
    const { levels, name } = kinds[kind]
    const id = lists[levels.at(-1)!]!.selected[0]
    if (this.rules.tie === 'own') this.keepOwn(opposite[side], id)
    if (id === undefined) return toast(`Please Select a ${name}`, 'warning')
    // Inside, since both sides may be on their way, and on a phone the lists' dialog closes with the answer.
    await waitFor(async () => {
      const details = await this.apply(side, id)
      if (details) this.follow(opposite[side], details)
    })
  }

  /** Makes this side the user's own troop or cupboard, unless the other one is. */
  private keepOwn(side: SideName, otherId?: Id) {
    const { id } = this.own(this[side].kind === 'C' ? 'cupboard' : 'troop')
    if (id && id !== otherId) void this.pin(side, id)
    else if (this[side].isLocked) this.beginAgain(side)
  }

  private beginAgain(side: SideName) {
    this.empty(side)
    void this.begin(side)
  }

  /** Brings this side to where the other one stands: girls trade within their troop only. */
  private follow(
    side: SideName,
    { service_unit_id: unit, service_unit_name, troop_id: troop, troop_name }: OrganizationDetails | UserDetails,
  ) {
    const { kind, lists } = this[side]
    if (!this._screen.transferType()?.includes('G')) {
      if (this.isForeign(opposite[side]) && this[side].unit !== this.own('serviceUnit').id) this.beginAgain(side)
    } else if (!troop) {
      return
    } else if (kind === 'T') {
      void this.pin(side, troop)
    } else if ((this[side].troop ?? lists.troop!.selected[0]) !== troop) {
      this.empty(side)
      void this.listGirls(side, { id: unit ?? '', description: service_unit_name ?? '' }, { id: troop, description: troop_name ?? '' })
    }
  }

  private async apply(side: SideName, id: Id) {
    const ticket = ++this[side].ticket
    const details = await readParty(this[side].kind, id, this._search)
    if (ticket !== this[side].ticket) return
    const contact = populateContact(details, id, this._screen.measureBy())
    Object.assign(this[side], { isOpen: false, contact, unit: details.service_unit_id, troop: details.troop_id })
    this._screen.report(side, contact)
    return details
  }
}

function fix(level: LiveLevel, entry: SearchListEntry, readonly = true) {
  Object.assign(level, { results: [entry], selected: entry.id ? [entry.id] : [], readonly })
}
