/**
 * Writes a request path: path`/webapi/api/orders/${id}/lines?kind=${kind}`. Every value is encoded, so it can
 * never reach another path. Without an id the result is empty, and the requesters refuse an empty path.
 */
export function path(parts: TemplateStringsArray, ...values: unknown[]): string {
  const texts = values.map(value => String(value ?? ''))
  const inQuery = (i: number) => parts.slice(0, i + 1).some(part => part.includes('?'))
  if (texts.some((text, i) => !inQuery(i) && ['', '.', '..'].includes(text))) return ''
  return parts.reduce((url, part, i) => url + encodeURIComponent(texts[i - 1]!) + part)
}
