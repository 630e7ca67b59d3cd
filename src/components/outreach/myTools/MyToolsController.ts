/*
 * Runs the screen where a girl copies or prints her social link and submits or removes her video
 * link. init finds the girl and reads her record, and the stored video status picks the step that
 * shows. The other requests rely on the girl id that init has set. catchUp reads the record again
 * and takes over its video part, unless she is entering another link.
 */
import { watch } from 'vue'
import { copyText } from '@/platform/copyText'
import { toast } from '@/platform/messages'
import { openWindowAhead } from '@/platform/page'
import { act, unseenChanges, waitFor } from '@/services/requests/act'
import { Reading } from '@/services/requests/Reading'
import { base64Json } from '@/services/tools/base64Json'
import type { Id } from '@/services/vocabulary/id'
import type { GirlLinks } from '../girlLinks'
import { girlOfScreen } from '../girlOfScreen'
import { myToolsService } from './myToolsService'

type Step = 'landing-page' | 'video-setup' | 'video-waiting-approval' | 'video-approved'

/**
 * A status outside this table, or none, leads to 'video-setup' through the fallback in takeVideo.
 */
const stepByStatus: Record<string, Step> = { PENDING: 'video-waiting-approval', ACTIVE: 'video-approved' }

export class MyToolsController {
  readonly reading = new Reading()
  step: Step = 'landing-page'
  videoUrl = ''
  /** She may change it before she copies or prints it. That is never saved. */
  socialUrl = ''
  private girlId?: Id

  constructor(private readonly _service = myToolsService) {}

  async init() {
    watch(unseenChanges, this.catchUp)
    await this.reading.run(async () => {
      this.girlId = await girlOfScreen()
      if (!this.girlId) return
      const girl = await this._service.getGirlInformation(this.girlId)
      this.socialUrl = girl?.bisc_direct_url ?? ''
      this.takeVideo(girl)
    })
  }

  private takeVideo(girl: GirlLinks | null) {
    this.videoUrl = girl?.video_profile_url ?? ''
    this.step = stepByStatus[girl?.video_profile_url_status ?? ''] ?? 'video-setup'
  }

  /** The link may have been stored or removed without an answer. Another one that she is entering stays. */
  async catchUp() {
    // A failed read counts as no record, so the screen keeps what it shows.
    const girl = this.girlId && await this._service.getGirlInformation(this.girlId).catch(() => null)
    // In the setup step the record is taken only if its link equals the box: with "a.example"
    // stored and "b.example" typed, nothing changes.
    if (girl && (this.step !== 'video-setup' || girl.video_profile_url === this.videoUrl)) this.takeVideo(girl)
  }

  toSetup() {
    this.step = 'video-setup'
  }

  /** The server judges the link, also an empty one. One that she has corrected meanwhile is still to be submitted. */
  async updateGirlVideoUrl() {
    // Kept apart, because the box can change while the request runs.
    const sent = this.videoUrl
    const saved = await act(() => this._service.patchGirlVideoUrl({ id: this.girlId!, video_profile_url: sent }))
    if (saved && sent === this.videoUrl) this.step = 'video-waiting-approval'
  }

  async deleteGirlVideoUrl() {
    const done = 'Video link removed successfully. '
    if (!await act(() => this._service.deleteGirlVideoUrl(this.girlId!), { done })) return
    this.videoUrl = ''
    this.toSetup()
  }

  async copyToClipboard() {
    if (!await copyText(this.socialUrl)) toast('The link could not be copied. Please select it and copy it yourself.')
  }

  async getGirlSocialLinkHandout() {
    // The details are read inside the callback, with the link as the box holds it then. A null
    // answer is encoded as an empty object.
    await waitFor(() => openWindowAhead('shareableLinkHandout', async () => {
      const details = await this._service.getGirlSocialLinkHandout(this.girlId!, this.socialUrl)
      return { type: 'girl', details: base64Json.encode(details ?? {}) }
    }), { isJob: true })
  }
}
