/*
 * Registers the list of finance types and the screen that manages them, both under one title and
 * loaded on demand.
 */
import type { Feature } from '@/app/feature'

const title = 'Manage Finance Types'

export default {
  name: 'Biscova.FinanceTypes',
  routes: [
    { name: 'financeTypes', url: '/financetypes', title, screen: () => import('./FinanceTypeList.vue') },
    { name: 'financetypesmanage', url: '/financetypes/manage', title, screen: () => import('./FinanceTypeManage.vue') },
  ],
} satisfies Feature
