/*
 * Checks that records survive the way through an address and that unreadable text gives undefined.
 */
import { expect, test } from 'vitest'
import { base64Json } from './base64Json'

test('a record with any name in it travels in an address and back', () => {
  const record = { name: 'Zoë Ñuñez 李 🍪', ids: [1, 2], text: '???>>>~~~\n"\\"' }
  const text = base64Json.encode(record)
  // Without a "+" in the text, the blanks put in below would test nothing.
  expect(text).toContain('+')
  // Any other reader gets the same from it.
  expect(JSON.parse(Buffer.from(text, 'base64').toString('latin1'))).toEqual(record)
  expect(base64Json.decode(text.replaceAll('+', ' '))).toEqual(record)
})

test.each(['', '%%%', 'bm8ganNvbg', btoa('{"cut')])('"%s" holds nothing', (text) => {
  expect(base64Json.decode(text)).toBeUndefined()
})
