/*
 * Declares the route of the share page; its controller reads troopId from the address.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.shareBooth',
  routes: [{
    name: 'share-booth',
    url: '/share-booths/:troopId',
    title: 'Cookie Booths',
    screen: () => import('./ShareBooth.vue'),
  }],
} satisfies Feature
