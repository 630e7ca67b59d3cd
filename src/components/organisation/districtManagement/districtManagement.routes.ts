/*
 * Registers the district list and the district information page, each imported when its screen
 * function is called.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.districtManagement',
  routes: [
    { name: 'districts', url: '/districts', title: 'Manage Districts', screen: () => import('./Districts.vue') },
    {
      name: 'districtinfo',
      url: '/district/info',
      title: 'District Information',
      screen: () => import('./DistrictInfo.vue'),
    },
  ],
} satisfies Feature
