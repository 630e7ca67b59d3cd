/*
 * Reads and approves a girl's video link at one url: GET sends the key as query parameters, POST
 * sends it in the body beside the status.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import type { GirlLinks } from '../girlLinks'

/** What the caregiver's link carries. */
export interface ApprovalKey { girl_id: string, token: string }

const url = '/webapi/api/girls/video-url/approval'

export const videoApprovalService = {
  getGirlVideoUrl: (key: ApprovalKey) =>
    baseRequester.invoke<GirlLinks | null>({ method: 'GET', url, params: { ...key } }),

  postGirlVideoApproval: (data: ApprovalKey & { status: 'APPROVE' }) =>
    baseRequester.invoke({ method: 'POST', url, data }),
}
