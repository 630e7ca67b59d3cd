/*
 * Registers the screen that manages tasks, loaded on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.TaskManagement',
  routes: [{ name: 'tasks', url: '/tasks', title: 'Manage Tasks', screen: () => import('./TaskList.vue') }],
} satisfies Feature
