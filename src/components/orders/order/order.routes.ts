/*
 * Puts the orders screen at /orders and loads it only when opened.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.order',
  routes: [{
    name: 'orders',
    url: '/orders',
    title: 'Manage Orders',
    screen: () => import('./ManageOrders.vue'),
  }],
} satisfies Feature
