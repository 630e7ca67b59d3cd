/*
 * Puts the card payment at a booth at its address, loading its screen on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.boothPayment',
  routes: [{
    name: 'booth-payment',
    url: '/booths/boothCreditCardPayment',
    title: 'Booth Credit Card Payment',
    screen: () => import('./BoothPayment.vue'),
  }],
} satisfies Feature
