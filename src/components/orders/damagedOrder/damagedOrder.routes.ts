/*
 * Registers the address of the damaged order screen, with the order's id.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.damagedOrder',
  routes: [{ name: 'orders-damaged', url: '/orders/damaged/:orderId', title: 'Damaged Order', screen: () => import('./DamagedOrder.vue') }],
} satisfies Feature
