/*
 * Holds the question that stands before an order is cancelled, deleted or refunded, and sends the
 * matching request after a yes. `ask` stores the kind and the order, `title` and `facts` describe
 * them, and `confirm` looks up the request in `changes`. `asked` is the only state: while it is
 * undefined, no question is open.
 */
import { act } from '@/services/requests/act'
import { showDay } from '@/services/tools/days'
import type { Fact } from '@/widgets/lists/VelFactList.vue'
import { showAmount } from '@/widgets/payment/receiptFacts'
import type { GirlOrder } from '../girlOrder'
import { displayPaid, displayPaymentMethod, displayStatus, displayType, factIfAny } from '../orderTexts'
import { manageOrderService } from './manageOrderService'

const changes = {
  cancel: {
    // This request takes a list of ids, so the single id is wrapped; the other two take it bare.
    send: (id: number) => manageOrderService.patchOrderStatusInformation({ id: [id], status: 'CANCELLED' }),
    done: 'Order has been cancelled.',
  },
  delete: { send: manageOrderService.deleteGirlOrder, done: 'Order has been Deleted.' },
  refund: { send: manageOrderService.refundGirlOrder, done: 'Order has been Refunded.' },
}
/**
 * Follows the keys of `changes`. A key is also the verb in the title, as in "want to refund this
 * order?".
 */
type Kind = keyof typeof changes

/** Cancelling, deleting or refunding an order: the question, and the request after a yes. */
export class OrderChange {
  asked?: { kind: Kind, order: GirlOrder }

  constructor(private readonly loadOrders: () => unknown) {}

  get title() {
    return `Are you sure you want to ${this.asked?.kind} this order?`
  }

  /**
   * Read this only while a question is open, as `asked` is taken for granted. Payment method,
   * status and transaction number are left out when cancelling.
   */
  get facts(): Fact[] {
    const { kind, order } = this.asked!
    const payment: Fact[] = [
      ['Payment Method', displayPaymentMethod(order.payment_method_id)],
      ['Status', displayStatus(order)],
      ...factIfAny('Transaction Number', order.transaction_number),
    ]
    return [
      ['First Name', order.delivery_contact?.first_name],
      ['Last Name', order.delivery_contact?.last_name],
      ['Email Address', order.delivery_contact?.email],
      ['Order Number', order.id],
      ['Date Ordered', showDay(order.order_date, 'MMMM D, YYYY')],
      ['Type', displayType(order.type)],
      ...(kind === 'cancel' ? [] : payment),
      ['Paid', displayPaid(order)],
      ['Amount', showAmount(order.amount)],
    ]
  }

  ask(kind: Kind, order: GirlOrder) {
    this.asked = { kind, order }
  }

  /**
   * Closing without a yes calls for a reload only after a cancel question.
   */
  close() {
    if (this.asked?.kind === 'cancel') this.loadOrders()
    this.asked = undefined
  }

  async confirm() {
    // Keeps hold of the question being answered, because `this.asked` may change while the request
    // runs.
    const { asked } = this
    if (!asked) return
    const { send, done } = changes[asked.kind]
    const changed = await act(() => send(asked.order.id), { done })
    // A failed request leaves the question open, so that yes can be pressed again.
    if (!changed) return
    // Compares the object itself: a question asked in the meantime, even about the same order, is
    // not closed by this answer.
    if (this.asked === asked) this.asked = undefined
    this.loadOrders()
  }
}
