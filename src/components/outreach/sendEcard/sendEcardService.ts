/*
 * Describes the request that sends e-cards and makes it through baseRequester, together with the
 * season check and the reading of a girl's links.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import type { Id } from '@/services/vocabulary/id'
import type { EcardType } from '../ecard'
import type { GirlLinks } from '../girlLinks'

export type LineId = 'goal' | 'proceeds' | 'cookie' | 'donate' | 'thanks'

export interface SentLine {
  id: LineId
  /** Of the line "cookie": a product's short name. */
  value: string
}

export interface EcardSendRequest {
  girl_id: Id | null
  /**
   * One entry for each recipient, while the messages are given once for each language and shared
   * by those who read it.
   */
  ecard: { contact_id: number, type: EcardType }[]
  messages_en: SentLine[]
  messages_es: SentLine[]
  include_video_profile_url: boolean
}

export interface EcardSeason { in_cookie_season?: boolean, has_video_profile_url?: boolean }

export const sendEcardService = {
  // The id can be undefined, when neither the session nor the screen's parameters name a girl.
  getInCookieSeason: (girl_id?: Id) =>
    baseRequester.invoke<EcardSeason | null>({ method: 'GET', url: '/webapi/api/ecards/init', params: { girl_id } }),

  getGirlInformation: () => baseRequester.invoke<GirlLinks | null>({ method: 'GET', url: '/webapi/api/girls' }),

  postEcards: (data: EcardSendRequest) => baseRequester.invoke({ method: 'POST', url: '/webapi/api/ecards', data }),
}
