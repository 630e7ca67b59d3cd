/*
 * Sets up, then serves the app in practice mode; Vite is imported late because setUp() may install
 * it.
 */
import { setUp } from './setUp.mjs'

setUp()

const { createServer } = await import('vite')
const { CI, DISPLAY, WAYLAND_DISPLAY } = process.env
const onDesktop = !CI && (process.platform !== 'linux' || Boolean(DISPLAY || WAYLAND_DISPLAY))

const server = await createServer({ mode: 'practice', server: { open: onDesktop } })
await server.listen()
server.printUrls()
