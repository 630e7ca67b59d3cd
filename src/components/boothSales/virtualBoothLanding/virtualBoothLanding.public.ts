/*
 * Registers the landing page under the id in its address and imports its screen on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.virtualBoothLanding',
  routes: [{
    name: 'virtual-booth-landing',
    url: '/virtual-booth-landing/:id',
    title: 'Virtual Booth',
    screen: () => import('./VirtualBoothLanding.vue'),
  }],
} satisfies Feature
