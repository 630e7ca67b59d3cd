/// <reference types="vite/client" />

declare module 'virtual:features' {
  import type { Feature } from '@/app/feature'
  const features: Feature[]
  export default features
}

interface Window {
  __env?: import('@/app/config').EnvironmentSettings
}
