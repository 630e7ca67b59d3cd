/*
 * Registers the two divider screens, imported on demand; the first carries `troopId` in its path,
 * while the second lists it under `beside` and needs only the reservation.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.tovrinBoothDivider',
  routes: [
    {
      name: 'tovrinBoothDivider',
      url: '/booths/tovrin-booth-divider/:troopId?reservationId&isTotalDistribution',
      title: 'Booth Divider',
      screen: () => import('./TovrinBoothDivider.vue'),
    },
    {
      name: 'tovrinVirtualBoothDivider',
      url: '/tovrin-virtual-booth-divider/:reservationId',
      beside: ['troopId'],
      title: 'Virtual Booth Divider',
      screen: () => import('./TovrinVirtualBoothDivider.vue'),
    },
  ],
} satisfies Feature
