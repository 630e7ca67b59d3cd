/*
 * Answers a request for a cookie's picture with an SVG drawn from the council's product of that
 * code.
 */
import type { Subject } from '../app'
import { cookiePicture } from '../data/cookiePictures'
import { found } from '../guard'

/** The pictures that the server keeps. */
export const pictures: Subject = (app, council) => {
  app.get('/webapi/content/images/cookies/:file', (c) => {
    // "tm.svg" becomes "TM": the comparison needs codes in capitals.
    const code = c.req.param('file').replace('.svg', '').toUpperCase()
    const product = found(council.products.find(product => product.code === code))
    return c.body(cookiePicture(product), 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=3600' })
  })
}
