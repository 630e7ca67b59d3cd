/**
 * Money is counted in whole cents. They are read from the decimal text, since 1.005 × 100 is 100.49999… in
 * binary fractions; half a cent goes up. What is no number gives 0.
 */
export function toCents(dollars: number | string | null | undefined): number {
  const text = typeof dollars === 'number' ? plain(dollars) : (dollars ?? '').replace(/[$,\s]/g, '')
  const [, sign, whole = '', fraction = ''] = /^([+-]?)(\d*)\.?(\d*)/.exec(text) ?? []
  const cents = Number(whole) * 100 + Number(fraction.padEnd(2, '0').slice(0, 2)) + (Number(fraction[2] ?? 0) >= 5 ? 1 : 0)
  return sign === '-' && cents ? -cents : cents
}

export const toDollars = (cents: number) => cents / 100

const dollars = new Intl.NumberFormat('en-US', { style: 'currency', currency: 'USD' })

/** 123456 → "$1,234.56" */
export const showCents = (cents: number) => dollars.format(cents / 100)

const wholeDollars = new Intl.NumberFormat('en-US', { style: 'currency', currency: 'USD', maximumFractionDigits: 0 })

/** 1234.5 → "$1,235", where cents would only be in the way. */
export const showWholeDollars = (amount: number) => wholeDollars.format(amount)

/** The decimal text of a number, never with an exponent. */
const plain = (value: number) => (/e/.test(String(value)) ? value.toFixed(10) : String(value))
