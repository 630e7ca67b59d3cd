/*
 * Registers the my-tools screen, whose component is imported only when screen is called.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.girl.myTools',
  routes: [{
    name: 'my-tools',
    url: '/my-tools',
    beside: ['girlId'],
    title: 'My Social Media Tools',
    screen: () => import('./MyTools.vue'),
  }],
} satisfies Feature
