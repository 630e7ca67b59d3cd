/*
 * Runs the order by which a cupboard gives donated cookies to a recipient, adding a list of
 * recipients to the shared handling of cupboard orders. Applying a cupboard loads that list;
 * choosing, adding and deleting then work on it, while the choice itself lives in the order's
 * fields and goes out with the save.
 */
import { act } from '@/services/requests/act'
import { LoadedList } from '@/services/requests/LoadedList'
import type { OrderKind } from '@/widgets/orderForm/orderKinds'
import type { OrderParty, Party } from '@/widgets/pickers/CupboardOrTroopController'
import { CupboardOrderController } from '../CupboardOrderController'
import { fulfilmentOrderService, type DonationRecipient } from './fulfilmentOrderService'

interface DonationFields extends Party { recipient_id: number | null }

const donation: OrderKind<DonationFields> = {
  path: 'fulfilment',
  type: 'CS_DONATION',
  title: 'Cookie Share Donation Order',
  name: 'Cookie share donation order',
  fields: { type: 'sent', id: 'sent', recipient_id: 'sent' },
  unit: () => 'PACKAGES',
  products: 'restock',
  buttons: ['canSave', 'canDelete'],
  // No recipient goes out as 0, since the field is null here when nothing is chosen. The action is
  // SAVE in every case, as this kind of order has no submit button.
  toWire: body => ({ ...body, recipient_id: body.recipient_id ?? 0, action: 'SAVE' }),
}

/** Cookies with which a cupboard makes good what customers have donated, for one programme. */
export class FulfilmentOrderController extends CupboardOrderController<DonationFields> {
  recipients = new LoadedList<DonationRecipient>()
  showRecipients = false

  constructor(private _service = fulfilmentOrderService) {
    super(donation, 'Please select a cupboard to create your cookie share donation Order')
  }

  get choices() { return this.recipients.entries.map(({ id, program_name }) => ({ code: id, value: program_name })) }

  /** The server says 0 for none. */
  get recipientId() { return this.order.fields.recipient_id || null }
  set recipientId(id: number | null) {
    this.order.fields.recipient_id = id
    // Set by hand so that a choice made here, or one taken back by a deletion, counts as something
    // still to be saved.
    this.order.form.changed = true
  }

  /**
   * Empty until the list is there, so that a stored recipient doesn't appear as "Not Selected"
   * while its name is still being read.
   */
  get recipientName() {
    return this.recipients.ready ? this.choices.find(({ code }) => code === this.recipientId)?.value ?? 'Not Selected' : ''
  }

  override onCupboardSelect(cupboard: OrderParty) {
    super.onCupboardSelect(cupboard)
    // Runs again for each applied cupboard but leaves recipient_id alone, so a recipient survives
    // a corrected cupboard.
    void this.recipients.load(this._service.getDonationRecipients)
  }

  /** Tells whether it was added. */
  async onAddRecipient(program_name: string) {
    const added = await act(() => this._service.postAddRecipient({ program_name }), { holdsNothing: true })
    if (added) this.recipients.entries = [...this.recipients.entries, { id: added.answer.id, program_name }]
    return !!added
  }

  async onDeleteRecipient(id: number) {
    const deleted = await act(() => this.recipients.deleteEntry(id, () => this._service.deleteRecipient(id)))
    // Goes through the setter above: if recipient 2 is chosen and deleted, the order is marked as
    // changed and its next save sends 0.
    if (deleted && this.recipientId === id) this.recipientId = null
  }
}
