/*
 * Registers the payment page. The preference travels beside the address, which itself holds only
 * the girl's id.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.socialLinkPayment',
  routes: [{
    name: 'social-link-payment',
    url: '/social-link-payment/:id',
    beside: ['preference'],
    title: 'Wrenfold Cookie Delivery Order',
    screen: () => import('./SocialLinkPayment.vue'),
  }],
} satisfies Feature
