/** An error key to what a text must fulfil. */
export type Rules = Record<string, (text: string) => boolean>

/** The keys of the rules that a text breaks. An empty text breaks only `required`, what is no number only `number`. */
export function errorsOf(text: string, rules: Rules, required = false): string[] {
  if (!text) return required ? ['required'] : []
  const broken = Object.keys(rules).filter(key => !rules[key]!(text))
  return broken.includes('number') ? ['number'] : broken
}

/** `search` and not `test`: that one would remember its place in patterns with the flag "g". */
export const matches = (pattern: RegExp) => (text: string) => text.search(pattern) >= 0
export const atLeast = (length: number) => (text: string) => text.length >= length
export const atMost = (length: number) => (text: string) => text.length <= length
