import { FormRecord } from '@/forms/form'
import { toast } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { FirstSave, saveAgain } from '@/services/requests/FirstSave'
import { contactsService } from '@/widgets/customer/contactsService'
import { copyAddress, generateContactBody, type CustomerContact } from '@/widgets/customer/customerContact'
import { getGirlOrderInformation, type GirlOrder } from '../../girlOrder'

const toEdit = (contact?: CustomerContact | null): CustomerContact => ({
  first_name: contact?.first_name,
  last_name: contact?.last_name,
  email: contact?.email,
  language: contact?.language || 'EN',
  phone_number: contact?.phone_number,
  address: copyAddress(contact?.address),
})

/** Puts an order's customer into the girl's contact list, or corrects the entry that the order is linked to. */
export class UpdateContactController {
  form = new FormRecord()
  contact: CustomerContact
  private contactId?: number
  private readonly firstSave = new FirstSave<CustomerContact, CustomerContact>()

  constructor(private readonly order: GirlOrder, private readonly _service = contactsService) {
    this.contact = toEdit(order.contact)
    this.contactId = order.contact?.id
  }

  copyDeliveryInformation() {
    this.contact = toEdit(this.order.delivery_contact)
    // Also a wrong text, which never reached the record, gives way to the copy.
    this.form.markSubmitted()
    this.form.changed = true
  }

  async onUpdateContactSubmit() {
    this.form.invalidate()
    if (!this.form.valid) return toast('Please complete all required fields.', 'warning')
    if (!await this.firstSave.settle(this.findContact, ({ id }) => { this.contactId = id })) return
    const body = generateContactBody(this.contact)
    const send = () => this._service.editGirlContact(body, this.contactId, this.order.id)
    const save = () => (this.contactId ? send() : this.firstSave.send(body, send))
    const saved = await act(save, { done: 'Contact Information has been updated.', unanswered: saveAgain })
    if (!saved) return
    this.contactId = saved.answer?.id ?? this.contactId
    this.form.markSubmitted()
  }

  /** The order tells which contact it is linked to by now. */
  async findContact() {
    const order = await getGirlOrderInformation(this.order.id)
    return order?.contact ? [{ stored: order.contact }] : []
  }
}
