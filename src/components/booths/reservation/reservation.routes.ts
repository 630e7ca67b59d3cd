/*
 * Registers the troop reservations screen; its controller reads `troopId` and `queryType` from the
 * route's parameters.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.reservation',
  routes: [{
    name: 'reservation',
    url: '/booths/reservations',
    beside: ['troopId', 'queryType'],
    title: 'Troop Reservations',
    screen: () => import('./TroopReservations.vue'),
  }],
} satisfies Feature
