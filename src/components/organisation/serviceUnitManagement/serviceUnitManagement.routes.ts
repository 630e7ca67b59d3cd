/*
 * Registers two screens, at /serviceunits and at /serviceunit/info, and has the component of each
 * imported when its screen function is called.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.ServiceUnitManagement',
  routes: [
    {
      name: 'serviceunits',
      url: '/serviceunits',
      title: 'Manage Service Units',
      screen: () => import('./ServiceUnits.vue'),
    },
    {
      name: 'serviceunitsinfo',
      url: '/serviceunit/info',
      title: 'Service Unit Information',
      screen: () => import('./ServiceUnitInfo.vue'),
    },
  ],
} satisfies Feature
