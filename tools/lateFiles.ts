import type { Plugin, ResolveModulePreloadDependenciesFn } from 'vite'

const viteExport = 'export const __vitePreload ='

/** Vite lists no file for an import that needs only its own. */
const withOwnFile: ResolveModulePreloadDependenciesFn = (file, others, { hostType }) =>
  (hostType === 'js' ? [...new Set([file, ...others])] : others)

/** Leads every `import()` of the built app through `fetchingFirst`, by wrapping the helper that Vite puts around it. */
export const lateFiles = (): Plugin => ({
  name: 'late-files',
  apply: 'build',
  config: () => ({ build: { modulePreload: { resolveDependencies: withOwnFile } } }),
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler(code) {
      if (!code.includes(viteExport)) this.error('Vite\'s preload helper has changed.')
      return `import { fetchingFirst } from '@/platform/lateFiles'
        ${code.replace(viteExport, 'const withStyles =')}
        ${viteExport} fetchingFirst(withStyles)`
    },
  },
})
