/*
 * Posts a body, then polls the address made of `pollingURL` and the returned id until an answer
 * says `completed`. The interval is cleared whichever way the promise settles.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'

/** Uploads, then asks every 5 seconds whether the server is done with it. After two minutes it gives up. */
export async function velUploadPolling(body: unknown, uploadURL: string, pollingURL: string): Promise<void> {
  const { id } = await baseRequester.invoke<{ id: Id }>(
    { method: 'POST', url: uploadURL, params: { notify: true }, data: body })
  const upload = path`${id}`
  const url = upload && pollingURL + upload
  let timer: ReturnType<typeof setInterval>
  let rounds = 0
  return new Promise<void>((resolve, reject) => {
    timer = setInterval(() => {
      if (++rounds === 24) return reject(new Error('TIMEDOUT'))
      // Asked at 5, 10 and so on to 115 seconds, 23 times at most, as the 24th tick rejects first.
      // One failed request ends the wait.
      baseRequester.invoke<{ completed?: boolean }>({ method: 'GET', url })
        .then((status) => { if (status.completed) resolve() }, reject)
    }, 5000)
  }).finally(() => clearInterval(timer))
}
