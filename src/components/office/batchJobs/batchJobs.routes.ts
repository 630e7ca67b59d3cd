/*
 * Registers the list of submitted jobs, loaded on demand.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.BatchJob',
  routes: [{ name: 'batchjob', url: '/batchjobs', title: 'Submitted Jobs', screen: () => import('./BatchJobs.vue') }],
} satisfies Feature
