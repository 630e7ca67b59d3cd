/*
 * Leads to the planned order screen, which is loaded when first opened.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.plannedOrder',
  routes: [{
    name: 'orders-planned',
    url: '/orders/planned/:orderId',
    title: 'Planned Order',
    screen: () => import('./PlannedOrder.vue'),
  }],
} satisfies Feature
