/*
 * Formats figures and dates for display, with one shared text for what is missing. Only null and
 * undefined count as missing in money and numbers, so a 0 is still shown as a figure.
 */
import dayjs from 'dayjs'
import advancedFormat from 'dayjs/plugin/advancedFormat'
import { showCents, toCents } from '@/services/tools/money'
import { codes } from '@/services/vocabulary/codes'

// The core of dayjs doesn't know the `Do` token of the forms below; without the plugin the 5th
// would read "5o".
dayjs.extend(advancedFormat)

export const notAvailable = 'N/A'

type Figure = number | null | undefined

/** 1234.5 → "$1,234.50" */
export const showMoney = (dollars: Figure) => (dollars == null ? notAvailable : showCents(toCents(dollars)))

/** 1234.5 → "1,234.50" with two decimals. */
export const showNumber = (figure: Figure, decimals = 0) =>
  figure?.toLocaleString('en-US', { minimumFractionDigits: decimals, maximumFractionDigits: decimals }) ?? notAvailable

/** 3 of 8 → "37.5%"; nothing is a share of nothing. */
export const showShare = (part: Figure, whole: Figure) => (whole ? `${((part ?? 0) / whole * 100).toFixed(1)}%` : undefined)

/** A girl and a troop count packages, all others whole cases. */
export const countsPackages = (type: string) => ['GIRL', 'TROOP'].includes(type.toUpperCase())
/**
 * Packages that don't fill a case are dropped, so round before subtracting or after, but not
 * interchangeably.
 */
export const convertToCases = (packages: number, type = 'COUNCIL') =>
  Math.floor(packages / (countsPackages(type) ? 1 : codes.PACKAGES_PER_CASE))

const dateForms = {
  YEAR: 'MMM Do, YYYY',
  NOYEAR: 'MMMM Do',
  REFRESH: 'h:mmA M/D/YYYY',
  SENT: 'M/D/YY h:mm a',
}

export function formatDate(date: string | null | undefined, type: keyof typeof dateForms = 'YEAR') {
  // dayjs takes undefined for the present moment, but null for an invalid date. Without `|| null`
  // a missing date would show as today.
  const moment = dayjs(date || null)
  return moment.isValid() ? moment.format(dateForms[type]) : notAvailable
}
