/*
 * Registers two screens, the list of cupboards and a cupboard's own information, each imported
 * only when called for.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.CupboardManagement',
  routes: [
    { name: 'cupboards', url: '/cupboards', title: 'Manage Cupboards', screen: () => import('./Cupboards.vue') },
    {
      name: 'cupboardinfo',
      url: '/cupboard/info',
      title: 'Cupboard Information',
      screen: () => import('./CupboardInfo.vue'),
    },
  ],
} satisfies Feature
