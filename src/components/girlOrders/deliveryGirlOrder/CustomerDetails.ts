import { nextTick } from 'vue'
import { fullName } from '@/filters/fullName'
import { FormRecord } from '@/forms/form'
import { toast } from '@/platform/messages'
import { waitFor } from '@/services/requests/act'
import { phoneDigits } from '@/services/tools/phones'
import { copyAddress, type CustomerContact } from '@/widgets/customer/customerContact'
import type { GirlOrder } from '../girlOrder'
import { shouldDisableEmailInput } from './choiceRules'
import { deliveryGirlOrderService } from './deliveryGirlOrderService'

/** So long (in ms) the next step waits for the look-up. What comes later still fills in what is empty. */
const patience = 5000

const hasAddress = ({ address }: CustomerContact) => Object.values(copyAddress(address)).some(Boolean)

/** Whom an order is for, and which of the girl's contacts that is. */
export class CustomerDetails {
  form = new FormRecord()
  deliveryContact: CustomerContact = { address: {} }
  contactId?: number
  saveToContact = false
  isOptionalOpen = false
  disableEmailInput = false
  /** The address that the other fields belong to. */
  private knownEmail?: string | null
  private lookingUp?: Promise<boolean>
  /** She has gone on with what she has entered. */
  private isConfirmed = false

  load(order: GirlOrder) {
    const contact = order.delivery_contact ?? {}
    this.deliveryContact = { ...contact, address: { ...contact.address } }
    this.contactId = order.contact?.id
    this.knownEmail = contact.email
    this.isOptionalOpen = !!contact.phone_number || hasAddress(contact)
    this.disableEmailInput = shouldDisableEmailInput(order)
  }

  /** True when a contact has changed the names. Who asks while the address is looked up waits for that answer. */
  async lookUp() {
    const { email } = this.deliveryContact
    if (email && email !== this.knownEmail) {
      const tooLate = new Promise<boolean>(resolve => setTimeout(() => resolve(false), patience))
      this.lookingUp = Promise.race([this.fillIn(email), tooLate])
    }
    return await this.lookingUp ?? false
  }

  get names() {
    return fullName(this.deliveryContact)
  }

  private async fillIn(email: string) {
    this.knownEmail = email
    this.isConfirmed = false
    const search = deliveryGirlOrderService.getContact(email).catch(() => undefined)
    // Whatever she asks for meanwhile, the order belongs to her contact.
    void waitFor(() => search, { text: 'Searching for customer details.  Please wait...' })
    const found = await search
    if (this.knownEmail !== email) return false
    this.lookingUp = undefined
    const contact = found?.length === 1 ? found[0] : undefined
    this.contactId = contact?.id
    if (!contact) return false
    const { names, deliveryContact, isConfirmed } = this
    const { first_name, last_name, phone_number } = contact
    if (!isConfirmed) Object.assign(deliveryContact, { first_name, last_name })
    if (!isConfirmed || !deliveryContact.phone_number) deliveryContact.phone_number = phone_number
    if (!isConfirmed || !hasAddress(deliveryContact)) Object.assign(deliveryContact.address!, copyAddress(contact.address))
    deliveryContact.email = contact.email
    this.knownEmail = contact.email
    this.isOptionalOpen = true
    // What she has typed meanwhile stays.
    await nextTick()
    return this.names !== names
  }

  /** Shows what is wrong, if anything. */
  check() {
    if (this.form.valid) return this.isConfirmed = true
    this.form.invalidate()
    const wrong = [...this.form.controls].filter(field => field.errors.length)
    if (wrong.some(({ name }) => name === 'phone' || name.startsWith('address'))) this.isOptionalOpen = true
    toast('Please complete all required fields.', 'warning')
    return false
  }

  toSend(): CustomerContact {
    const { phone_number, language } = this.deliveryContact
    return { ...this.deliveryContact, phone_number: phone_number && phoneDigits(phone_number), language: language || 'EN' }
  }
}
