import { CONFIG } from '@/app/config'
import { clearStorage, ifAllowed, sharedMemory, store, stored, tabMemory } from './storage'

const pending = new Map<string, Promise<unknown>>()

/** Asks the server once a session: later calls read the storage, calls at the same time share the answer. */
export function once<T>(key: string, ask: () => Promise<T>): Promise<T> {
  const known = stored<T>(key)
  if (known) return Promise.resolve(known)
  const running = pending.get(key) as Promise<T> | undefined
  if (running) return running
  const asked: Promise<T> = ask().then((value) => {
    if (pending.get(key) === asked) store(key, value)
    return value
  }).finally(() => { if (pending.get(key) === asked) pending.delete(key) })
  pending.set(key, asked)
  // Whoever tries again asks anew.
  setTimeout(() => { if (pending.get(key) === asked) pending.delete(key) }, CONFIG.timeout)
  return asked
}

/** Ends what the storage knows of the session. An answer still on its way is no longer kept. */
export function forget(...keep: string[]) {
  pending.clear()
  clearStorage(...keep)
}

/** Begins the session of another user, who is signed out after so many idle milliseconds. Nothing of the earlier one stays. */
export function beginSession(timeout: number) {
  forget()
  setSignOutDue(false)
  ifAllowed(() => tabMemory.setItem('sessionTimeout', String(timeout)))
}

/** Whether the server has yet to confirm the last sign-out. All tabs know it, and a reload changes nothing. */
export const isSignOutDue = () => sharedMemory.getItem('signOutDue') !== null

export function setSignOutDue(isDue: boolean) {
  if (isDue) ifAllowed(() => sharedMemory.setItem('signOutDue', 'true'))
  else sharedMemory.removeItem('signOutDue')
}

/** A session has begun, and the server has told nothing of it yet. The browser may have refused its cookie. */
export const isUnproven = () => Boolean(stored('sessionTimeout')) && !stored('me') && !stored('roles')
