/** Records in addresses: JSON in the URL-safe alphabet, for names in any script. */
export const base64Json = {
  encode(value: unknown): string {
    const bytes = new TextEncoder().encode(JSON.stringify(value))
    const text = btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join(''))
    return text.replaceAll('+', '-').replaceAll('/', '_').replace(/=+$/, '')
  },

  /** Reads both alphabets; what can't be read gives nothing. */
  decode<T>(text: string): T | undefined {
    try {
      const bytes = atob(text.replaceAll('-', '+').replaceAll('_', '/'))
      return JSON.parse(new TextDecoder().decode(Uint8Array.from(bytes, byte => byte.charCodeAt(0)))) as T
    } catch {
      return undefined
    }
  },
}
