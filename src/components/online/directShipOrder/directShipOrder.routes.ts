/*
 * Registers the address of a single direct-ship order, whose id is part of the path, and loads its
 * screen on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.directShipOrder',
  routes: [{
    name: 'orders-direct-ship',
    url: '/orders/direct-ship/:orderId',
    beside: ['actionType'],
    title: 'DirectShip Order',
    allProducts: true,
    screen: () => import('./DirectShipOrder.vue'),
  }],
} satisfies Feature
