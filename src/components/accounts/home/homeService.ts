import { baseRequester } from '@/services/requests/baseRequester'

export const homeService = {
  /** Asked only to learn whether the session still lives. */
  getDashboard: () => baseRequester.invoke({ method: 'GET', url: '/webapi/api/dashboard' }),
}
