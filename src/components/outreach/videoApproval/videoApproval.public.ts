/*
 * Declares the video approval route, with the token and girl id as query parameters.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.videoApproval',
  routes: [{
    name: 'video-approval',
    url: '/video-approval?token&girlId',
    title: 'Video Link Validation',
    screen: () => import('./VideoApproval.vue'),
  }],
} satisfies Feature
