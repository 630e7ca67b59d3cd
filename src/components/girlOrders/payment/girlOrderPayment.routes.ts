/*
 * Registers the payment screen of an order, whose code is loaded only when the route asks for it.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.girl.deliveryGirlOrder.payment',
  routes: [{
    name: 'pay-delivery-girl-order',
    url: '/delivery-girl-order/payment/:id',
    beside: ['receipt', 'displayCreditCard'],
    title: 'Girl Order',
    screen: () => import('./GirlOrderPayment.vue'),
  }],
} satisfies Feature
