/*
 * Registers the address at which one troop's direct ship orders are divided, and loads its screen
 * on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.tovrinDirectShipDivider',
  routes: [{
    name: 'tovrinDirectShipDivider',
    url: '/tovrin-directship-divider/:troopId?isTotalDistribution',
    title: 'Troop Direct Ship Orders Divider',
    allProducts: true,
    screen: () => import('./TovrinDirectShipDivider.vue'),
  }],
} satisfies Feature
