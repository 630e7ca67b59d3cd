/*
 * Switches the account through the screen while chosen answers are thrown away. The first test
 * loses only the answers to changes, so the page can still ask `/me` and learn that the switch was
 * made. The second loses that answer too, which leaves the page in doubt until answers come
 * through again.
 */
import { expect, test } from 'vitest'
import { openScreen, press, sees } from '@practice/testing/screen'
import { usePractice } from '@practice/testing/usePractice'

const server = usePractice()

/** The server does what it is asked at this address, and its answer gets lost. */
function loseAnswers(isLost: (path: string, method: string) => boolean) {
  const send = globalThis.fetch
  globalThis.fetch = async (input, init) => {
    // The request is sent before its loss is decided, so the server has acted although the page
    // sees a failed fetch.
    const answer = await send(input, init)
    if (isLost(new URL(String(input), window.location.href).pathname, init?.method ?? '')) throw new TypeError('Failed to fetch')
    return answer
  }
  return () => { globalThis.fetch = send }
}

async function switchToCupboard() {
  await press('Your account')
  await press('Switch User')
  await press('North Fork Fire Hall Cupboard')
  await press('Apply')
}

test('the page starts anew for the account that the server works for, though the answers to its changes get lost', async () => {
  await server.signInAs('several')
  await openScreen('/home')
  loseAnswers((path, method) => method === 'POST' && /roles$|impersonate/.test(path))
  await switchToCupboard()
  await sees(/North Fork Fire Hall Cupboard.*Dashboard/)
})

test('nothing is sent in the name of an account that the server may have left', async () => {
  await server.signInAs('several')
  await openScreen('/orders/damaged/')
  const findAgain = loseAnswers((path, method) => path.endsWith('/me') || method === 'POST')
  await switchToCupboard()
  await sees('An error has occurred')
  findAgain()
  await press('Close')
  server.requests.length = 0
  await press('One more Trail Mints')
  await press('Save')
  await sees('You now work as North Fork Fire Hall Cupboard')
  // The save first had to wait for `/me`, which named the other role, so it was refused before it
  // went out.
  expect(server.changes()).toEqual([])
  await press('Continue')
  await sees(/North Fork Fire Hall Cupboard.*Dashboard/)
})
