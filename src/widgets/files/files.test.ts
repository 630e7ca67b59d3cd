import { expect, test } from 'vitest'
import { acceptOf, isAdmitted } from './fileTypes'

test.each([
  ['Insert.PDF', '', ['pdf'], true],
  ['notes.txt', 'text/plain', ['pdf'], false],
  ['plan.docx', '', ['PDF', '.docx'], true],
  ['anything', '', undefined, true],
  ['a camera\'s 1000012345', 'image/jpeg', ['jpg', 'png'], true],
  ['1000012345', 'text/html', ['jpg', 'png'], false],
  ['page.html', 'image/jpeg', ['jpg', 'png'], false],
])('takes %s (%s) where %s is asked for: %s', (name, type, types, admitted) => {
  expect(isAdmitted(new File([], name, { type }), types)).toBe(admitted)
})

test('offers the admitted types with one dot each', () => {
  expect([acceptOf(['pdf', '.docx']), acceptOf('png'), acceptOf([])]).toEqual(['.pdf,.docx', '.png', undefined])
})
