/*
 * Registers the two lists of shipped orders, the failed imports and a troop's own. Neither address
 * has a parameter, and both screens are loaded on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.shippedOrders',
  routes: [
    {
      name: 'directShipImportFailed',
      url: '/directship-importfailed',
      title: 'Direct Ship Import - Failed Orders',
      allProducts: true,
      screen: () => import('./DirectShipImportFailed.vue'),
    },
    {
      name: 'troopDirectShipOrder',
      url: '/directship-trooporders',
      title: 'Troop Direct Ship Orders',
      allProducts: true,
      screen: () => import('./TroopDirectShipOrder.vue'),
    },
  ],
} satisfies Feature
