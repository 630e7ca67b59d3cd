/*
 * Runs tables of sample texts through the field kinds and compares what comes out. Together they
 * cover the way of an entry: `typed` reshapes or refuses it, the rules name what it breaks, `show`
 * gives its look at rest, and `caretAfter` places the caret in the rewritten text. No case depends
 * on another, so rows can be added or moved freely.
 */
import { expect, test } from 'vitest'
import { caretAfter } from './caret'
import { formatPhone, phoneDigits } from '@/services/tools/phones'
import { decimalKind, formatDecimal, kinds, type Kind } from './kinds'
import { errorsOf } from './rules'

// The broken rules are compared as a list, so their order counts too. "campfire-2026" fails the
// pattern by its hyphen and, with 13 characters, the limit of 12; "cam26" has letters and digits,
// so only its length of five is wrong.
test.each<[keyof typeof kinds, string, string[]]>([
  ['phone', '2345678901', []],
  ['phone', '(234) 567-8901', []],
  ['phone', '(134) 567-8901', ['pattern']],
  ['phone', '(234) 167-8901', ['pattern']],
  ['phone', '(234) 567-890', ['pattern']],
  ['mail', 'zoe.ohara@mail.example.org', []],
  ['mail', '"zoe o"@example.org', []],
  ['mail', 'zoe@[10.0.0.1]', []],
  ['mail', 'zoe@example', ['pattern']],
  ['mail', 'zoe@@example.org', ['pattern']],
  ['mail', 'zoe.@example.org', ['pattern']],
  ['mail', 'zoe@example.o', ['pattern']],
  ['name', 'Zoë O\'Hara-Nguyễn Jr.', []],
  ['name', 'Zoe 2', ['pattern']],
  ['name', 'Zoe 🍪', ['pattern']],
  ['name', 'z'.repeat(41), ['pattern']],
  ['password', 'camp26', []],
  ['password', 'campfire', ['pattern']],
  ['password', '123456', ['pattern']],
  ['password', 'cam26', ['minlength']],
  ['password', 'campfire-2026', ['pattern', 'maxlength']],
  ['username', 'zoe.o_26', []],
  ['username', 'zoe@example.org', ['pattern']],
  ['username', 'zoe.o26', ['minlength']],
  ['zip', '02134', []],
  ['zip', '2134', ['pattern']],
  ['zip', '021345', ['pattern']],
])('%s "%s" breaks %j', (kind, text, errors) => {
  expect(errorsOf(text, (kinds[kind] as Kind).rules!)).toEqual(errors)
})

test('an empty text breaks only "required"', () => {
  // An empty password would fail the pattern and the minimum length as well, yet a field that may
  // stay empty must not complain. The third argument is what makes the emptiness itself an error.
  expect([errorsOf('', kinds.password.rules), errorsOf('', kinds.password.rules, true)]).toEqual([[], ['required']])
})

// The columns are the text before, the text the user made of it, and what the field then shows.
// The step between the first two matters: "12.345" after "12.34" is one more key and stays, but
// out of an empty field it counts as pasted, must fit two decimals, and is refused.
test.each<[string, Kind, string, string, string]>([
  ['the third digit of a phone', kinds.phone, '23', '234', '(234) '],
  ['the sixth digit', kinds.phone, '(234) 56', '(234) 567', '(234) 567-'],
  ['a letter in a phone', kinds.phone, '(234) ', '(234) x', '(234) '],
  ['an eleventh digit', kinds.phone, '(234) 567-8901', '(234) 567-89012', '(234) 567-8901'],
  ['a deleted bracket', kinds.phone, '(234) ', '(234)', '(234)'],
  ['a pasted country code', kinds.phone, '', '+1 234 567 8901', '(234) 567-8901'],
  ['a typed country code', kinds.phone, '(123) 456-7890', '(123) 456-78901', '(234) 567-8901'],
  ['a number from abroad', kinds.phone, '', '+52 55 1234 5678', '+525512345678'],
  ['a phone\'s own apostrophe', kinds.name, 'O', 'O’', 'O\''],
  ['a copied name\'s hard blank', kinds.name, '', 'Zoë\u00a0O', 'Zoë O'],
  ['a zip with its four more digits', kinds.zip, '', '02134-1234', '02134'],
  ['a third decimal', kinds.decimal, '12.34', '12.345', '12.345'],
  ['a pasted third decimal', kinds.decimal, '', '12.345', ''],
  ['a pasted price', kinds.decimal, '', ' 4.5\n', '4.5'],
  ['a comma in an amount', kinds.decimal, '4', '4,', '4,'],
  ['a comma in a whole number', decimalKind(0), '4', '4,', '4'],
  ['a minus in an amount', kinds.decimal, '7', '-7', '7'],
  ['a slipped key in a quantity', kinds.quantity, '12', '12e', '12'],
  ['a pasted negative quantity', kinds.quantity, '5', '-3', '0'],
  ['a pasted exponent', kinds.quantity, '5', '1e5', '0'],
  ['a pasted fraction', kinds.quantity, '', '1.5', '0'],
  ['a pasted thousand', kinds.quantity, '5', '1,200', '1200'],
])('%s', (_, kind, before, text, after) => {
  // `typed` takes the new text first, the other way round than the table.
  expect(kind.typed!(text, before)).toBe(after)
})

test('a quantity loses the zeros before it, but not its last one', () => {
  // Zeros go only while a digit follows them, so "000" keeps its last one.
  expect(['007', '000', '10', ''].map(kinds.quantity.show!)).toEqual(['7', '0', '10', ''])
})

test('a stored phone number gets its form, and half a number as much as there is', () => {
  expect(['406.555.0142', '+1 406 555 0142', '+44 20 7946'].map(phoneDigits)).toEqual(['4065550142', '4065550142', '+44207946'])
  expect(['2345678901', '2345', '23'].map(formatPhone)).toEqual(['(234) 567-8901', '(234) 5', '23'])
})

// The text is formatted without becoming a binary number first, which would put 1.005 just below
// the half and give "1.00". A lone point is no number and gives an empty text.
test.each([
  ['1.005', 2, '1.01'],
  ['7', 2, '7.00'],
  ['1234.5', 2, '1234.50'],
  ['3.6', 0, '4'],
  ['.', 2, ''],
  ['', 2, ''],
])('%s with %i decimals is %s', (text, decimals, shown) => {
  expect(formatDecimal(text, decimals)).toBe(shown)
  expect(decimalKind(decimals).show!(text)).toBe(shown)
})

test.each([
  ['keeps its distance from the end', '12#|34', '1234', '12|34'],
  ['stays behind as many digits in a new form', '(29|34) 567-8901', '(293) 456-7890', '(29|3) 456-7890'],
  ['goes on to the end while typing there', '234|', '(234) ', '(234) |'],
])('the caret %s', (_, before, next, after) => {
  // The bar stands for the caret, so its index is also the caret's place once the bar is taken
  // out.
  const caret = before.indexOf('|')
  const place = caretAfter(before.replace('|', ''), caret, next)
  expect(`${next.slice(0, place)}|${next.slice(place)}`).toBe(after)
})
