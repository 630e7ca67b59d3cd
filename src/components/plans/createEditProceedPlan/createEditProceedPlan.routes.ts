/*
 * Declares two routes to one editor screen: a new plan gets its start values beside the url, a
 * stored one has its id in the url.
 */
import type { Feature } from '@/app/feature'

const editor = { title: 'Proceed Plan', screen: () => import('./CreateEditProceedPlan.vue') }

export default {
  name: 'app.createEditProceedPlan',
  routes: [
    { ...editor, name: 'create-proceed-plan', url: '/proceed-plan', beside: ['id', 'default', 'typeId', 'previousState'] },
    { ...editor, name: 'edit-proceed-plan', url: '/proceed-plan/:id', beside: ['default', 'previousState'] },
  ],
} satisfies Feature
