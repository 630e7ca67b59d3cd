/*
 * Puts the list of booth card payments at its address and loads its screen on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.boothPaymentView',
  routes: [{
    name: 'booth-paymentview',
    url: '/booths/boothCreditCardView',
    title: 'View Booth Credit Card Payments',
    screen: () => import('./BoothPaymentView.vue'),
  }],
} satisfies Feature
