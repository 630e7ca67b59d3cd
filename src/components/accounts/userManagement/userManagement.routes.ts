/*
 * Registers the users screen, whose component is loaded when the route needs it.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.UserManagement',
  routes: [{ name: 'users', url: '/users', title: 'Manage Users', screen: () => import('./Users.vue') }],
} satisfies Feature
