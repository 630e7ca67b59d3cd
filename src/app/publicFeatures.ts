import type { Feature } from './feature'

const found = import.meta.glob<Feature>('../components/**/*.public.ts', { eager: true, import: 'default' })

/** The screens that anybody may open. Their routes come with the app. */
export default Object.values(found).map(({ name, routes }): Feature => ({
  name,
  routes: routes.map(route => ({ ...route, signedOut: true })),
}))
