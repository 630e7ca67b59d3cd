import type { Feature } from './feature'

/** The screens of those who are signed in. Their routes follow in one file when the first of them is needed. */
export default Object.values(import.meta.glob<Feature>('../components/**/*.routes.ts', { eager: true, import: 'default' }))
