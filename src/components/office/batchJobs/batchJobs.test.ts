/*
 * Runs the job list against the practice server, from the download button to the content of the
 * file.
 */
import { expect, test, vi } from 'vitest'
import { openScreen, press, sees } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'

const server = usePractice()

test('only a completed report can be downloaded, after a question', async () => {
  // No window opens; the spy just keeps the address, which is fetched below.
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  await server.signInAs('council')
  await openScreen('/batchjobs')
  await sees('Girl Balance Summary Queued')
  expect(document.querySelectorAll('.download')).toHaveLength(1)
  await press('Download Troops by Service Unit')
  await press('Yes')
  // The window is opened only after the answer to the question has come through, so its first call
  // has to be waited for.
  const [address] = await eventually(() => open.mock.calls[0] ?? Promise.reject(new Error('No window')))
  expect(await (await fetch(String(address))).text()).toContain('Cedar Ridge,4')
})
