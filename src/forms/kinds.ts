import { digitsOf, formatPhone, phoneCharacters } from '@/services/tools/phones'
import { atLeast, atMost, matches, type Rules } from './rules'

/** All that the kinds of text fields differ in. */
export interface Kind {
  type?: 'email' | 'password' | 'search' | 'tel'
  inputmode?: 'decimal' | 'numeric'
  /** Who taps it means to type another number, not to add a digit. */
  isAmount?: boolean
  autocomplete?: string
  rules?: Rules
  /** The record gets a text even while it breaks a rule; else it stays empty until the text is right. */
  bindsInvalid?: boolean
  /** What the field shows after the user has made `text` out of `before`. */
  typed?: (text: string, before: string) => string
  /** How a value looks while nobody is typing. */
  show?: (text: string) => string
  /** What is checked and held of the text, where that is not all of it. */
  held?: (text: string) => string
  /** What a field shows and holds that was left empty. */
  emptied?: string
  /** The record holds this number in place of the text, and null where there is none. */
  number?: (text: string) => number
}

/** Who takes something away isn't put right while at it. */
const typedPhone = (text: string, before: string) =>
  (digitsOf(text).length > digitsOf(before).length ? formatPhone(text) : phoneCharacters(text))

/** A number in digits, with all of `decimals`; half a unit goes up: ("1.005", 2) → "1.01". */
export function formatDecimal(text: string, decimals: number) {
  if (!text || !Number.isFinite(Number(text))) return ''
  const format = new Intl.NumberFormat('en-US', { minimumFractionDigits: decimals, maximumFractionDigits: decimals, useGrouping: false })
  return format.format(text as `${number}`)
}

/**
 * Phones of many regions offer only the comma. Before one or two last digits it is the point, between groups of three
 * a separator: "4,50" → "4.50", "1,200.50" → "1200.50". Any other stays, and the text is no number.
 */
export function readCommas(text: string) {
  const entry = text.trim()
  if (/^-?[1-9]\d{0,2}(,\d{3})+(\.\d*)?$/.test(entry)) return entry.replaceAll(',', '')
  return entry.replace(/^(-?\d*),(\d{1,2})$/, '$1.$2')
}

export const isNumber = matches(/^-?(\d+\.?\d*|\.\d+)$/)

/** A number that stays a text. */
const numeral: Kind = { inputmode: 'decimal', isAmount: true, rules: { number: isNumber }, held: readCommas }

/** A number from 0 up. More decimals can be typed than it keeps; a pasted text must fit as it is. */
export function decimalKind(decimals: number): Kind {
  const accepted = decimals ? new RegExp(String.raw`^\d+(\.\d{1,${decimals}})?$`) : /^\d+$/
  return {
    ...numeral,
    inputmode: decimals ? 'decimal' : 'numeric',
    typed(text, before) {
      const entry = text.trim()
      // What a comma means shows only in the digits behind it, so it is left to the check.
      if (decimals && entry.includes(',')) return /^[\d.,]+$/.test(entry) ? entry : before
      const isPasted = entry.length > before.length + 1
      return (isPasted ? accepted : /^\d*\.?\d*$/).test(entry) ? entry : before
    },
    show: text => (text.includes(',') ? text : formatDecimal(text, decimals)),
    number: text => Number.parseFloat(formatDecimal(text, decimals)),
  }
}

/** Whole numbers from 0 up. A slipped key changes nothing; a pasted text that is none gives 0, but "1,200" is one. */
const quantity: Kind = {
  inputmode: 'numeric',
  isAmount: true,
  emptied: '0',
  typed(text, before) {
    const entry = readCommas(text)
    const digits = digitsOf(entry)
    if (digits === entry) return entry
    return digits && digits !== before ? '0' : before
  },
  show: text => text.replace(/^0+(?=\d)/, ''),
  number: Number,
}

const localPart = String.raw`[^<>()[\]\\.,;:\s@"]+(\.[^<>()[\]\\.,;:\s@"]+)*|"[^"]+"`
const domain = String.raw`\[\d{1,3}(\.\d{1,3}){3}\]|([a-zA-Z\d-]+\.)+[a-zA-Z]{2,}`
const isMail = matches(new RegExp(`^(${localPart})@(${domain})$`))

export const kinds = {
  text: {},
  search: { type: 'search' },
  phone: {
    type: 'tel',
    autocomplete: 'tel',
    bindsInvalid: true,
    rules: { pattern: matches(/^([2-9]\d{2}[2-9]\d{6}|\([2-9]\d{2}\) [2-9]\d{2}-\d{4})$/), maxlength: atMost(14) },
    typed: typedPhone,
    show: formatPhone,
  },
  /** A phone number in its mask, which the record holds as bare digits. No area code begins with 1. */
  phoneDigits: {
    type: 'tel',
    autocomplete: 'tel',
    typed: (text, before) => typedPhone(digitsOf(before).startsWith('1') ? text : text.replace(/^\D*1/, ''), before),
    show: formatPhone,
    held: digitsOf,
  },
  zip: {
    inputmode: 'numeric',
    autocomplete: 'postal-code',
    rules: { pattern: matches(/^\d{5}$/) },
    // Browsers fill in the four digits behind it too.
    typed: text => text.replace(/^(\d{5})-\d{0,4}$/, '$1'),
  },
  /** A mask that takes five digits and nothing else. */
  zipMask: { inputmode: 'numeric', rules: { invalid: matches(/^\d{5}$/) }, typed: text => digitsOf(text).slice(0, 5) },
  mail: {
    type: 'email',
    autocomplete: 'email',
    bindsInvalid: true,
    rules: { pattern: isMail },
  },
  /** The same in the office's contacts, whose screens know its error as `email`. */
  email: { type: 'email', bindsInvalid: true, rules: { email: isMail } },
  name: {
    bindsInvalid: true,
    rules: { pattern: matches(/^[a-zA-ZÀ-ỹ\-'. ]{1,40}$/) },
    // Phones write O’Brien by themselves, and copied names have blanks that only look like one.
    typed: text => text.replace(/[‘’]/g, '\'').replace(/\s/g, ' '),
  },
  username: {
    autocomplete: 'username',
    bindsInvalid: true,
    rules: { pattern: matches(/^[a-zA-Z\d._-]+$/), minlength: atLeast(8), maxlength: atMost(40) },
  },
  /** A password that is being chosen. */
  password: {
    type: 'password',
    autocomplete: 'new-password',
    bindsInvalid: true,
    rules: { pattern: matches(/^(?=.*\d)(?=.*[a-zA-Z])[a-zA-Z\d]+$/), minlength: atLeast(6), maxlength: atMost(12) },
  },
  /** A password that exists already, as for signing in. */
  currentPassword: { type: 'password', autocomplete: 'current-password', bindsInvalid: true },
  decimal: decimalKind(2),
  numeral,
  /** Any number, as it was typed. */
  number: { ...numeral, number: Number },
  /** Three digits with a point after the first: "125" is "1.25". */
  smallAmount: { inputmode: 'numeric', isAmount: true, typed: text => digitsOf(text).slice(0, 3).replace(/^\d(?=\d)/, '$&.') },
  quantity,
  /** A whole number that stays a text, for its screen to check. */
  count: { inputmode: 'numeric', isAmount: true, held: readCommas },
} satisfies Record<string, Kind>
