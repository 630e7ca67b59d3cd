/*
 * Declares the text pages as routes, with `page` giving them one common shape.
 */
import type { Feature } from '@/app/feature'

/**
 * The name serves as route name and address alike: 'contact' gives `/contact`. The type of
 * `screen` is taken from `Feature` and so follows its definition.
 */
const page = (name: string, title: string, screen: Feature['routes'][number]['screen']) =>
  ({ name, url: `/${name}`, title, screen })

/** What anybody may read. Each text loads when it is opened. */
export default {
  name: 'app.publicPages',
  routes: [
    page('privacy-policy', 'Privacy Policy', () => import('./PrivacyPolicy.vue')),
    page('coppa-statement', 'COPPA Statement', () => import('./CoppaStatement.vue')),
    page('terms-and-conditions', 'Terms and Conditions', () => import('./TermsAndConditions.vue')),
    page('terms-of-use', 'Terms of Use', () => import('./TermsOfUse.vue')),
    page('contact', 'Contact', () => import('./Contact.vue')),
    page('not-in-season', 'Not in Season', () => import('./NotInSeason.vue')),
  ],
} satisfies Feature
