/*
 * Declares the registration route; `RegistrationController` reads its `token` from `state.params`.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'app.profile',
  routes: [
    { name: 'registration', url: '/registration?token', title: 'Registration', screen: () => import('./registration/Registration.vue') },
  ],
} satisfies Feature
