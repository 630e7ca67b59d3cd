/*
 * Registers the Manage Delivery Stations screen at /deliverystations and imports its component
 * only when called for.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.DeliveryStationManagement',
  routes: [
    {
      name: 'deliverystations',
      url: '/deliverystations',
      title: 'Manage Delivery Stations',
      screen: () => import('./DeliveryStations.vue'),
    },
  ],
} satisfies Feature
