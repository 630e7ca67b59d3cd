/*
 * Drives the dialog that adds a troop or edits one from the list. What it opens depends on the
 * record's rights and on the user's role, which the base loads before it calls `prepare`. The wish
 * for a new account travels from the record to its contact in `prepare`, where the form can change
 * it, and back again in `save`.
 */
import { notify } from '@/platform/dialogs'
import { TroopItemBaseController } from './TroopItemBaseController'
import { editableInDialog } from './troopRights'
import type { TroopRecord } from './troopService'

const pointToErrors = () =>
  notify('Please correct the errors outlined at the top of the page and submit your request again.', 'error', 5000)

export class TroopItemController extends TroopItemBaseController {
  /** 0 for a new troop. */
  constructor(private readonly troopId: number) {
    super()
  }

  get editable() {
    return editableInDialog(this.draft.record?.action ?? {}, this.role)
  }

  protected read() {
    return this.troopId > 0 ? this._troopService.getTroop(this.troopId) : this._troopService.createTroop()
  }

  protected prepare(troop: TroopRecord) {
    // A new troop's level is to be chosen, whatever the server suggests; a service unit 0 is none.
    if (!this.troopId) Object.assign(troop, { trooplevel_id: null, serviceunit_id: troop.serviceunit_id || null })
    // Rights are partial, so a missing one would leave undefined here instead of false.
    const { primaryContact = false, alternateContact = false } = this.editable
    troop.primary_contact.can_create_account = primaryContact
    troop.primary_contact.create_account = troop.create_primary_contact
    troop.alternate_contact.can_create_account = alternateContact
    troop.alternate_contact.create_account = troop.create_alternate_contact
  }

  /** True when it is saved. */
  async save() {
    const { draft } = this
    if (this.plans.isWaiting) return false
    if (!draft.passes()) return pointToErrors()
    const troop = draft.record!
    troop.create_primary_contact = troop.primary_contact.create_account
    troop.create_alternate_contact = troop.alternate_contact.create_account
    const saved = await this.send(() => this._troopService.saveTroop(troop))
    // The server's refusals are known only after `send`, unlike the form's own errors, which end
    // the save before anything goes out.
    if (draft.refusals.length) pointToErrors()
    return Boolean(saved)
  }
}
