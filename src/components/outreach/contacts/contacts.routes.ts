/*
 * Registers the contacts screen at /contacts and loads its component on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.girl.contacts',
  routes: [{
    name: 'contacts',
    url: '/contacts',
    beside: ['girlId'],
    title: 'My Contacts',
    screen: () => import('./Contacts.vue'),
  }],
} satisfies Feature
