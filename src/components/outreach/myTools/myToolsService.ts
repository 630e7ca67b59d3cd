import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { GirlLinks } from '../girlLinks'
import type { GirlId } from '../girlOfScreen'

export interface VideoLinkChange { id: GirlId, video_profile_url: string }

export const myToolsService = {
  getGirlInformation: (girlId: GirlId) =>
    baseRequester.invoke<GirlLinks | null>({ method: 'GET', url: path`/webapi/api/girls/${girlId}` }),

  patchGirlVideoUrl: (data: VideoLinkChange) =>
    baseRequester.invoke({ method: 'PATCH', url: '/webapi/api/girls/video-url', data }),

  deleteGirlVideoUrl: (girl_id: GirlId) =>
    baseRequester.invoke({ method: 'DELETE', url: '/webapi/api/girls/video-url/', params: { girl_id } }),

  /** The answer goes to the hand-out as it is. */
  getGirlSocialLinkHandout: (girlId: GirlId, socialUrl: string) => baseRequester.invoke({
    method: 'GET', url: path`/webapi/api/girls/shareable-details?girlId=${girlId}&socialUrl=${socialUrl}`,
  }),
}
