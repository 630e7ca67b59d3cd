import { toast } from '@/platform/messages'
import { waitFor } from '@/services/requests/act'
import type { Id } from '@/services/vocabulary/id'
import { createLevels, partyLevels, type LiveLevel } from '@/widgets/pickers/levels'
import { populateContact, type PartyContact } from '@/widgets/pickers/partyContact'
import { emptyLevel } from '@/widgets/search/entries'
import { velSearchService, type UserDetails } from '@/widgets/search/velSearchService'

export interface GirlChooserRules {
  /** Another council than the user's own. */
  council?: () => Id | undefined
  /** What the search for girls is asked, whatever was typed. */
  girlQuery?: string
  /** Her service unit and troop are called as the lists call them. */
  namesFromLists?: boolean
  /** Who has the order now. */
  present?: () => Id | null | undefined
}

const registered = 3
const { serviceUnit, troop, girl } = partyLevels

/** Finds the girl who is to get a shipped order. `GirlChoice` shows it. */
export class GirlChooser {
  readonly lists: Record<'serviceUnit' | 'troop' | 'girl', LiveLevel>
  toContact?: PartyContact
  showToSearchList = false

  constructor(private readonly _rules: GirlChooserRules = {}, private readonly _search = velSearchService) {
    const { council, girlQuery } = _rules
    this.lists = createLevels({ serviceUnit, troop, girl }, {
      council,
      more: (name, typed) => ({ troop: [], transfer: true, query: name === 'girl' ? girlQuery ?? typed : typed }),
    }, _search)
  }

  /** Lists the service units afresh. */
  prefillServiceUnit() {
    Object.values(this.lists).forEach(emptyLevel)
    return this.lists.serviceUnit.performSearch()
  }

  async onApplyToContact() {
    const [id] = this.lists.girl.selected
    if (id === undefined) return toast('Please Select a Girl', 'warning')
    if (String(id) === String(this._rules.present?.())) return toast('Please Select a Different Girl', 'warning')
    const asked = await waitFor(() => this._search.getUserDetails(id))
    if (asked) this.take(id, asked.answer ?? {})
  }

  onResetTo() {
    this.toContact = undefined
    return this.prefillServiceUnit()
  }

  /** The chosen girl. Without one, the user is told to choose first. */
  needed() {
    if (!this.toContact) toast('Please select a Girl first.')
    return this.toContact
  }

  /** Her unit and her troop stay unchosen where the user has chosen none: the next search is for girls of all troops. */
  private take(id: Id, details: UserDetails) {
    if (details.user_status_id !== registered) toast('Girl not registered. Do you want to select a different girl?', 'warning')

    // Her own stock has nothing to do with a shipped order.
    const contact: PartyContact = { ...populateContact(details, id), quantity: undefined }
    if (this._rules.namesFromLists) {
      contact.serviceUnit = nameIn(this.lists.serviceUnit, details.service_unit_id) ?? contact.serviceUnit
      contact.troop = nameIn(this.lists.troop, details.troop_id) ?? contact.troop
    }
    this.toContact = contact
    this.showToSearchList = false
  }
}

const nameIn = ({ results }: LiveLevel, id?: Id) => results.find(entry => entry.id === id)?.description
