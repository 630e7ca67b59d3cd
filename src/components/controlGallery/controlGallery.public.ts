/*
 * Registers the two gallery screens when the build mode is practice, and an empty list of routes
 * in any other mode.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.controlGallery',
  routes: import.meta.env.MODE === 'practice'
    ? [
        { name: 'outside-gallery', url: '/control-gallery/outside', title: 'Outside Services', screen: () => import('./OutsideGallery.vue') },
        { name: 'control-gallery', url: '/control-gallery', title: 'Form Controls', screen: () => import('./ControlGallery.vue') },
      ]
    : [],
} satisfies Feature
