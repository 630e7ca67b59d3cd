/*
 * Compares written paths with their expected text: an empty value is fine after the "?", but
 * before it an empty, undefined or ".." value empties the whole path.
 */
import { expect, test } from 'vitest'
import { path } from './path'

test.each([
  [path`/orders/${17}/lines`, '/orders/17/lines'],
  [path`/orders/${'a/../../me'}`, '/orders/a%2F..%2F..%2Fme'],
  [path`/orders/${'1?admin=true#x'}`, '/orders/1%3Fadmin%3Dtrue%23x'],
  [path`/orders?name=${'Troop 7 & 8'}&from=${''}`, '/orders?name=Troop%207%20%26%208&from='],
  [path`/orders/${0}`, '/orders/0'],
  [path`/orders/${'..'}`, ''],
  [path`/orders/${undefined}`, ''],
  [path`/orders/${''}?all=${true}`, ''],
])('%s', (written, expected) => {
  expect(written).toBe(expected)
})
