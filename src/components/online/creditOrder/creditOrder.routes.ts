/*
 * Four addresses share two screens. CreditOrder tells a troop's order from a failed import by the
 * -reassign ending of the name, so renaming a route can switch the service that its screen calls.
 */
import type { Feature } from '@/app/feature'

const toGirl = { title: 'Credit to Girl', allProducts: true, screen: () => import('./CreditToGirl.vue') }
const toTroop = { title: 'Credit to Troop', allProducts: true, screen: () => import('./CreditToTroop.vue') }

export default {
  name: 'app.creditOrder',
  routes: [
    { name: 'search-girl', url: '/directship-importfailed/search-girl/:orderId', ...toGirl },
    { name: 'search-troop', url: '/directship-importfailed/search-troop/:orderId', ...toTroop },
    { name: 'search-girl-reassign', url: '/directship-trooporders/search-girl-reassign/:orderId', ...toGirl },
    { name: 'search-troop-reassign', url: '/directship-trooporders/search-troop-reassign/:orderId', ...toTroop },
  ],
} satisfies Feature
