/*
 * Registers the Manage Council Products screen at /councilproducts and imports its component only
 * when called for.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.CouncilProductManagement',
  routes: [
    {
      name: 'councilproducts',
      url: '/councilproducts',
      title: 'Manage Council Products',
      screen: () => import('./CouncilProducts.vue'),
    },
  ],
} satisfies Feature
