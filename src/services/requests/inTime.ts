import { CONFIG } from '@/app/config'
import { FailedAnswer } from './http'

/** For a read that a save, a run or what stands below it waits for: an answer that never comes is a failure. */
export const inTime = <T>(request: Promise<T>) => Promise.race([
  request,
  new Promise<never>((_, fail) => setTimeout(() => fail(new FailedAnswer({ method: 'GET', url: '' })), CONFIG.timeout)),
])
