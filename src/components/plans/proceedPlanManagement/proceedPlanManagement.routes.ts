/*
 * Declares the list and the editor of proceed plans; creating and updating share one screen, and a
 * screen's module is imported only when its function is called.
 */
import type { Feature } from '@/app/feature'

const list = () => import('./ProceedPlanList.vue')
const screen = () => import('./ProceedPlanItem.vue')

export default {
  name: 'Biscova.ProceedPlanManagement',
  routes: [
    { name: 'proceedplans', url: '/proceedplans', title: 'Manage Proceed Plans', screen: list },
    { name: 'proceedplanscreate', url: '/proceedplan/create', title: 'Create Proceed Plan', screen },
    { name: 'proceedplansedit', url: '/proceedplan/edit?id', title: 'Update Proceed Plan', screen },
  ],
} satisfies Feature
