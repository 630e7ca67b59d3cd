/** Records in addresses: Base64 of their JSON, in which characters beyond Latin-1 are written as "\u674e". */
export const base64Json = {
  encode: (value: unknown): string =>
    btoa(JSON.stringify(value).replace(/[^\0-\xff]/g, character => `\\u${character.charCodeAt(0).toString(16).padStart(4, '0')}`)),

  /** What can't be read gives nothing. A "+" that nobody has encoded arrives as a blank. */
  decode<T>(text: string): T | undefined {
    try {
      return JSON.parse(atob(text.replaceAll(' ', '+'))) as T
    } catch {
      return undefined
    }
  },
}
