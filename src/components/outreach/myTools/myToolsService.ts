/*
 * Makes the requests of the my-tools screen through baseRequester: reading a girl, changing or
 * removing her video link, and getting the details for a hand-out. Nothing is kept here between
 * calls, and failures are left to the caller.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import type { GirlLinks } from '../girlLinks'

export interface VideoLinkChange { id: Id, video_profile_url: string }

export const myToolsService = {
  getGirlInformation: (girlId: Id) =>
    baseRequester.invoke<GirlLinks | null>({ method: 'GET', url: path`/webapi/api/girls/${girlId}` }),

  patchGirlVideoUrl: (data: VideoLinkChange) =>
    baseRequester.invoke({ method: 'PATCH', url: '/webapi/api/girls/video-url', data }),

  // The id goes as the parameter girl_id, while a change carries it in the body as id.
  deleteGirlVideoUrl: (girl_id: Id) =>
    baseRequester.invoke({ method: 'DELETE', url: '/webapi/api/girls/video-url/', params: { girl_id } }),

  /** The answer goes to the hand-out as it is. */
  getGirlSocialLinkHandout: (girlId: Id, socialUrl: string) => baseRequester.invoke({
    method: 'GET', url: path`/webapi/api/girls/shareable-details?girlId=${girlId}&socialUrl=${socialUrl}`,
  }),
}
