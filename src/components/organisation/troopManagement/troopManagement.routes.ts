/*
 * Registers the troop list and the volunteer's troop page, whose screens are imported when they
 * are asked for.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.TroopManagement',
  routes: [
    { name: 'troops', url: '/troops', title: 'Manage Troops', screen: () => import('./Troops.vue') },
    { name: 'troopinfo', url: '/troop/info', title: 'Troop Information', screen: () => import('./TroopInfo.vue') },
  ],
} satisfies Feature
