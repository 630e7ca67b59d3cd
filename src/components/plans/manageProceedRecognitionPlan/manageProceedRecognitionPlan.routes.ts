/*
 * Describes the feature's one route; the dynamic import loads the component when `screen` is
 * called.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.manageProceedRecognitionPlan',
  routes: [{
    name: 'manage-plans',
    url: '/manage-plans',
    beside: ['tab'],
    title: 'Proceed & Recognition Plans',
    screen: () => import('./ManageProceedRecognitionPlan.vue'),
  }],
} satisfies Feature
