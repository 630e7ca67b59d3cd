import vue from '@vitejs/plugin-vue'
import { resolve } from 'node:path'
import { defineConfig } from 'vite'
import { practice } from './practice/server/plugin.ts'
import { icons } from './tools/icons.ts'

export default defineConfig(({ mode }) => ({
  base: './',
  envPrefix: 'BISCOVA_',
  resolve: { alias: { '@': resolve(import.meta.dirname, 'src'), '@practice': resolve(import.meta.dirname, 'practice') } },
  plugins: [vue({ features: { optionsAPI: false } }), icons(), ...(mode === 'practice' ? [practice()] : [])],
  build: { target: 'es2022', assetsInlineLimit: 0, modulePreload: { polyfill: false } },
}))
