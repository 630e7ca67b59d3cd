import { setUp, stop } from './setUp.mjs'

setUp()

const { build, loadEnv } = await import('vite')
const { output } = await build({ logLevel: 'warn' })

const practice = output.flatMap(chunk => chunk.moduleIds ?? []).filter(id => /\/practice\//.test(id))
if (practice.length) stop(`The practice server got into the app: ${practice.join(', ')}`)

const server = loadEnv('production', '.', 'BISCOVA_').BISCOVA_BASE_URL
console.log(`The app is in dist/. It talks to ${server || 'the server that its page comes from (BISCOVA_BASE_URL is empty)'}.`)
