/*
 * Registers the booth preferences screen, whose component is loaded by a dynamic import.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.preferences',
  routes: [{
    name: 'preferences',
    url: '/booths/preferences',
    title: 'Booth Preferences',
    screen: () => import('./BoothPreferences.vue'),
  }],
} satisfies Feature
