/*
 * Registers the screen for managing bulk emails, loaded on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.BulkEmailManagement',
  routes: [{ name: 'bulkmail', url: '/bulkmail', title: 'Manage Emails', screen: () => import('./BulkEmailList.vue') }],
} satisfies Feature
