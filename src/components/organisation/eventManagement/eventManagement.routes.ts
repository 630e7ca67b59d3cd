/*
 * Registers the events screen, whose component is imported when it is asked for.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.eventManagement',
  routes: [
    { name: 'events', url: '/events', title: 'Set Important Dates', screen: () => import('./Events.vue') },
  ],
} satisfies Feature
