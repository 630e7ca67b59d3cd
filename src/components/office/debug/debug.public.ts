/*
 * Offers the debug page only in builds whose environment asks for it.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.debug',
  routes: import.meta.env.BISCOVA_DEBUG_PAGE === 'true'
    ? [{ name: 'debug', url: '/debug', title: 'Debug', screen: () => import('./Debug.vue') }]
    : [],
} satisfies Feature
