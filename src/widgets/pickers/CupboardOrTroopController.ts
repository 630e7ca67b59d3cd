/*
 * Lets the user search for a cupboard or a troop and reports the chosen one with its details to
 * the screen. Two ways lead to `take`, which sets the contact, closes the search panel and
 * reports: the party that was given, read at the start, and the one that the user applies. The two
 * lists share one choice, so an automatic pick in one empties the other. `init` has to run first,
 * since it starts the searches and the watch that the picking relies on.
 */
import { watch } from 'vue'
import { velAddressFormatter } from '@/filters/address'
import { toast } from '@/platform/messages'
import { waitFor } from '@/services/requests/act'
import { Reading } from '@/services/requests/Reading'
import type { Id } from '@/services/vocabulary/id'
import { velSearchService, type OrganizationDetails, type OrganizationSearchQuery } from '@/widgets/search/velSearchService'
import { narrow } from '@/elements/narrow'
import { createLevels, single, type LiveLevel } from './levels'
import { orUnavailable, personDetails, troopContact, type TroopContact } from './partyContact'

export interface Party { id: Id, type: 'CUPBOARD' | 'TROOP' }

const names: Record<Party['type'], string> = { CUPBOARD: 'Cupboard', TROOP: 'Troop' }

/** The party of an order, with what the server knows of it. */
export type OrderParty = OrganizationDetails & Party

interface Screen {
  /** The party of an order that exists already, or the user's own. */
  organization?: Party | null
  offered: Party['type'][]
  readOnly: boolean
  regularCupboardsOnly: boolean
  cupboardSearch?: Partial<OrganizationSearchQuery>
  ownAddress?: boolean
  report: (party: OrderParty) => void
}

/** Finds one cupboard or one troop, never both. */
export class CupboardOrTroopController {
  readonly lists: Record<'cupboard' | 'troop', LiveLevel>
  contact?: TroopContact & { cupboard?: string, address?: string }
  searchPanel = false
  /** Of the party that was given. */
  private readonly reading = new Reading()
  private readonly _detailsOf
  /** What stood in each search box at the last choice. */
  private _typedBeforeChoice: { cupboard?: string, troop?: string } = {}

  constructor(private readonly _screen: Screen, search = velSearchService) {
    this._detailsOf = ({ id, type }: Party) =>
      (type === 'CUPBOARD' ? search.getCupboardDetails(id) : search.getOrganizationsDetails(id, type))
    // The screen's own cupboardSearch is spread last, so a cupboard_type in it wins over the one
    // that regularCupboardsOnly gives.
    this.lists = createLevels<'cupboard' | 'troop'>({
      cupboard: { type: 'CUPBOARD', more: { cupboard_type: _screen.regularCupboardsOnly ? 'REGULAR' : null, ..._screen.cupboardSearch } },
      troop: { type: 'TROOP' },
    }, {
      picks: (results, name, level) => {
        const only = single(results)
        if (!only.length) return []
        const other = this.lists[name === 'troop' ? 'cupboard' : 'troop']
        // What the user has chosen among several stands, unless the user has searched here since.
        const isNewSearch = level.query && level.query !== this._typedBeforeChoice[name]
        // Say she chose one of five troops and the cupboard search then finds a single hit. With
        // an empty cupboard box, or the text that stood there at her choice, the troop stays. With
        // new text in the box the cupboard is picked and the troop let go.
        if (!isNewSearch && other.selected.length && other.results.length > 1) return []
        other.selected = []
        return only
      },
    }, search)
  }

  async init() {
    const { readOnly } = this._screen
    const { cupboard, troop } = this.lists
    // Any change of either choice notes both search boxes, because `picks` compares a list's text
    // with what it was when the other list's choice was made.
    watch([() => cupboard.selected[0], () => troop.selected[0]], () => {
      this._typedBeforeChoice = { cupboard: cupboard.query, troop: troop.query }
    })
    this.searchPanel = !narrow.value
    // The searches aren't awaited, so the given party can show before the lists are filled.
    if (!readOnly) Object.values(this.levels).forEach(level => void level.performSearch())
    await this.showGiven()
  }

  async showGiven() {
    const { organization } = this._screen
    if (organization) await this.reading.read(this._detailsOf(organization), details => this.take(organization, details))
  }

  // She may have found another one meanwhile.
  get coming() { return this.reading.loading && !this.contact }
  get failed() { return this.reading.failed && !this.contact }

  get levels(): Partial<typeof this.lists> {
    const { cupboard, troop } = this.lists
    const { offered } = this._screen
    // Spreading false adds nothing, so a type that isn't offered has no key here and `init`
    // doesn't search it.
    return { ...(offered.includes('CUPBOARD') && { cupboard }), ...(offered.includes('TROOP') && { troop }) }
  }

  get details(): Record<string, string[]> | undefined {
    if (!this.contact) return
    // `take` sets the address together with the cupboard's name, hence the assertion.
    return this.contact.cupboard ? { 'Address:': [this.contact.address!] } : personDetails(this.contact)
  }

  async onApplyContact() {
    const { cupboard: { selected: [cupboard] }, troop: { selected: [troop] } } = this.lists
    const id = cupboard ?? troop
    if (id === undefined) return toast(`Please Select ${this._screen.offered.map(type => names[type]).join(' or ')}`, 'warning')
    // If both lists have a choice, the cupboard wins, in the id above as well as in the type here.
    const party: Party = { id, type: cupboard === undefined ? 'TROOP' : 'CUPBOARD' }
    const found = await waitFor(() => this._detailsOf(party))
    if (!found) return
    // The party that was given may still be on its way.
    this.reading.forget()
    this.take(party, found.answer)
  }

  private take(party: Party, details: OrganizationDetails) {
    // The contact's address comes first and the organization's own fills in for it, unless the
    // screen asks for the own one. Only a cupboard shows it.
    const address = this._screen.ownAddress ? details.address : details.contact?.address ?? details.address
    this.contact = party.type === 'TROOP'
      ? troopContact(details)
      : { cupboard: orUnavailable(details.name), address: velAddressFormatter(address) }
    this.searchPanel = false
    // The party is spread last, so the id and type that were asked for stand over any in the
    // details.
    this._screen.report({ ...details, ...party })
  }
}
