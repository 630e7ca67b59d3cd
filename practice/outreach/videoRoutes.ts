/*
 * Lets a girl set or remove the link to her video and lets her caregiver approve it. Setting a
 * link stores it unapproved with a fresh token and puts a mail with that token into the council's
 * mail. The approval routes ask for no role and rely on the girl's id and the token together.
 */
import type { VideoLinkChange } from '@/components/outreach/myTools/myToolsService'
import type { ApprovalKey } from '@/components/outreach/videoApproval/videoApprovalService'
import { girlMeant } from '../girlOrders/customers'
import { invalid, refuse } from '../server/guard'
import type { Subject } from '../server/subject'

const url = '/webapi/api/girls/video-url'

/** A girl's video link, and its approval by her caregiver, who has no account. */
export const routes: Subject = (app, council) => {
  // An unknown girl, a girl without a video and a wrong token get the same refusal. The result is
  // the stored object itself, so a change to it lasts.
  function videoFor({ girl_id, token }: Partial<ApprovalKey>) {
    const video = council.girls.get(Number(girl_id))?.video
    return video && video.token === token ? video : refuse('This link is not valid any more.')
  }

  app.patch(url, async (c) => {
    const { id, video_profile_url: link } = await c.req.json<VideoLinkChange>()
    const girl = girlMeant(c, council, id)
    if (!/^(https?:\/\/)?[\w-]+(\.[\w-]+)+(\/\S*)?$/i.test(link)) invalid('Please enter the web address of your video.')
    // Each change makes a new token and drops the approval, so the link from an earlier mail can't
    // approve the new address.
    girl.video = { url: link, token: crypto.randomUUID(), isApproved: false }
    council.mail.push({
      to: girl.caregiver.email,
      subject: `Please approve ${girl.firstName}'s video`,
      text: `${girl.firstName} would like to share a video with her customers.`,
      link: `#/video-approval?token=${girl.video.token}&girlId=${girl.id}`,
    })
    return c.body(null, 204)
  })

  app.delete(`${url}/`, (c) => {
    girlMeant(c, council).video = undefined
    return c.body(null, 204)
  })

  app.get(`${url}/approval`, c => c.json({ video_profile_url: videoFor(c.req.query()).url }))

  app.post(`${url}/approval`, async (c) => {
    const sent = await c.req.json<ApprovalKey & { status: string }>()
    // Any status other than APPROVE leaves the video stored but unapproved.
    videoFor(sent).isApproved = sent.status === 'APPROVE'
    return c.body(null, 204)
  })
}
