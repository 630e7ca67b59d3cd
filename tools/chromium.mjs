import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

const { env, platform } = process

/** The first has no windows, and runs the journeys in half the time. */
const commands = [
  'chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'microsoft-edge',
]

const usualPlaces = {
  darwin: ['Google Chrome', 'Chromium', 'Microsoft Edge'].map(name => `/Applications/${name}.app/Contents/MacOS/${name}`),
  win32: [env.ProgramFiles, env['ProgramFiles(x86)'], env.LocalAppData].filter(Boolean).flatMap(folder =>
    ['Google/Chrome/Application/chrome.exe', 'Chromium/Application/chrome.exe', 'Microsoft/Edge/Application/msedge.exe']
      .map(file => join(folder, file))),
}

/** No sign-in, no updates, no talk with anybody but the page's server. */
export const quietFlags = ['--disable-background-networking', '--disable-component-update', '--disable-sync', '--no-first-run']

/** The path of a Chromium for journeys and measurements; installs one where the system lets us, else says what to do. */
export function chromiumPath() {
  if (env.BISCOVA_CHROMIUM) {
    if (existsSync(env.BISCOVA_CHROMIUM)) return env.BISCOVA_CHROMIUM
    throw new Error(`BISCOVA_CHROMIUM names "${env.BISCOVA_CHROMIUM}", where there is no browser.`)
  }
  const found = find() ?? (install() ? find() : undefined)
  if (!found) throw new Error('No Chromium was found: install Chromium or Chrome, or set BISCOVA_CHROMIUM to the path of one.')
  return found
}

function find() {
  const onPath = commands.flatMap(name => (env.PATH ?? '').split(delimiter).map(folder => join(folder, name)))
  return [...(platform === 'win32' ? [] : onPath), ...(usualPlaces[platform] ?? [])].find(file => existsSync(file))
}

/** As root, or where sudo asks for no password. */
function install() {
  const run = (...words) =>
    spawnSync(words[0], words.slice(1), { stdio: 'ignore', env: { ...env, DEBIAN_FRONTEND: 'noninteractive' } }).status === 0
  const asRoot = process.getuid?.() === 0 ? [] : ['sudo', '-n']
  if (!run(...asRoot, 'apt-get', '--version')) return false
  console.log('Installing Chromium from the system\'s packages …')
  return run(...asRoot, 'apt-get', 'update')
    && ['chromium-headless-shell', 'chromium'].some(name => run(...asRoot, 'apt-get', 'install', '-y', name))
}
