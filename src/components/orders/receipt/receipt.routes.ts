/*
 * Registers the receipt screen, which takes its kind from the path and its contents from the
 * query.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.receipt',
  routes: [{ name: 'receipt', url: '/receipt/:type?details', title: 'Receipt', screen: () => import('./Receipt.vue') }],
} satisfies Feature
