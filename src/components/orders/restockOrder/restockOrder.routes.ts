/*
 * Registers the restock order screen under an address that carries the order's id.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.restockOrder',
  routes: [{
    name: 'orders-restock',
    url: '/orders/restock/:orderId',
    title: 'Restock Order',
    screen: () => import('./RestockOrder.vue'),
  }],
} satisfies Feature
