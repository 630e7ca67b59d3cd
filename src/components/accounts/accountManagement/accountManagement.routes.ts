/*
 * Adds the mimic screen to what `signedInFeatures.ts` gathers by the ".routes.ts" ending.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.accountManagement',
  routes: [
    { name: 'impersonate', url: '/impersonate', title: 'Mimic a User', screen: () => import('./Impersonate.vue') },
  ],
} satisfies Feature
