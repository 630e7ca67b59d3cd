/*
 * Declares the route of the organisations' dashboard; a dynamic import fetches its screen on
 * request.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.volunteer.dashboard',
  routes: [{
    name: 'dashboard',
    url: '/volunteer/dashboard',
    title: 'Dashboard',
    allProducts: true,
    screen: () => import('./OrganizationDashboard.vue'),
  }],
} satisfies Feature
