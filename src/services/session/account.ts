import { shallowReactive } from 'vue'
import { CONFIG } from '@/app/config'
import { confirm } from '@/platform/dialogs'
import { restart } from '@/platform/page'
import { beforeSending, FailedAnswer, isUnanswered, type HttpRequest } from '@/services/requests/http'
import { mimicKeys } from './mimic'
import { navigationService } from './navigationService'
import { forget } from './sessionCache'
import type { RoleInfo } from './sessionEntries'

interface Account { id: number, role?: RoleInfo }

/**
 * The server knows one account for all windows of a browser, and this page shows one. They differ when another window
 * has changed it, and when it was changed here and the answer got lost.
 */
export const account = shallowReactive({
  shown: undefined as Account | undefined,
  /** The page can't be used, since it is about to start anew or to be left. */
  isResting: false,
})

/** Nothing goes out in the name of the shown account until the server has said that it still works for it. */
let isInDoubt = false
let unansweredChanges = 0
/** The storage is ready for the new account: only what the page has added since has to go. */
let isPrepared = false

beforeSending.add((request) => {
  if (isInDoubt && account.shown && !request.settles) return refuseUnlessShown(request)
})

async function refuseUnlessShown(request: HttpRequest) {
  if (!await checkAccount()) throw new FailedAnswer(request)
}

/** With the page's header goes what it has shown. */
export function forgetAccount() {
  account.shown = undefined
  isInDoubt = isPrepared = false
}

const isShown = ({ id, role }: Account) => !account.shown || (id === account.shown.id && role?.id === account.shown.role?.id)

let check: Promise<boolean> | undefined

/** True when the server works for the shown account. For another one, the user is asked to let the page start anew. */
export const checkAccount = () => check ??= compare().finally(() => { check = undefined })

async function compare() {
  const user = await navigationService.getOwner().catch(() => undefined)
  const isRight = !!user && isShown(user)
  isInDoubt = !isRight || unansweredChanges > 0
  if (user && !isRight) void offerNewStart(user)
  return isRight
}

async function offerNewStart({ role }: Account) {
  const isReady = await confirm({
    title: `You now work as ${role?.description ?? 'another user'}`,
    text: 'This page still shows your former account, and has to start anew. What you have not saved will be lost.',
    yes: 'Continue',
    no: 'Not Yet',
  })
  if (!isReady) return
  forget('sessionTimeout', ...(isPrepared ? mimicKeys : []))
  restart()
}

/** Sends a change of account. When its answer gets lost, it was made all the same if the server works for another one now. */
export async function changeAccount<T>(change: () => Promise<T>): Promise<T | undefined> {
  isInDoubt = true
  unansweredChanges++
  try {
    return await change()
  } catch (failure) {
    const user = isUnanswered(failure) ? await navigationService.getOwner().catch(() => undefined) : account.shown
    if (user && !isShown(user)) return
    isInDoubt = !user
    throw failure
  } finally {
    unansweredChanges--
  }
}

/**
 * Lets the page rest until `change` has given something back, and then starts it anew. Nobody is kept from working for
 * longer than half a minute: who has gone on by then is asked first.
 */
export async function startAnewAfter(change: () => Promise<unknown>) {
  const wakeUp = rest()
  const timer = setTimeout(wakeUp, CONFIG.timeout)
  const isChanged = await change()
  clearTimeout(timer)
  if (isChanged && account.isResting) return restart()
  wakeUp()
  isPrepared = !!isChanged
  if (isChanged) void checkAccount()
}

/** Nothing on the page can be used, and it looks so, until what this gives back is called. */
export function rest() {
  const focused = document.activeElement as HTMLElement | null
  const set = (isResting: boolean) => {
    account.isResting = isResting
    document.body.toggleAttribute('inert', isResting)
  }
  set(true)
  return () => {
    if (!account.isResting) return
    set(false)
    focused?.focus()
  }
}
