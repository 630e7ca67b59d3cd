/*
 * Registers the e-card order page, whose three query parameters are read by
 * DeliveryCookieOrderController.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.girl.deliveryCookieOrder',
  routes: [{
    name: 'delivery-cookie-order',
    url: '/cookie-order?invitationId&language&type',
    title: 'Cookie Order',
    screen: () => import('./DeliveryCookieOrder.vue'),
  }],
} satisfies Feature
