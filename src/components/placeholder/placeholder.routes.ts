import type { Feature } from '@/app/feature'

/** The screens that are still to be built. Whoever builds one takes its line out. */
const missing: [name: string, url: string, title: string][] = [

  // Girls' orders

  // Dashboards
  ['troop-dashboard.troop', '/volunteer/troop/dashboard', 'Troop Dashboard'],
  ['troop-dashboard.manage-troop', '/volunteer/troop/manage-troop', 'Manage Troop'],
  ['girl-profile', '/volunteer/troop/girl-profile/:girlId', 'Girl Profile'],
  ['dashboard', '/volunteer/dashboard', 'Dashboard'],
  ['admin-dashboard', '/volunteer/admin/dashboard', 'Administrator Dashboard'],
  ['actions', '/actions/:type', 'Action Items'],
  ['reports', '/reports', 'Reports'],
  ['archivereports', '/archives', 'Archived Reports'],
]

export default {
  name: 'app.placeholder',
  routes: missing.map(([name, url, title]) => ({ name, url, title, screen: () => import('./Placeholder.vue') })),
} satisfies Feature
