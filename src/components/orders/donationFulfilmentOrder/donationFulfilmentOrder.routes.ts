/*
 * Registers the address of the cookie share donation order and loads its screen on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.donationFulfilmentOrder',
  routes: [{
    name: 'orders-fulfilment',
    url: '/orders/fulfilment/:orderId',
    title: 'Cookie Share Donation Order',
    screen: () => import('./FulfilmentOrder.vue'),
  }],
} satisfies Feature
