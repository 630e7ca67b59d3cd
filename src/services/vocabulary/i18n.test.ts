/*
 * Checks the choice of language for a screen's texts and the filling of placeholders.
 */
import { afterEach, expect, test } from 'vitest'
import { i18n } from './i18n'

// The language is shared by the whole module, so a test would otherwise hand it on to the next.
afterEach(() => { i18n.lang = 'EN' })

test('a screen gets its texts in the language in force, and English where there are none', () => {
  const both = { EN: { title: 'Order' }, ES: { title: 'Pedido' } }
  const english = { EN: { title: 'Order' } }
  expect(i18n.getResource(both).title).toBe('Order')
  i18n.lang = 'es'
  expect([i18n.getResource(both).title, i18n.getResource(english).title]).toEqual(['Pedido', 'Order'])
  // The fallback works for a whole table, not for single texts: an empty Spanish record still wins
  // over English.
  expect(i18n.getResource({ EN: { title: 'Order' }, ES: {} }).title).toBeUndefined()
  expect(i18n.getResource(both).common.errors.generic.error).toBe('An error has occurred. Please try again.')
  expect(Object.keys(i18n.getResource())).toEqual(['common'])
  for (const other of ['FR', 'de', '']) {
    i18n.lang = other
    expect(i18n.lang).toBe('EN')
  }
})

test('a placeholder is filled at every place with exactly its value', () => {
  expect(i18n.format('Delete @p0 of @p0?', { '@p0': 3 })).toBe('Delete 3 of 3?')
  expect(i18n.format('@p0 and @p1', { '@p0': '$& @p1', '@p1': 'Ada' })).toBe('$& @p1 and Ada')
  expect(i18n.format('@p0?', null)).toBe('@p0?')
  expect(i18n.format('@p0?', {})).toBe('@p0?')
})
