/*
 * Answers the requests that pages and scripts would send to outside services: script files, the
 * store page, card tokens and map pictures. The live map's ground and the static map share `draw`,
 * which reads centre, size, zoom and markers from the query. The static map differs in that its
 * signature is checked first.
 */
import type { Context } from 'hono'
import { createHmac } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import { resolve } from 'node:path'
import type { Subject } from '../server/subject'
import { tokenFor } from './cardProcessor'
import { mapPicture } from './mapPicture'
import { storePage } from './store'
import { Refusal } from '../server/guard'

const folder = resolve(import.meta.dirname, '../outside')

/** As .env.practice has it, in Base64. */
const mapKey = 'practice-map-signing'

/** Stand-ins for outside services: their scripts, one file each, and what those ask for. */
export const routes: Subject = (app) => {
  // The pattern has no slash and only the dot of `.js`, so a name can't lead out of the folder,
  // and `store` falls to its own route. The file is read at each request, so an edit shows without
  // a restart.
  app.get('/outside/:file{[\\w-]+\\.js}', async (c) => {
    const script = await readFile(`${folder}/${c.req.param('file')}`, 'utf8').catch(() => undefined)
    if (script === undefined) return c.notFound()
    return c.body(script, 200, { 'Content-Type': 'text/javascript; charset=utf-8' })
  })

  app.get('/outside/store', c => c.html(storePage))

  app.post('/outside/tokens', async (c) => {
    const { card } = await c.req.json<{ card: string }>()
    return c.json({ token_value: tokenFor(card) })
  })

  const draw = (c: Context) => {
    const query = new URL(c.req.url).searchParams
    const numbers = (name: string, separator: string) => (query.get(name) ?? '').split(separator).map(Number) as [number, number]
    const [latitude, longitude] = numbers('center', ',')
    const [width, height] = numbers('size', 'x')
    // In `color:red|label:A|44.9,-93.2` the place is what follows the last bar.
    const markers = query.getAll('markers').map((marker) => {
      const [latitude, longitude] = marker.slice(marker.lastIndexOf('|') + 1).split(',').map(Number) as [number, number]
      return { latitude, longitude, colour: /color:([a-z]+)/.exec(marker)?.[1] ?? '', label: /label:([A-Z\d])/.exec(marker)?.[1] ?? '' }
    })
    const picture = mapPicture({ centre: { latitude, longitude }, zoom: Number(query.get('zoom')), width, height, markers })
    return c.body(picture, 200, { 'Content-Type': 'image/svg+xml' })
  }

  /** What lies under the live map. */
  app.get('/outside/mapground', draw)

  /** A map picture, only for an address that was signed as it came. */
  app.get('/outside/staticmap', (c) => {
    const { pathname, search } = new URL(c.req.url)
    // The signature covers path and query as they came, without the host, and must be the last
    // parameter. Base64's `+` and `/` are compared as `-` and `_`, the form used in addresses.
    const [signed = '', signature] = (pathname + search).split('&signature=')
    const right = createHmac('sha1', mapKey).update(signed).digest('base64').replace(/\+/g, '-').replace(/\//g, '_')
    if (signature !== right) throw new Refusal(403)
    return draw(c)
  })
}
