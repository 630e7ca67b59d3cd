export const digitsOf = (text: string) => text.replace(/\D/g, '')
export const phoneCharacters = (text: string) => text.replace(/[^\d() -]/g, '')

/** "2345678901" → "(234) 567-8901", or as much of it as there is. */
export function formatPhone(text: string) {
  let digits = digitsOf(text)
  // Cut to ten digits, a number from abroad would be somebody else's.
  if (/^\s*\+(?!1)/.test(text)) return `+${digits}`
  // No area code begins with 1: it is the country's.
  if (digits.length > 10) digits = digits.replace(/^1/, '')
  if (digits.length < 3) return phoneCharacters(text)
  return `(${digits.slice(0, 3)}) ${digits.slice(3, 6)}${digits.length < 6 ? '' : `-${digits.slice(6, 10)}`}`
}

/** The number that a field shows for this text, as it is sent: "1.406.555.0142" → "4065550142". */
export const phoneDigits = (text: string) => formatPhone(String(text)).replace(/[() -]/g, '')
