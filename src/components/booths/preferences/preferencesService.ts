/*
 * Holds the requests for a council's booth preferences. A save sends them all in one body, whereas
 * a single first-come window can be deleted by its id. The draw sends no settings, so edits must
 * be saved before it.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { BoothPreferences } from '../boothTypes'

const url = '/webapi/api/booth-preferences/'

export const preferencesService = {
  getBoothPreferences: () => baseRequester.invoke<BoothPreferences | null>({ method: 'GET', url }),
  postBoothPreferences: (data: BoothPreferences) => baseRequester.invoke({ method: 'POST', url, data }),
  putBoothPreferences: (data: BoothPreferences) => baseRequester.invoke({ method: 'PUT', url, data }),
  postGenerateLotteryResults: () => baseRequester.invoke({ method: 'POST', url: `${url}lottery/generate/` }),
  deleteBoothPreferences: (id: number) =>
    baseRequester.invoke({ method: 'DELETE', url: path`/webapi/api/booth-preferences/fcfs/${id}` }),
}
