import type { GirlLinks } from '@/components/outreach/girlLinks'
import type { Girl } from '../council/model'

declare module '../council/model' {
  interface Girl {
    /** The token is what her caregiver's link carries. */
    video?: { url: string, token: string, isApproved: boolean }
  }
}

export const approvedVideoOf = ({ video }: Girl) => (video?.isApproved ? video.url : undefined)

/** What a girl's record tells of her links. The app is where the server is. */
export const linksOf = ({ id, video }: Girl, requestUrl: string): GirlLinks => ({
  video_profile_url: video?.url ?? null,
  video_profile_url_status: video ? (video.isApproved ? 'ACTIVE' : 'PENDING') : null,
  bisc_direct_url: new URL(`/#/social-link-landing/${id}`, requestUrl).href,
})
