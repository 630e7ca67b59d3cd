import type { Feature } from '@/app/feature'

export default {
  name: 'app.manageRecognitionOrder',
  routes: [{
    name: 'manage-recognition-orders',
    url: '/manage-recognition-orders',
    title: 'Manage Recognition Orders',
    screen: () => import('./ManageRecognitionOrders.vue'),
  }],
} satisfies Feature
