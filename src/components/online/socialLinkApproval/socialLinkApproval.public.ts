/*
 * Registers the page for approving an order, which the id in the path identifies.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.socialLinkApproval',
  routes: [{
    name: 'social-link-approval',
    url: '/social-link-approval/:id',
    title: 'Order Approval',
    screen: () => import('./SocialLinkApproval.vue'),
  }],
} satisfies Feature
