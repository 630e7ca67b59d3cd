/*
 * Ties the profile's address to its screen; the controller reads girlId from the route's
 * parameters.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.volunteer.troop.girl',
  routes: [{
    name: 'girl-profile',
    url: '/volunteer/troop/girl-profile/:girlId',
    title: 'Girl Profile',
    screen: () => import('./GirlProfile.vue'),
  }],
} satisfies Feature
