import { getRequestListener } from '@hono/node-server'
import { resolve } from 'node:path'
import { runnerImport, type Connect, type Plugin } from 'vite'

const here = import.meta.dirname
const ours = /^\/(webapi|ported|reports|legacy|cms|outside|practice)\//

/** Puts the practice server behind the app's own address, for `npm start`. */
export function practice(): Plugin {
  const { BISCOVA_PRACTICE_SIZE: size, BISCOVA_PRACTICE_TIMEOUT: timeout, BISCOVA_PRACTICE_ORIGIN: origin } = process.env

  const mount = async ({ middlewares, httpServer }: {
    middlewares: Connect.Server
    httpServer: { once: (event: string, run: () => void) => void } | null
  }) => {
    // Loaded by Vite like the app's own code, whose types and tools it shares.
    const { module } = await runnerImport<typeof import('./server')>(`${here}/server.ts`, {
      resolve: { alias: { '@': resolve(here, '../../src'), '@practice': resolve(here, '..') } },
    })
    const answer = getRequestListener(module.createServer({
      size: size === 'large' ? 'large' : 'small',
      timeout: Number(timeout) || undefined,
      origin,
    }))
    middlewares.use((request, response, next) => {
      if (ours.test(request.url ?? '')) void answer(request, response)
      else next()
    })
    httpServer?.once('listening', () => console.info(module.introduction))
  }

  return {
    name: 'biscova-practice',
    // Vite would answer a foreign page's questions before the practice server hears of them.
    config: () => (origin ? { server: { cors: false }, preview: { cors: false } } : undefined),
    configureServer: mount,
    configurePreviewServer: mount,
  }
}
