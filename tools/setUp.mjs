import { spawnSync } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

export const root = fileURLToPath(new URL('..', import.meta.url))

/** Makes a fresh clone ready to run. Uses nothing but Node.js, and runs on versions that are too old for the rest. */
export function setUp() {
  process.chdir(root)
  const needed = readJson('package.json').engines.node.match(/\d+/g).map(Number)
  const [major, minor] = process.versions.node.split('.').map(Number)
  if (major < needed[0] || (major === needed[0] && minor < needed[1])) {
    stop(`Biscova needs Node.js ${needed.join('.')} or newer, and this is ${process.versions.node}: get a newer one from nodejs.org.`)
  }
  if (!packagesAreCurrent()) installPackages()
}

export function stop(sentence) {
  console.error(sentence)
  process.exit(1)
}

/** Compares what npm noted as installed with what package-lock.json asks for. Other systems' packages may be missing. */
function packagesAreCurrent() {
  const wanted = readJson('package-lock.json').packages
  let installed
  try {
    installed = readJson('node_modules/.package-lock.json').packages
  } catch {
    return false
  }
  return Object.keys(wanted).every(name => !name
    || (installed[name] ? installed[name].version === wanted[name].version : wanted[name].optional))
}

function installPackages() {
  console.log('Installing the packages …')
  const { status, stdout, stderr } = spawnSync('npm ci --include=dev --no-audit --no-fund --loglevel=error', {
    shell: true,
    encoding: 'utf8',
  })
  if (status !== 0) stop(`${stdout}${stderr}\nThe packages could not be installed: see above, then try again.`)
}

const readJson = file => JSON.parse(readFileSync(file, 'utf8'))
