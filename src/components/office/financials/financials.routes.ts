/*
 * Registers the screen for financial transactions, which is loaded on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.FinancialManagement',
  routes: [
    { name: 'financials', url: '/financials', title: 'Manage Financial Transactions', screen: () => import('./FinancialList.vue') },
  ],
} satisfies Feature
