/*
 * Registers the Manage Delivery Agents screen at /deliveryagents and imports its component only
 * when called for.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.DeliveryAgentManagement',
  routes: [
    {
      name: 'deliveryagents',
      url: '/deliveryagents',
      title: 'Manage Delivery Agents',
      screen: () => import('./DeliveryAgents.vue'),
    },
  ],
} satisfies Feature
