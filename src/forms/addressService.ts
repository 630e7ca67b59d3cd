import { baseRequester } from '@/services/requests/baseRequester'

export const velAddressService = {
  /** Asks for the place of a booth's address. */
  postGeoData: <T = unknown>(body: unknown) => baseRequester.invoke<T>({ method: 'POST', url: '/webapi/api/booths/', data: body }),
}
