/*
 * Lists the screens for signing in, signing out and recovering an account. All are marked
 * `signedOut`, so `state.authenticated` is false on them, and each component is imported on
 * demand. The capitals in "/ResetPassword" count, as the router matches case.
 */
import type { Feature } from '@/app/feature'

export default {
  name: 'Biscova.accountManagement',
  routes: [
    { name: 'login', url: '/login', title: 'Sign In', signedOut: true, screen: () => import('./Login.vue') },
    { name: 'logout', url: '/logout', signedOut: true, screen: () => import('./LogOut.vue') },
    { name: 'forgotpassword', url: '/forgotpassword', title: 'Forgot Password', signedOut: true, screen: () => import('./ForgotPassword.vue') },
    { name: 'forgotusername', url: '/forgotusername', title: 'Forgot Username', signedOut: true, screen: () => import('./ForgotUserName.vue') },
    { name: 'resetpassword', url: '/ResetPassword?id&code', title: 'Reset Your Password', signedOut: true, screen: () => import('./ResetPassword.vue') },
  ],
} satisfies Feature
