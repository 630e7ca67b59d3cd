/*
 * Registers the send-ecard screen, whose component is imported only when screen is called.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.girl.sendEcard',
  routes: [{
    name: 'send-ecard',
    url: '/send-ecard',
    beside: ['girlId'],
    title: 'Send e-card',
    screen: () => import('./SendEcard.vue'),
  }],
} satisfies Feature
