import { existsSync, readdirSync } from 'node:fs'
import { resolve } from 'node:path'
import type { Plugin } from 'vite'

const id = 'virtual:features'
const folder = resolve(import.meta.dirname, '../src/components')

/** Finds the features: every folder under components/ that holds a module of its own name. */
export function features(): Plugin {
  return {
    name: 'biscova-features',
    resolveId: source => (source === id ? `\0${id}` : undefined),
    load(source) {
      if (source !== `\0${id}`) return
      const modules = readdirSync(folder)
        .map(name => `${folder}/${name}/${name}.ts`)
        .filter(file => existsSync(file))
      return [
        ...modules.map((file, i) => `import f${i} from ${JSON.stringify(file)}`),
        `export default [${modules.map((_, i) => `f${i}`).join(', ')}]`,
      ].join('\n')
    },
  }
}
