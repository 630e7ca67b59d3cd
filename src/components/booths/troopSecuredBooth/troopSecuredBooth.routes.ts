/*
 * Registers the troop secured booth screen at an address with an id, and loads its component on
 * demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.troopSecuredBooth',
  routes: [{
    name: 'troopSecuredBooth',
    url: '/booths/troop-secured/:id',
    beside: ['previousState'],
    title: 'Troop Secured Booth',
    screen: () => import('./TroopSecuredBooth.vue'),
  }],
} satisfies Feature
