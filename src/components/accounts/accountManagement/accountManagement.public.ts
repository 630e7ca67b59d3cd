import type { Feature } from '@/app/feature'
import Login from './Login.vue'

// The sign-in screen comes with the app: on a slow line, fetching it separately takes a second more.
export default {
  name: 'Biscova.accountManagement',
  routes: [
    { name: 'login', url: '/login', title: 'Sign In', screen: async () => ({ default: Login }) },
    { name: 'logout', url: '/logout', screen: () => import('./LogOut.vue') },
    { name: 'forgotpassword', url: '/forgotpassword', title: 'Forgot Password', screen: () => import('./ForgotPassword.vue') },
    { name: 'forgotusername', url: '/forgotusername', title: 'Forgot Username', screen: () => import('./ForgotUserName.vue') },
    { name: 'resetpassword', url: '/ResetPassword?id&code', title: 'Reset Your Password', screen: () => import('./ResetPassword.vue') },
  ],
} satisfies Feature
