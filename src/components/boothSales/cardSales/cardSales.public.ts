/*
 * Opens a troop's virtual booth for orders, with `preference` and `saleType` handed over beside
 * the address.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.virtualBoothPayment',
  routes: [{
    name: 'virtual-booth-purchase',
    url: '/virtual-booth-purchase/:id',
    beside: ['preference', 'saleType'],
    title: 'Virtual Booth Sale',
    screen: () => import('./VirtualBoothPayment.vue'),
  }],
} satisfies Feature
