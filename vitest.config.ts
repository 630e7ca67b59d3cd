/*
 * Adds two test projects to the app's Vite configuration, which each inherits through `extends`.
 * Unit tests run in happy-dom, a simulated page; the e2e tests run in Node.js after one global
 * setup and get a longer time limit per test.
 */
import { mergeConfig } from 'vite'
import { defineConfig } from 'vitest/config'
import viteConfig from './vite.config.ts'

export default defineConfig(env => mergeConfig(viteConfig(env), {
  test: {
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          include: ['src/**/*.test.ts', 'practice/**/*.test.ts'],
          environment: 'happy-dom',
          setupFiles: ['practice/testing/setUp.ts'],
          testTimeout: 60_000,
          hookTimeout: 60_000,
          expect: { poll: { timeout: 15_000 } },
        },
      },
      {
        extends: true,
        test: {
          name: 'browser',
          include: ['e2e/**/*.test.ts'],
          environment: 'node',
          globalSetup: ['e2e/serve.ts'],
          testTimeout: 180_000,
          hookTimeout: 30_000,
        },
      },
    ],
  },
}))
