/*
 * Registers the screen that manages messages, loaded on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.MessageManagement',
  routes: [{ name: 'messages', url: '/messages', title: 'Manage Messages', screen: () => import('./MessageList.vue') }],
} satisfies Feature
