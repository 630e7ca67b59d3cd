/*
 * Declares the route of the sent e-cards, whose screen is loaded on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.girl.viewEcard',
  routes: [{
    name: 'view-ecard',
    url: '/view-ecard',
    beside: ['girlId'],
    title: 'View e-card Sent',
    screen: () => import('./ViewEcard.vue'),
  }],
} satisfies Feature
