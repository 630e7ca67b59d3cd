/*
 * Puts three addresses of the troop on one screen component, which is imported only when the
 * screen function is called.
 */
import type { Feature } from '@/app/feature'

const screen = () => import('./TroopDashboard.vue')
/**
 * viewOf has to repeat the name of the first route exactly.
 */
const page = { screen, allProducts: true, viewOf: 'troop-dashboard' }

export default {
  name: 'app.volunteer.troop.dashboard',
  routes: [
    { name: 'troop-dashboard', url: '/volunteer/troop', title: 'Troop Dashboard', screen, allProducts: true },
    { name: 'troop-dashboard.troop', url: '/volunteer/troop/dashboard', title: 'Troop Dashboard', ...page },
    { name: 'troop-dashboard.manage-troop', url: '/volunteer/troop/manage-troop', title: 'Goals & Online Activities', ...page },
  ],
} satisfies Feature
