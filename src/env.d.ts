/// <reference types="vite/client" />

declare module 'virtual:features' {
  import type { Feature } from '@/app/feature'
  const features: Feature[]
  export default features
}

declare module 'virtual:otherFeatures' {
  export { default } from 'virtual:features'
}

interface Window {
  __env?: import('@/app/config').EnvironmentSettings
}
