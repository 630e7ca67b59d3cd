/// <reference types="vite/client" />

interface Window {
  /**
   * Optional, so whoever reads it has to cope with its absence.
   */
  __env?: import('@/app/config').EnvironmentSettings
}
