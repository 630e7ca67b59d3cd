/*
 * Names the addresses, titles and screens of the control panel pages; each screen is loaded on
 * demand.
 */
import type { Feature } from '@/app/feature'

/**
 * Three routes share this screen. Their names are the keys of jobPages, so a route and its key
 * must be renamed together.
 */
const jobPage = () => import('./CouncilJobPage.vue')

export default {
  name: 'Biscova.ControlPanel',
  routes: [
    { name: 'controlpanel', url: '/controlpanel', title: 'Control Panel', screen: () => import('./ControlPanel.vue') },
    { name: 'cparchivelinks', url: '/cp-archivelinks', title: 'Initialize Archives Links', screen: jobPage },
    { name: 'cpdashboard', url: '/cp-dashboard', title: 'Refresh Dashboard', screen: jobPage },
    { name: 'cpcache', url: '/cp-cache', title: 'Cache Management', screen: jobPage },
    { name: 'ccintegration', url: '/cc-integration', title: 'Girl Order', screen: () => import('./CreditCardIntegration.vue') },
  ],
} satisfies Feature
