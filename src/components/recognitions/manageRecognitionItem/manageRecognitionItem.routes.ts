/*
 * Registers the item manager under two addresses and the selection of VEL items under a third,
 * loading each screen only when it is opened.
 */
import type { Feature } from '@/app/feature'

/**
 * Shared, so both manager routes keep the same title and screen.
 */
const manager = { title: 'Manage Recognition Items', screen: () => import('./ManageRecognitionItems.vue') }

export default {
  name: 'app.manageRecognitionItem',
  routes: [
    { name: 'manage-recognition-items', url: '/manage-items', ...manager },
    { name: 'admin-recognition-items', url: '/recognition-items-admin', ...manager },
    {
      name: 'select-recognition-items',
      url: '/select-items',
      beside: ['previousState'],
      title: 'Select VEL Items',
      screen: () => import('./SelectVelItems.vue'),
    },
  ],
} satisfies Feature
