/*
 * Declares the dashboard shell and the three pages shown inside it.
 */
import type { Feature } from '@/app/feature'

const shell = {
  name: 'girl-dashboard',
  url: '/girl',
  title: 'My Dashboard',
  allProducts: true,
  screen: () => import('./GirlDashboard.vue'),
}
/**
 * `page('girl', '/dashboard', …)` becomes "girl-dashboard.girl" at /girl/dashboard and takes the
 * rest from the shell. GirlDashboardController navigates by these names.
 */
const page = (name: string, url: string, title: string) =>
  ({ ...shell, name: `${shell.name}.${name}`, url: shell.url + url, title, viewOf: shell.name })

export default {
  name: 'app.girl.dashboard',
  routes: [
    shell,
    page('girl', '/dashboard', 'My Dashboard'),
    page('my-troop', '/my-troop', 'My Troop'),
    page('my-skills', '/my-skills', 'My Activity Plans'),
  ],
} satisfies Feature
