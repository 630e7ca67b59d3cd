import type { Records } from '../../council/records'

export interface ReportSettings {
  favourites: Set<number>
  savesCriteria: boolean
  /** The job whose report the catalogue offers at the next visit. */
  finishedJob?: number
}

declare module '../../council/model' {
  interface Council { reportSettings: Map<User, ReportSettings> }
}

export const records: Records = { reportSettings: () => new Map() }
