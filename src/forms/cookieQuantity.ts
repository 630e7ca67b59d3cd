import { codes } from '@/services/vocabulary/codes'

/** A quantity of packages, in part still in their cases. */
export interface CookieQuantity {
  cases: number
  packages: number
}

/** The boxes that a unit of measure needs. */
export const boxesOf = (measurement: string | undefined) =>
  (['cases', 'packages'] as const).filter(box => measurement?.toUpperCase().split('_').includes(box.toUpperCase()))

/** A total in cases and packages counts every full dozen of packages as a case. */
export function asTotal({ cases, packages }: CookieQuantity, measurement: string | undefined): CookieQuantity {
  if (boxesOf(measurement).length < 2) return { cases, packages }
  const perCase = codes.PACKAGES_PER_CASE
  return { cases: cases + Math.floor(packages / perCase), packages: packages % perCase }
}
