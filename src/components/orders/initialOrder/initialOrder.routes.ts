/*
 * Registers the initial order screen under its URL and loads its component on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.initialOrder',
  routes: [{
    name: 'orders-initial-troop',
    url: '/orders/initial-troop/',
    beside: ['id'],
    title: 'Initial Order',
    screen: () => import('./InitialOrder.vue'),
  }],
} satisfies Feature
