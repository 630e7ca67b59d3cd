/*
 * Registers the Global Permissions screen at /councilpermission and imports its component only
 * when the screen is called for.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.CouncilPermissionManagement',
  routes: [
    {
      name: 'councilpermission',
      url: '/councilpermission',
      title: 'Global Permissions',
      screen: () => import('./CouncilPermissions.vue'),
    },
  ],
} satisfies Feature
