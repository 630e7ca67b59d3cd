/*
 * Takes a customer's order at a troop's virtual booth, first the contact, then the cookies and the
 * payment. The landing page hands over the troop's preference and the type of sale beside the
 * address, and `init` sends the customer back there when the preference is lacking. An order to
 * pick up also needs one of the preference's reservations, whose id goes along with the charge.
 */
import { state } from '@/app/state'
import { toast } from '@/platform/messages'
import type { TroopOrderPreference } from '@/services/session/sessionService'
import type { CustomerContact } from '@/widgets/customer/customerContact'
import type { Charge } from '@/widgets/payment/VelPaymentStep.vue'
import { CardSale } from '@/widgets/payment/CardSale'
import { virtualBoothPaymentService } from './cardSaleServices'
import { joined } from './joined'

/** A customer orders from a troop's virtual booth, to be delivered or picked up. */
export class VirtualBoothPaymentController extends CardSale {
  readonly preference = state.params.preference as TroopOrderPreference | undefined
  /**
   * Anything but "PICKUP" counts as a delivery.
   */
  readonly isPickupSaleType = state.params.saleType === 'PICKUP'
  readonly contact: CustomerContact = {}
  selectedBoothId?: string | null
  allowSms = false
  isDonatable = false
  private readonly id = String(state.params.id ?? '')

  constructor(private readonly _service = virtualBoothPaymentService) {
    super()
  }

  init() {
    if (!this.preference) return this.toLanding()
  }

  /**
   * The banner names both hours only when both are known: "between 4:00 PM and 6:00 PM". With the
   * start alone it ends in "at 4:00 PM", and missing texts drop out together with their
   * separators.
   */
  get booths() {
    return (this.preference?.reservations ?? []).map(({ id, date, time, end_time, location, address }) => {
      const hours = joined(' to ', time, end_time)
      const placeAndDay = joined(' on ', joined(', ', location, address), date)
      return {
        id,
        label: joined(', ', date, hours),
        footnote: joined(',  ', location, address),
        banner: time && end_time ? `${placeAndDay} between ${time} and ${end_time}` : joined(' at ', placeAndDay, time),
      }
    })
  }

  get heading() {
    return {
      firstLabel: this.isPickupSaleType ? 'Pick Up Info' : 'Delivery Address',
      step: this.step,
      booth: this.booths.find(({ id }) => String(id) === this.selectedBoothId)?.banner,
    }
  }

  /**
   * The form shows its errors before the booth is looked at, so a customer who lacks both learns
   * of both at once. The cookies open when the form is valid and, for a pick-up, a booth is
   * chosen.
   */
  onContactNext() {
    if (!this.form.valid) this.form.invalidate()
    if (this.isPickupSaleType && !this.selectedBoothId) toast('Please select a pick up location to proceed.', 'warning')
    else if (this.form.valid) this.show('cookies')
  }

  /**
   * Turns the flat contact into the server's shape, with the mobile number inside `phone`. A booth
   * that isn't chosen becomes undefined rather than null, so JSON leaves `booth_id` out.
   */
  send({ amount, zipCode, token }: Charge) {
    const { first_name, last_name, email, phone_number: mobile, address } = this.contact
    return this._service.postVirtualBoothPayment({
      id: this.id,
      delivery_contact: { first_name, last_name, email, phone: { mobile }, address },
      amount,
      donation_accepted: this.isDonatable,
      allow_sms: this.allowSms,
      zip_code: zipCode,
      token,
      cookies: this.cookies,
      booth_id: this.selectedBoothId ?? undefined,
    })
  }

  /** The way back must not lead to an order that is placed already. */
  toLanding() {
    return state.go('virtual-booth-landing', { id: this.id }, { replace: true })
  }
}
