/*
 * Registers the handout's page, with its type in the path and its encoded details in the query.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.shareableLinkHandout',
  routes: [{
    name: 'shareableLinkHandout',
    url: '/shareableLinkHandout/:type?details',
    title: 'Handout',
    screen: () => import('./ShareableLinkHandout.vue'),
  }],
} satisfies Feature
