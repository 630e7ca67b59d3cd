import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { compress } from 'hono/compress'
import { Hono, type MiddlewareHandler } from 'hono'
import type { AddressInfo } from 'node:net'
import { createPractice, type Practice } from '../practice/server/app'
import { mailPage } from '../practice/server/mailPage'

/** As the README asks of a real server. */
const kept = (howLong: string): MiddlewareHandler => async (c, next) => {
  await next()
  if (c.res.ok) c.header('Cache-Control', howLong)
}

/** Serves a built app and a practice server of its own together, on a free port. */
export async function serveApp(folder: string, practice: Practice = createPractice()) {
  const site = new Hono()
    .use('/assets/*', kept('max-age=31536000, immutable'))
    .use('/env.js', kept('max-age=300'))
    .use(compress(), serveStatic({ root: folder }))
    .get('/share-booths/:id', serveStatic({ root: folder, path: 'index.html' }))
    .get('/practice/mail', c => c.html(mailPage(practice.council.mail)))
    .route('/', practice.app)
  const server = serve({ fetch: site.fetch, port: 0 })
  await new Promise(done => server.once('listening', done))
  return {
    address: `http://localhost:${(server.address() as AddressInfo).port}`,
    close: () => server.close(),
  }
}
