/*
 * Registers three pages: the landing of a girl's social link, that of a troop's link, and one for
 * a store that is unavailable. The landings need an id in the path, the last page needs nothing.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.onlineLandings',
  routes: [
    {
      name: 'social-link-landing',
      url: '/social-link-landing/:id',
      title: 'Order Cookies',
      screen: () => import('./SocialLinkLanding.vue'),
    },
    {
      name: 'shopify-landing-troop',
      url: '/shopify-landing-troop/:id',
      title: 'Order Cookies',
      screen: () => import('./ShopifyLandingTroop.vue'),
    },
    {
      name: 'shopify-unavailable',
      url: '/shopify-unavailable',
      title: 'Direct Ship Order',
      screen: () => import('./ShopifyUnavailable.vue'),
    },
  ],
} satisfies Feature
