/*
 * Checks which outcome and text `readFormResult` makes of different answers, with 1 as the status
 * code for a question.
 */
import { expect, it } from 'vitest'
import { readFormResult } from './formResult'

const general = 'An error has occurred. Please try again.'

// An empty text matches the page pattern too, so it is refused, while other plain text counts as
// done.
it.each([
  [{ StatusCode: 0, Message: 'Saved.' }, 'done', 'Saved.'],
  ['The district is active.', 'done', 'The district is active.'],
  [true, 'done', ''],
  [{ StatusCode: -1, Message: 'No.', Messages: [{ Message: '' }, null, { Message: 'Too short.' }] }, 'refused', 'Too short.'],
  [{ StatusCode: 7, Message: 'No.', Messages: null }, 'refused', 'No.'],
  [{ StatusCode: 1, Message: 'Really?' }, 'question', 'Really?'],
  ['  <!doctype html><title>Sign in</title>', 'refused', general],
  ['', 'refused', general],
  [null, 'refused', general],
  [false, 'refused', general],
  [{}, 'refused', general],
])('reads %j as %s', (answer, outcome, text) => {
  expect(readFormResult(answer, 1)).toMatchObject({ outcome, text })
})

// Without `asks`, status code 1 has nothing to match and falls through to the refusal.
it('takes a question for a refusal where nobody asked for one', () => {
  expect(readFormResult({ StatusCode: 1, Message: 'Really?' }).outcome).toBe('refused')
})
