/*
 * Registers the action items screen, whose address carries the type that ActionsController starts
 * with.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.volunteer.actions',
  routes: [{ name: 'actions', url: '/actions/:type', title: 'Action Items', screen: () => import('./Actions.vue') }],
} satisfies Feature
