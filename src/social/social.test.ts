/*
 * Checks that a post's link has no query without options, and that characters such as "#" and "&"
 * are encoded inside their own parameter.
 */
import { expect, test } from 'vitest'
import { twitterService } from './twitterService'

test('writes the address of a post with its text in it', () => {
  expect(twitterService.generateWebIntentUrl()).toMatch(/^https:[^?]*\/intent\/tweet$/)
  expect(twitterService.generateWebIntentUrl({ url: 'https://a.example/#/booths?id=1&b=2', text: 'Zoë & cookies', hashtags: 'one,two' }))
    .toMatch(/\?url=https%3A%2F%2Fa\.example%2F%23%2Fbooths%3Fid%3D1%26b%3D2&text=Zo%C3%AB%20%26%20cookies&hashtags=one%2Ctwo$/)
})
