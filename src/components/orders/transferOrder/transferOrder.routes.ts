/*
 * Registers the transfer screen, with the order's id in the path and the wanted type passed beside
 * it.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.transferOrder',
  routes: [{
    name: 'orders-transfer',
    url: '/orders/transfer/:orderId',
    beside: ['transferType'],
    title: 'Transfer Order',
    screen: () => import('./TransferOrder.vue'),
  }],
} satisfies Feature
