import vue from '@vitejs/plugin-vue'
import { resolve } from 'node:path'
import { defineConfig } from 'vite'
import { practice } from './practice/server/plugin.ts'
import { groups } from './tools/chunks.ts'
import { icons } from './tools/icons.ts'
import { lateFiles } from './tools/lateFiles.ts'

export default defineConfig(({ mode }) => ({
  base: './',
  envPrefix: 'BISCOVA_',
  resolve: { alias: { '@': resolve(import.meta.dirname, 'src'), '@practice': resolve(import.meta.dirname, 'practice') } },
  plugins: [vue({ features: { optionsAPI: false } }), icons(), lateFiles(), ...(mode === 'practice' ? [practice()] : [])],
  // Only a worker imports it: found late, it would load the page anew in the middle of the first export.
  optimizeDeps: { include: ['write-excel-file/browser'] },
  build: {
    // The README names the same.
    target: ['safari16.4', 'ios16.4', 'chrome111', 'edge111', 'firefox121'],
    rolldownOptions: {
      output: { codeSplitting: { groups } },
      // The groups decide what loads together, not the kind of import.
      checks: { ineffectiveDynamicImport: false, pluginTimings: false },
    },
    assetsInlineLimit: 0,
    modulePreload: { polyfill: false },
  },
}))
