import { CONFIG } from '@/app/config'

interface OrderedCookie {
  quantity: number
  availableOnline?: boolean
  shortName?: string
}

/** Whole cases out of 2.9, and 0 out of nothing. */
export const velRoundDown = (number: number | string | null | undefined) => Math.floor(Number(number)) || 0

/** What was really ordered; false without a list. */
export const velIsNotZero = <T extends { quantity: number }>(list: T[] | null | undefined) =>
  (list ? list.filter(({ quantity }) => quantity > 0) : false)

/** The products of an online order: what is sold online, but for one product, and what was ordered all the same. */
export const velOnlineCookieFilter = <T extends OrderedCookie>(cookies: T[] | null | undefined) =>
  (cookies ?? []).filter(({ availableOnline, shortName, quantity }) =>
    (availableOnline ? !shortName || shortName !== CONFIG.notShownOnline : quantity > 0))

export type Measurement = 'case' | 'package' | 'both'

/** 30 packages at 12 a case are 2, 30 or "2/6"; -30 are -2, -30 or "-2/-6". */
export function getCookieMeasurementSize(unit: Measurement, packages?: number | null, perCase?: number | null) {
  if (!packages) return 0
  if (unit === 'package' || !perCase) return packages
  const cases = Math.trunc(packages / perCase) || 0
  return unit === 'case' ? cases : `${cases}/${packages % perCase}`
}
