import { baseRequester } from '@/services/requests/baseRequester'
import { forget } from '@/services/session/sessionCache'

/** Asks a development server for a token without credentials, and makes it the session's cookie. */
export async function signInByToken() {
  const grant = await baseRequester.invoke<{ access_token?: string } | null>({
    method: 'POST',
    url: '/webapi/api/account/login',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    data: new URLSearchParams({ grant_type: 'password', username: '', password: '' }),
    quiet: true,
    repeatable: true,
  }).catch(() => null)
  if (!grant?.access_token) return
  document.cookie = `.Biscova.AuthCookie=${grant.access_token}`
  forget()
}
