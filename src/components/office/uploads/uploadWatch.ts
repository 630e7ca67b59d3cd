import { state } from '@/app/state'
import { isSessionLost } from '@/services/requests/http'
import { fileUploadService, type UploadStatus } from './fileUploadService'

/** The app has one. It outlives its screen, and so keeps the session alive while the server works. */
let timer: ReturnType<typeof setInterval> | undefined

export function stopWatching() {
  clearInterval(timer)
  timer = undefined
}

/** Asks every second how far an upload is, until it is completed. It takes the place of an earlier watch. */
export function watchUpload(id: number, tell: (status: UploadStatus) => void) {
  stopWatching()
  let isAsking = false
  const own = timer = setInterval(async () => {
    if (!state.authenticated) return stopWatching()
    if (isAsking) return
    isAsking = true
    const status = await fileUploadService.getUploadStatus(id).catch((failure: unknown) => {
      if (isSessionLost(failure) && timer === own) stopWatching()
      return null
    })
    isAsking = false
    if (timer !== own || typeof status?.Completed !== 'boolean') return
    if (status.Completed) stopWatching()
    tell(status)
  }, 1000)
}
