/*
 * Registers one screen under /products, whose component is imported when it is asked for.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.ProductManagement',
  routes: [
    { name: 'products', url: '/products', title: 'Manage Products', screen: () => import('./Products.vue') },
  ],
} satisfies Feature
