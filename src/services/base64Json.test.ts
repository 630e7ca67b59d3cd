/*
 * Sends records through `base64Json` both ways, and texts that hold no record through `decode`.
 */
import { expect, test } from 'vitest'
import { base64Json } from './base64Json'

test('a record with any name in it travels in an address and back', () => {
  // Three in a row are sure to fill the last byte of a base64 group: a ? makes a slash there, a >
  // makes a plus.
  const record = { name: 'Zoë Ñuñez 李 🍪', ids: [1, 2], text: '???>>>~~~' }
  const text = base64Json.encode(record)
  expect(text).toMatch(/^[\w-]+$/)
  expect(base64Json.decode(text)).toEqual(record)
})

test('older links hold the plain alphabet, broken ones nothing', () => {
  expect(base64Json.decode(btoa('{"text":"???>>>"}'))).toEqual({ text: '???>>>' })
  expect(['', '%%%', 'bm8ganNvbg', btoa('{"cut')].map(text => base64Json.decode(text))).toEqual([undefined, undefined, undefined, undefined])
})
