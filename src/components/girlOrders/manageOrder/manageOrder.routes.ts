/*
 * Registers the screen for managing orders; its dynamic import loads that code only once `screen`
 * is called.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.girl.manageOrder',
  routes: [{
    name: 'manage-order',
    url: '/manage-order',
    beside: ['girlId'],
    title: 'Manage Girl Orders',
    allProducts: true,
    screen: () => import('./ManageOrder.vue'),
  }],
} satisfies Feature
