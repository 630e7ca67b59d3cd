import { nextTick } from 'vue'
import { fullName } from '@/filters/fullName'
import { FormRecord } from '@/forms/form'
import { LookUp } from '@/forms/LookUp'
import { toast } from '@/platform/messages'
import { phoneDigits } from '@/services/tools/phones'
import { copyAddress, type CustomerContact } from '@/widgets/customer/customerContact'
import type { GirlOrder } from '../girlOrder'
import { shouldDisableEmailInput } from './choiceRules'
import { deliveryGirlOrderService } from './deliveryGirlOrderService'

const hasAddress = ({ address }: CustomerContact) => Object.values(copyAddress(address)).some(Boolean)

const lookUpFrom = (email: string) =>
  new LookUp(email, deliveryGirlOrderService.getContact, 'Searching for customer details.  Please wait...')

/** Whom an order is for, and which of the girl's contacts that is. */
export class CustomerDetails {
  form = new FormRecord()
  deliveryContact: CustomerContact = { address: {} }
  contactId?: number
  saveToContact = false
  isOptionalOpen = false
  disableEmailInput = false
  private known = lookUpFrom('')
  /** The address with which she has gone on. What else she had entered stays as it was. */
  private confirmed?: string
  /** What showed when she pressed "Next", of several presses at the first. */
  private atPress?: { names: string, details: unknown[] }

  load(order: GirlOrder) {
    const contact = order.delivery_contact ?? {}
    this.deliveryContact = { ...contact, address: { ...contact.address } }
    this.known = lookUpFrom(contact.email ?? '')
    this.known.fill<CustomerDetails>(this, { contactId: order.contact?.id })
    this.isOptionalOpen = !!contact.phone_number || hasAddress(contact)
    this.disableEmailInput = shouldDisableEmailInput(order)
  }

  async lookUp() {
    await this.known.turnTo(this.deliveryContact.email ?? '', found => this.take(found))
    // What she has typed meanwhile stays.
    await nextTick()
  }

  /** Looks the address up before she goes on. True when that shows other names, or another phone or address than stood there. */
  async bringsUpOthers() {
    const { names, details } = this.atPress ??= { names: this.names, details: this.details }
    await this.lookUp()
    this.atPress = undefined
    const now = this.details
    return !!this.names && (this.names !== names || details.some((detail, place) => detail && detail !== now[place]))
  }

  get names() {
    return fullName(this.deliveryContact)
  }

  private get details() {
    const { phone_number, address } = this.deliveryContact
    return [phoneDigits(phone_number ?? ''), ...Object.values(copyAddress(address))]
  }

  private take(found: CustomerContact[] | null) {
    const contact = found?.length === 1 ? found[0] : undefined
    if (!contact) return
    const { known, deliveryContact } = this
    const isConfirmed = this.confirmed === known.entry
    const { first_name, last_name, phone_number } = contact
    known.fill<CustomerDetails>(this, { contactId: contact.id })
    if (!isConfirmed) known.fill(deliveryContact, { first_name, last_name })
    if (!isConfirmed || !deliveryContact.phone_number) known.fill(deliveryContact, { phone_number })
    if (!isConfirmed || !hasAddress(deliveryContact)) known.fill(deliveryContact.address!, copyAddress(contact.address))
    deliveryContact.email = contact.email
    known.entry = contact.email ?? ''
    this.isOptionalOpen = true
  }

  /** Shows what is wrong, if anything. */
  check() {
    if (this.form.valid) {
      this.confirmed = this.known.entry
      return true
    }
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
