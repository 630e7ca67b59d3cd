import type { Feature } from '@/app/feature'

/** The screens that are still to be built. Whoever builds one takes its line out. */
const missing: [name: string, url: string, title: string][] = [

  // Girls' orders

]

export default {
  name: 'app.placeholder',
  routes: missing.map(([name, url, title]) => ({ name, url, title, screen: () => import('./Placeholder.vue') })),
} satisfies Feature
