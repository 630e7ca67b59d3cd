/*
 * Declares the addresses of the older plan list and editor, whose components load on demand.
 * Creating and editing share one component, and only the address for editing carries an id.
 */
import type { Feature } from '@/app/feature'

const list = () => import('./RecognitionPlanList.vue')
const screen = () => import('./RecognitionPlanItem.vue')

export default {
  name: 'Biscova.RecognitionPlanManagement',
  routes: [
    { name: 'recognitionplans', url: '/recognitionplans', title: 'Manage Recognition Plans', screen: list },
    { name: 'recognitionplancreate', url: '/recognitionplan/create', title: 'Create Recognition Plan', screen },
    { name: 'recognitionplanedit', url: '/recognitionplan/edit?id', title: 'Update Recognition Plan', screen },
  ],
} satisfies Feature
