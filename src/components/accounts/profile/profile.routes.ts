/*
 * Declares the routes of the two profile editors. The names in `beside` aren't part of the URL,
 * yet the controllers read them from `state.params`.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.profile',
  routes: [
    {
      name: 'edit-user',
      url: '/edit-user',
      beside: ['originState', 'originStateParams'],
      title: 'Edit Profile',
      screen: () => import('./editUser/EditUser.vue'),
    },
    {
      name: 'edit-girl',
      url: '/edit-girl',
      beside: ['girlId', 'originState', 'originStateParams'],
      title: 'Edit Profile',
      screen: () => import('./editGirl/EditGirl.vue'),
    },
  ],
} satisfies Feature
