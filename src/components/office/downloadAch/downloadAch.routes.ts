/*
 * Registers the page for the ACH download, loaded when it is opened.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.downloadach',
  routes: [{ name: 'downloadach', url: '/downloadach', title: 'Download ACH Data', screen: () => import('./DownloadACH.vue') }],
} satisfies Feature
