/*
 * Reads a girl's video link by the girl id and token from the route, and posts its approval with
 * the same pair. `init` has to come first, since `canApprove` and `openUrl` go by the link that it
 * fills in.
 */
import { state } from '@/app/state'
import { openOutside } from '@/platform/outside'
import { act } from '@/services/requests/act'
import { Reading } from '@/services/requests/Reading'
import { videoApprovalService, type ApprovalKey } from './videoApprovalService'

export class VideoApprovalController {
  videoUrl = ''
  videoApproved = false
  readonly reading = new Reading()
  private readonly key: ApprovalKey = {
    girl_id: String(state.params.girlId ?? ''),
    token: String(state.params.token ?? ''),
  }

  constructor(private readonly _service = videoApprovalService) {}

  get canApprove() {
    return !!this.videoUrl
  }

  async init() {
    const video = await this.reading.run(() => this._service.getGirlVideoUrl(this.key))
    this.videoUrl = video?.video_profile_url ?? ''
  }

  async approveVideoUrl() {
    const approved = await act(() => this._service.postGirlVideoApproval({ ...this.key, status: 'APPROVE' }))
    if (approved) this.videoApproved = true
  }

  /** A girl may have typed her link without its beginning. */
  openUrl() {
    if (this.videoUrl) openOutside(/^https?:\/\//i.test(this.videoUrl) ? this.videoUrl : `http://${this.videoUrl}`)
  }
}
