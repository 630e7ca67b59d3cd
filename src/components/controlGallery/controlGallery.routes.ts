import type { Feature } from '@/app/feature'

/** Every form control in each of its states, for the eye and for the browser tests. Only the practice app has it. */
export default {
  name: 'app.controlGallery',
  routes: import.meta.env.MODE === 'practice'
    ? [
        { name: 'small-gallery', url: '/control-gallery/small', title: 'Small Widgets', screen: () => import('./SmallGallery.vue') },
        { name: 'party-gallery', url: '/control-gallery/parties', title: 'Party Pickers', screen: () => import('./PartyGallery.vue') },
        { name: 'order-gallery', url: '/control-gallery/orders', title: 'Order Widgets', screen: () => import('./OrderGallery.vue') },
        { name: 'dashboard-gallery', url: '/control-gallery/dashboard', title: 'Dashboard Widgets', screen: () => import('./DashboardGallery.vue') },
      ]
    : [],
} satisfies Feature
