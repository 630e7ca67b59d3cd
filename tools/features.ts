import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import type { Plugin } from 'vite'

const folder = resolve(import.meta.dirname, '../src/components')

/** `virtual:features` is what anybody may open, and comes with the app. `virtual:otherFeatures` follows when it is needed. */
const modules = {
  'virtual:features': (code: string) => code.includes('signedOut: true'),
  'virtual:otherFeatures': (code: string) => !code.includes('signedOut: true'),
}

/** Finds the features: every folder under components/ that holds a module of its own name. */
export function features(): Plugin {
  return {
    name: 'biscova-features',
    resolveId: source => (source in modules ? `\0${source}` : undefined),
    load(source) {
      const belongs = modules[source.slice(1) as keyof typeof modules]
      if (source[0] !== '\0' || !belongs) return
      const files = readdirSync(folder)
        .map(name => `${folder}/${name}/${name}.ts`)
        .filter(file => existsSync(file) && belongs(readFileSync(file, 'utf8')))
      return [
        ...files.map((file, i) => `import f${i} from ${JSON.stringify(file)}`),
        `export default [${files.map((_, i) => `f${i}`).join(', ')}]`,
      ].join('\n')
    },
  }
}
