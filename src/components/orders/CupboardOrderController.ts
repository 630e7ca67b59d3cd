import type { OrderKind } from '@/widgets/orderForm/orderKinds'
import { OrderForm } from '@/widgets/orderForm/OrderForm'
import type { OrderParty, Party } from '@/widgets/pickers/CupboardOrTroopController'

const noProducts = 'Please update your list of Council Products in the Council menu to make cookies available for this order.'

/** An order of one cupboard, which the user chooses and which stays once the order is stored. */
export class CupboardOrderController<Fields extends Party = Party> {
  order: OrderForm<Fields>
  /** The cupboard of a stored order. */
  organization?: Party
  /** It is known whether there is a stored order. */
  isOpen = false
  isCupboardRead = false

  constructor(kind: OrderKind<Fields>, private invitation: string) {
    this.order = new OrderForm(kind)
  }

  async init() {
    const opened = await this.order.open()
    if (opened?.stored) this.organization = { id: opened.stored.id, type: 'CUPBOARD' }
    this.isOpen = !!opened
  }

  get isReady() { return !!this.order.fields.id && this.order.hasProducts }
  get panelText() { return this.order.fields.id ? noProducts : this.invitation }

  onCupboardSelect({ id }: OrderParty) {
    const { fields } = this.order
    Object.assign(fields, { id, type: fields.type ?? 'CUPBOARD' })
    this.isCupboardRead = true
  }
}
