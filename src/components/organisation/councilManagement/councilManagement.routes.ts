/*
 * Registers the council screens with their addresses and titles, and imports each component only
 * when its screen is asked for. The status in the address of the preferences is how that screen
 * learns of a save just made.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.CouncilManagement',
  routes: [
    { name: 'councils', url: '/councils', title: 'Manage Councils', screen: () => import('./Councils.vue') },
    {
      name: 'councilinfo',
      url: '/council/info',
      title: 'Manage Council Information',
      screen: () => import('./CouncilInfo.vue'),
    },
    {
      name: 'councilpreference',
      url: '/council/preference?status',
      title: 'Council Preferences',
      screen: () => import('./preferences/CouncilPreferences.vue'),
    },
    {
      name: 'councilimportantdates',
      url: '/council/importantdates',
      title: 'Dates of the Season',
      screen: () => import('./SeasonDates.vue'),
    },
  ],
} satisfies Feature
