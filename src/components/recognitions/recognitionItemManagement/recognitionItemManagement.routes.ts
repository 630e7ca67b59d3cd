/*
 * Registers the item screens: two addresses share the list, and a third leads to the council's
 * selection.
 */
import type { Feature } from '@/app/feature'

/**
 * Spread into both list routes, which therefore can't differ in title or screen.
 */
const list = { title: 'Manage Recognition Items', screen: () => import('./RecognitionItemList.vue') }

export default {
  name: 'Biscova.RecognitionItemManagement',
  routes: [
    { name: 'recognitionitems', url: '/recognitionitems', ...list },
    { name: 'adminrecognitionitems', url: '/recognitionitemsadmin', ...list },
    {
      name: 'recognitionitemsmanage',
      url: '/manage',
      title: 'Manage Council Recognition Items',
      screen: () => import('./RecognitionItemSelection.vue'),
    },
  ],
} satisfies Feature
