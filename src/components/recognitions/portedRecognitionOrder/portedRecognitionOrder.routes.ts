/*
 * Registers the list of recognition orders and the screen that creates one, each behind a
 * function, so that its code is imported only once that function is called.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.RecognitionOrder',
  routes: [
    {
      name: 'recognitionorders',
      url: '/recognitionorders',
      title: 'Manage Recognition Orders',
      screen: () => import('./list/RecognitionOrderList.vue'),
    },
    {
      name: 'recognitionordercreate',
      url: '/recognitionorders/create',
      title: 'Create Recognition Order',
      screen: () => import('./creation/RecognitionOrderCreate.vue'),
    },
  ],
} satisfies Feature
