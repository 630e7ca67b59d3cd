import type { Feature } from '@/app/feature'

/** The shared pieces that no screen shows yet, for the eye. Only the practice app has it. */
export default {
  name: 'app.controlGallery',
  routes: import.meta.env.MODE === 'practice'
    ? [{ name: 'control-gallery', url: '/control-gallery', title: 'Spare Widgets', screen: () => import('./ControlGallery.vue') }]
    : [],
} satisfies Feature
