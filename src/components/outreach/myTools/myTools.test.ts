/*
 * Drives the my-tools screen and the video approval screen against a practice server, and checks
 * what is shown as well as what was sent or stored. Each test signs the girl in or gives her a
 * video first, then acts through labels and buttons. Answers that are held back or lost show how
 * the screen copes with changes that cross each other.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { state } from '@/app/state'
import { holdBack, loseAnswer } from '@practice/testing/answers'
import { fill, openScreen, press, sees } from '../../../../practice/testing/screen'
import { allAnswered, eventually, usePractice } from '../../../../practice/testing/usePractice'

const server = usePractice()
const girl = () => server.practice.council.girls.get(10001)!
/**
 * The newest request to an address with this ending. At least one must have been sent.
 */
const lastSentTo = (end: string) => server.sentTo(end).at(-1)!

function watchWindows(opened: object = window) {
  const open = vi.spyOn(window, 'open').mockReturnValue(opened as Window)
  // Restores window.open when the test ends, so that the spy doesn't reach the next one.
  onTestFinished(() => open.mockRestore())
  return open
}

test('her link is copied, and where the browser forbids it she is told', async () => {
  await server.signInAs('girl')
  await openScreen('/my-tools')
  await press('Copy Link')
  await eventually(async () => expect(await navigator.clipboard.readText()).toContain('/social-link-landing/10001'))
  // Both ways of copying have to fail: the clipboard rejects once, and execCommand reports false.
  vi.spyOn(navigator.clipboard, 'writeText').mockRejectedValueOnce(new Error('Not allowed'))
  document.execCommand = () => false
  await press('Copy Link')
  await sees('The link could not be copied.')
})

test('a video link is judged by the server, waits for approval, and can be removed once it is approved', async () => {
  await server.signInAs('girl')
  await openScreen('/my-tools')
  // The box is still empty, and the request goes out all the same.
  await press('Submit')
  await sees('Please enter the web address of your video.')
  await fill('Enter your video link.', 'video.example/zo')
  // The answer for "video.example/zo" is held until the box says "video.example/zoe". It no longer
  // fits then, so the setup step must stay for the second Submit.
  const answer = holdBack('video-url')
  await press('Submit')
  await fill('Enter your video link.', 'video.example/zoe')
  answer()
  await allAnswered()
  await press('Submit')
  await sees('Almost done!')
  expect(lastSentTo('video-url').body).toEqual({ id: 10001, video_profile_url: 'video.example/zoe' })
  // The approval happens on the server alone, so the screen must be loaded again to learn of it.
  girl().video!.isApproved = true
  await state.reload()
  await press('Remove Link')
  await sees('Create a video to share.')
  expect(girl().video).toBeUndefined()
})

test('a video link that was stored without an answer shows as sent, so that no second mail goes out', async () => {
  await server.signInAs('girl')
  await openScreen('/my-tools')
  await fill('Enter your video link.', 'video.example/zoe')
  // No answer comes for the change, so "Almost done!" has to come from reading the girl's record
  // again.
  loseAnswer('video-url')
  await press('Submit')
  await sees('Almost done!')
})

test('the hand-out is made for what the box holds, in a window that opens at the press', async () => {
  const replace = vi.fn()
  // Of the opened window only location.replace is needed; its first argument shows where the
  // hand-out leads.
  const open = watchWindows({ location: { replace } })
  await server.signInAs('girl')
  await openScreen('/my-tools')
  // The characters &, =, % and # would cut or change the query if they went in unescaped, so the
  // check at the end shows that the link arrives whole.
  await fill('My Biscova Social Media Link', 'https://a.example/?b=1&c=%20#d')
  await press('Print handout')
  await eventually(() => expect(replace.mock.calls[0]?.[0]).toContain('#/shareableLinkHandout/girl?details='))
  expect(open).toHaveBeenCalledExactlyOnceWith('', '_blank')
  expect(lastSentTo('shareable-details').query).toEqual({ girlId: '10001', socialUrl: 'https://a.example/?b=1&c=%20#d' })
})

test.each([
  ['video.example/zoe', ['http://video.example/zoe']],
  ['HTTPS://video.example/zoe', ['https://video.example/zoe']],
  ['javascript:steal()', []],
])('the caregiver opens %s as %j', async (url, opened) => {
  const open = watchWindows()
  girl().video = { url, token: 'key', isApproved: false }
  await openScreen('/video-approval?token=key&girlId=10001')
  await press(url)
  expect(open.mock.calls.map(([address]) => address)).toEqual(opened)
})

test('a wrong token shows no link and approves nothing', async () => {
  girl().video = { url: 'video.example/zoe', token: 'key', isApproved: false }
  await openScreen('/video-approval?token=guess&girlId=10001')
  await sees('This link is not valid any more.')
  // Disabled buttons are left out, so "Try Again" must be the only one that can be pressed.
  const offered = [...document.querySelectorAll('.videoApproval button:not(:disabled)')]
  expect(offered.map(button => button.textContent.trim())).toEqual(['Try Again'])
})
