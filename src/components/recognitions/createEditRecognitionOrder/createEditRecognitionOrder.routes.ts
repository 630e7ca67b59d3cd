/*
 * Three screens lead from making an order, through the order itself, to the items of one detail.
 * The last two take their ids from the address and may be given previousState, by which the items
 * screen finds its way back.
 */
import type { Feature } from '@/app/feature'

const title = 'Recognition Order'
const beside = ['previousState']

export default {
  name: 'app.createEditRecognitionOrder',
  routes: [
    {
      name: 'create-recognition-order',
      url: '/recognition-order',
      title,
      screen: () => import('./creation/NewRecognitionOrder.vue'),
    },
    {
      name: 'edit-recognition-order',
      url: '/recognition-order/:id',
      beside,
      title,
      screen: () => import('./order/RecognitionOrder.vue'),
    },
    {
      name: 'complete-order-items',
      url: '/complete-order-items/:id/:detailId',
      beside,
      title: 'Recognition Order Items',
      screen: () => import('./completion/CompleteOrderItems.vue'),
    },
  ],
} satisfies Feature
