import type { Feature } from '@/app/feature'

/** Where people tell who they are: when they come in by an invitation, and whenever something has changed. */
export default {
  name: 'app.profile',
  routes: [
    { name: 'registration', url: '/registration?token', title: 'Registration', signedOut: true, screen: () => import('./registration/Registration.vue') },
    { name: 'edit-user', url: '/edit-user', beside: ['originState', 'originStateParams'], title: 'Edit Profile', screen: () => import('./editUser/EditUser.vue') },
    { name: 'edit-girl', url: '/edit-girl', beside: ['girlId', 'originState', 'originStateParams'], title: 'Edit Profile', screen: () => import('./editGirl/EditGirl.vue') },
  ],
} satisfies Feature
