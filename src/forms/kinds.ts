import { atLeast, atMost, matches, type Rules } from './rules'

/** What a field takes, and how: everything that the kinds of text fields differ in. */
export interface Kind {
  type?: 'email' | 'password' | 'search' | 'tel'
  inputmode?: 'decimal' | 'numeric'
  autocomplete?: string
  rules?: Rules
  /** The record gets the text even while it breaks a rule; else it is empty until the text is right. */
  bindsInvalid?: boolean
  /** The record holds a number, or null. */
  number?: boolean
  /** What the field shows after the user has made `text` out of `before`. */
  typed?: (text: string, before: string) => string
  /** How a value looks that nobody is typing. */
  show?: (text: string) => string
}

const digitsOf = (text: string) => text.replace(/\D/g, '')

/** "2345678901" → "(234) 567-8901", and as much of it as there is. A leading 1 is the country's code. */
export function formatPhone(text: string) {
  let digits = digitsOf(text)
  if (digits.length > 10) digits = digits.replace(/^1/, '')
  if (digits.length < 3) return text.replace(/[^\d() -]/g, '')
  return `(${digits.slice(0, 3)}) ${digits.slice(3, 6)}${digits.length < 6 ? '' : `-${digits.slice(6, 10)}`}`
}

const phone: Kind = {
  type: 'tel',
  autocomplete: 'tel',
  bindsInvalid: true,
  rules: { pattern: matches(/^([2-9]\d{2}[2-9]\d{6}|\([2-9]\d{2}\) [2-9]\d{2}-\d{4})$/), maxlength: atMost(14) },
  // Who takes something away is let be.
  typed: (text, before) => (digitsOf(text).length > digitsOf(before).length ? formatPhone(text) : text.replace(/[^\d() -]/g, '')),
  show: formatPhone,
}

const localPart = String.raw`[^<>()[\]\\.,;:\s@"]+(\.[^<>()[\]\\.,;:\s@"]+)*|"[^"]+"`
const domain = String.raw`\[\d{1,3}(\.\d{1,3}){3}\]|([a-zA-Z\d-]+\.)+[a-zA-Z]{2,}`

export const kinds = {
  text: {},
  search: { type: 'search' },
  phone,
  mail: { type: 'email', autocomplete: 'email', bindsInvalid: true, rules: { pattern: matches(new RegExp(`^(${localPart})@(${domain})$`)) } },
  name: { bindsInvalid: true, rules: { pattern: matches(/^[a-zA-Z\u00C0-\u024F\-'’. ]{1,40}$/) } },
  username: { autocomplete: 'username', bindsInvalid: true, rules: { pattern: matches(/^[a-zA-Z\d._-]+$/), minlength: atLeast(8), maxlength: atMost(40) } },
  /** A password that is being chosen. */
  password: {
    type: 'password',
    autocomplete: 'new-password',
    bindsInvalid: true,
    rules: { pattern: matches(/^(?=.*\d)(?=.*[a-zA-Z])[a-zA-Z\d]+$/), minlength: atLeast(6), maxlength: atMost(12) },
  },
  /** A password that exists already, as for signing in. */
  currentPassword: { type: 'password', autocomplete: 'current-password', bindsInvalid: true },
} satisfies Record<string, Kind>
