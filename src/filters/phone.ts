/** Ten digits become "(555) 010-1234"; a number that has a form already keeps it. */
export function velPhoneFilter(phone: string | number | null | undefined): string {
  if (!phone) return ''
  const digits = String(phone).trim().replace(/^\+/, '')
  if (!digits || /\D/.test(digits)) return String(phone)
  return `(${digits.slice(0, 3)}) ${digits.slice(3, 6)}-${digits.slice(6)}`
}
