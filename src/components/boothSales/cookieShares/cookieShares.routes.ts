/*
 * Gives the two cookie share screens their names, addresses and titles, each screen being imported
 * only when its `screen` function is called.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.cookieShares',
  routes: [
    {
      name: 'orders-tracked',
      url: '/orders/tracked',
      title: 'Tracked Cookie Share',
      screen: () => import('./tracked/Tracked.vue'),
    },
    {
      name: 'orders-virtual',
      url: '/orders/virtual/:orderId',
      title: 'Virtual Cookie Share',
      screen: () => import('./virtual/Virtual.vue'),
    },
  ],
} satisfies Feature
