/*
 * Declares two addresses for the recognition plan editor; both load the same screen, and only the
 * second carries a plan's id.
 */
import type { Feature } from '@/app/feature'

const editor = {
  title: 'Recognition Plan',
  beside: ['proceedPlanId', 'planTypeId', 'previousState'],
  screen: () => import('./CreateEditRecognitionPlan.vue'),
}

export default {
  name: 'app.createEditRecognitionPlan',
  routes: [
    { ...editor, name: 'create-recognition-plan', url: '/recognition-plan' },
    { ...editor, name: 'edit-recognition-plan', url: '/recognition-plan/:id' },
  ],
} satisfies Feature
