/*
 * Puts the council booth screen at /councilBooth/:id and loads its component only when the route
 * is opened.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.councilBooth',
  routes: [{
    name: 'councilBooth',
    url: '/councilBooth/:id',
    beside: ['previousState'],
    title: 'Council Booth',
    screen: () => import('./CouncilBooth.vue'),
  }],
} satisfies Feature
