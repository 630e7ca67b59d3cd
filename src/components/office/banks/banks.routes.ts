/*
 * Registers the screen for managing banks, loaded on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.BankManagement',
  routes: [{ name: 'banks', url: '/banks', title: 'Manage Banks', screen: () => import('./Banks.vue') }],
} satisfies Feature
