/*
 * Declares the `/home` route; its screen loads when `screen` is called.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.home',
  routes: [{ name: 'home', url: '/home', screen: () => import('./Home.vue') }],
} satisfies Feature
