import { getRequestListener } from '@hono/node-server'
import { resolve } from 'node:path'
import { runnerImport, type Connect, type Plugin } from 'vite'

const ours = /^\/(webapi|ported|reports|outside|practice)\//

/** Puts the practice server behind the app's own address, for `npm start` and the journeys. */
export function practice(): Plugin {
  const mount = async ({ middlewares, httpServer }: {
    middlewares: Connect.Server
    httpServer: { once: (event: string, run: () => void) => void } | null
  }) => {
    // Loaded by Vite like the app's own code, whose settings and types it shares.
    const { module } = await runnerImport<typeof import('./server')>(resolve(import.meta.dirname, 'server.ts'))
    const answer = getRequestListener(module.createServer())
    middlewares.use((request, response, next) => {
      if (ours.test(request.url ?? '')) void answer(request, response)
      else next()
    })
    httpServer?.once('listening', () => console.info(module.introduction))
  }
  return { name: 'biscova-practice', configureServer: mount, configurePreviewServer: mount }
}
