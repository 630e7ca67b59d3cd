/**
 * Turns the text of a call into its alias, operation and literal values without evaluating it. One
 * pattern splits the call, and a second one then eats the list value by value; text that fits
 * neither gives undefined.
 */
type Literal = string | number | boolean | null
export interface Call { alias: string, operation: string, values: Literal[] }

const call = /^\s*(?:([a-z_$][\w$]*)\.)?([a-z_$][\w$]*)\(\s*(.*?)\s*\)\s*;?\s*$/is
const literal = /\s*(?:'((?:[^'\\]|\\.)*)'|"((?:[^"\\]|\\.)*)"|(-?\d+(?:\.\d+)?)|(true|false|null))\s*(?:,|$)/sy
const words: Record<string, Literal> = { true: true, false: false, null: null }

/**
 * Reads `bank.save()`, `user.openlink('https://…', 1)` or, with the empty alias, `edit(1)`: one call whose values are
 * written out. Anything else is none.
 */
export function readCall(text: string): Call | undefined {
  const [, alias = '', operation, list] = call.exec(text) ?? []
  if (!operation || list === undefined) return
  const values: Literal[] = []
  // The sticky pattern is shared and keeps its position after a full read, so each call must start
  // it at 0.
  literal.lastIndex = 0
  while (literal.lastIndex < list.length) {
    const found = literal.exec(list)
    if (!found) return
    const [, single, double, number, word] = found
    const quoted = single ?? double
    // A quoted text loses its escaping backslashes and stays a text, so '1' is not the number 1.
    values.push(quoted !== undefined ? quoted.replace(/\\(.)/gs, '$1') : word ? words[word]! : Number(number))
  }
  return { alias, operation, values }
}
