/*
 * Two addresses, one for a new item and one with an id, lead to the same editor, imported on
 * demand.
 */
import type { Feature } from '@/app/feature'

const editor = { title: 'Recognition Item', beside: ['previousState'], screen: () => import('./RecognitionItemEditor.vue') }

export default {
  name: 'app.createEditRecognitionItem',
  routes: [
    { name: 'create-recognition-item', url: '/recognition-item', ...editor },
    { name: 'edit-recognition-item', url: '/recognition-item/:id', ...editor },
  ],
} satisfies Feature
