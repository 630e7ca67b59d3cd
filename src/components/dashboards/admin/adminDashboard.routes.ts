/*
 * Declares the admin dashboard's route; a dynamic import fetches the screen when it is asked for.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.volunteer.admin.dashboard',
  routes: [
    { name: 'admin-dashboard', url: '/volunteer/admin/dashboard', title: 'Admin Dashboard', screen: () => import('./AdminDashboard.vue') },
  ],
} satisfies Feature
