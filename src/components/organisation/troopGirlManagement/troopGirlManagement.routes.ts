/*
 * Registers the screen at /troopgirls, which takes a troop as a query parameter.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.TroopGirlManagement',
  routes: [
    {
      name: 'troopgirls',
      url: '/troopgirls?troop',
      title: 'Manage Troop Girls',
      screen: () => import('./TroopGirls.vue'),
    },
  ],
} satisfies Feature
