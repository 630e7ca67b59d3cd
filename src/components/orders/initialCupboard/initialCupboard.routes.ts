/*
 * Registers the address of the cupboard initial order and loads its screen on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.initialCupboard',
  routes: [{
    name: 'orders-initial-cupboard',
    url: '/orders/initial-cupboard/:orderId',
    title: 'Cupboard Initial Order',
    screen: () => import('./InitialCupboard.vue'),
  }],
} satisfies Feature
