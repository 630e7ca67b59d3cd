/*
 * Declares the "cms" screen, whose `cmsUrl` query parameter `CmsController` reads.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.cms',
  routes: [{ name: 'cms', url: '/cms?cmsUrl', title: 'Information', screen: () => import('./Cms.vue') }],
} satisfies Feature
