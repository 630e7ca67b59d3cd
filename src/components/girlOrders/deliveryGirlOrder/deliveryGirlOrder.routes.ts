/*
 * Opens the same wizard for a new order and for one with an id, and loads its screen when it is
 * first needed.
 */
import type { Feature } from '@/app/feature'

const wizard = {
  title: 'Girl Order',
  beside: ['previousState', 'toCookieSelection', 'toOrderCompletePage'],
  screen: () => import('./DeliveryGirlOrder.vue'),
}

export default {
  name: 'app.girl.deliveryGirlOrder',
  routes: [
    { name: 'delivery-girl-order', url: '/delivery-girl-order', ...wizard },
    { name: 'edit-delivery-girl-order', url: '/delivery-girl-order/:id', ...wizard },
  ],
} satisfies Feature
