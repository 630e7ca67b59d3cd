/*
 * Puts the booth list at /booths and loads its component on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.manageBooths',
  routes: [{ name: 'manage-booths', url: '/booths', title: 'Manage Booths', screen: () => import('./BoothList.vue') }],
} satisfies Feature
