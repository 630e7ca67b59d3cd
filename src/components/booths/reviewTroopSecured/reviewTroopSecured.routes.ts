/*
 * Registers the review screen under its address and imports the screen only on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.reviewTroopSecured',
  routes: [{
    name: 'reviewTroopSecuredBooths',
    url: '/booths/review-troop-secured',
    title: 'Review Troop Secured Booths',
    screen: () => import('./ReviewTroopSecured.vue'),
  }],
} satisfies Feature
