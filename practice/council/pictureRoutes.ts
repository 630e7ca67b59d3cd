/*
 * Answers picture requests with SVG, whatever ending the requested name has. One route looks up a
 * cookie by its code, ignoring case; the other draws to the size written in the name.
 */
import type { Subject } from '../server/subject'
import { banner, cookiePicture } from './data/cookiePictures'
import { ecardPicture } from '../outreach/ecardPictures'
import { found } from '../server/guard'

/** The pictures that the server keeps. */
export const routes: Subject = (app, council) => {
  app.get('/webapi/content/images/cookies/:file', (c) => {
    const code = c.req.param('file').replace('.svg', '').toUpperCase()
    const product = found(council.products.find(product => product.code.toUpperCase() === code))
    return c.body(cookiePicture(product), 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=3600' })
  })

  /** Pictures for mails and cards, in the size that their name tells: "directship-graphic-220x115.png" */
  app.get('/webapi/content/images/:file', (c) => {
    // The comma skips the whole match. A name without a size, such as "banner.png", matches
    // nothing, so the empty array leaves 600 by 300.
    const [, width = 600, height = 300] = /(\d+)x(\d+)/.exec(c.req.param('file')) ?? []
    const size = [Number(width), Number(height)] as const
    const picture = ecardPicture(c.req.param('file'), ...size) ?? banner(council.products, ...size)
    return c.body(picture, 200, { 'Content-Type': 'image/svg+xml' })
  })
}
