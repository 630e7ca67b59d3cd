/** A national member id at its full length: 12 characters for a number, 18 for any other. */
export function formatWFNAID<Text extends string | null | undefined>(text: Text): Text | string {
  if (!text?.trim()) return text
  const isNumber = /^\s*[+-]?(\d+\.?\d*|\.\d+)\s*$/.test(text)
  if (!isNumber) return text.padStart(18, '0')
  const digits = String(Number.parseInt(text, 10))
  const hasSpareZeros = text.length > 12 && text.startsWith('00') && digits.length < 12
  return (hasSpareZeros ? digits : text).padStart(12, '0')
}
