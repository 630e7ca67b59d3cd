/*
 * Builds the app for production and stops with an error if practice or gallery modules got into a
 * chunk.
 */
import { setUp, stop } from './setUp.mjs'

setUp()

/**
 * Imported only now, since setUp() may first have to install it.
 */
const { build, loadEnv } = await import('vite')
const { output } = await build({ logLevel: 'warn' })

const misplaced = output.flatMap(chunk => chunk.moduleIds ?? []).filter(id => /\/practice\/|\/controlGallery\/.*\.vue/.test(id))
if (misplaced.length) stop(`Only the practice app may hold these: ${misplaced.join(', ')}`)

const server = loadEnv('production', '.', 'BISCOVA_').BISCOVA_BASE_URL
console.log(`The app is in dist/. It talks to ${server || 'the server that its page comes from (BISCOVA_BASE_URL is empty)'}.`)
