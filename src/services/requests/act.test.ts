/*
 * Runs changes through `act` and reads through `waitFor`, and checks what they give back, what the
 * message strip says and what reaches the practice server. Most of the work here is a promise that
 * the test ends itself, so that it can press again, change the screen or let half a minute pass in
 * between. Work that is refused or fails gives `undefined` and never throws; work that succeeds
 * gives its answer along with `isLeft`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { usePractice } from '@practice/testing/usePractice'
import { messages, modals, toastAbort } from '@/platform/messages'
import { createState, state } from '@/app/state'
import { act, waitFor } from './act'
import { noAnswerYet } from './unanswered'
import { baseRequester } from './baseRequester'
import { FailedAnswer } from './http'

const url = '/webapi/api/me/roles'
const server = usePractice()
const stillWaiting = 'Still waiting for your last change...'
/**
 * Each call sends the very same request, which the tests of repeated changes rely on.
 */
const save = () => baseRequester.invoke({ method: 'POST', url, data: {} })

// The strip is one object for all tests here, so what an earlier one has left must go first.
beforeEach(toastAbort)

test('an action shows that it runs, can\'t be started twice, and says when it is done', async () => {
  let finish!: (id: number) => void
  const work = vi.fn(() => new Promise<number>((resolve) => { finish = resolve }))
  const first = act(work, { done: 'Saved.' })
  // The list is worked out from left to right, so the text is read before and after the second
  // press. An empty `waitingFor` means that work is running without words of its own, `undefined`
  // that none is.
  expect([messages.waitingFor, await act(work), messages.waitingFor]).toEqual(['', undefined, stillWaiting])
  finish(7)
  expect(await first).toEqual({ answer: 7, isLeft: false })
  expect(work).toHaveBeenCalledOnce()
  expect(messages).toMatchObject({ waitingFor: undefined, visible: true, text: 'Saved.', type: 'success' })
})

/** An action whose wait has given up. */
function overdue(options = {}, answer = async () => {}) {
  // The clock has to be replaced before `act` starts, or its wait would run on the real one. It is
  // given back at once, because the tests go on to wait for real timeouts.
  vi.useFakeTimers()
  let finish!: () => void
  const result = act(() => new Promise<void>((resolve) => { finish = resolve }).then(answer), options)
  // Only the wait is over now: the work stays pending until the test calls `finish`, and then ends
  // as `answer` does.
  vi.advanceTimersByTime(30_000)
  vi.useRealTimers()
  expect(messages).toMatchObject({ waitingFor: undefined, text: noAnswerYet })
  return { result, finish }
}

test('who presses again after half a minute hears that nothing is sent, never "try again", until the answer comes', async () => {
  const { result, finish } = overdue({ done: 'Saved.' })
  const again = vi.fn(save)
  // The strip no longer waits, yet the first change still holds its place, so the second is turned
  // away.
  expect([await act(again), messages.text]).toEqual([undefined, stillWaiting])
  finish()
  expect(await result).toBeDefined()
  expect(again).not.toHaveBeenCalled()
  expect(messages).toMatchObject({ waitingFor: undefined, visible: true, text: 'Saved.' })
})

test('what a closed dialog has sent holds nothing more after half a minute', async () => {
  const dialog = document.createElement('dialog')
  modals.add(dialog)
  const { result, finish } = overdue({ done: 'Saved.' })
  // As long as the dialog is open, its unanswered change still keeps others out.
  expect(await act(save)).toBeUndefined()
  await new Promise(resolve => setTimeout(resolve))
  modals.delete(dialog)
  dialog.dispatchEvent(new Event('close'))
  await nextTick()
  expect(document.documentElement.hasAttribute('data-saving')).toBe(false)
  expect(await act(async () => 'next')).toMatchObject({ answer: 'next' })
  finish()
  // The answer comes after the dialog has gone: `isLeft` tells the caller so, while the user still
  // reads that it was saved.
  expect(await result).toMatchObject({ isLeft: true })
  expect(messages.text).toBe('Saved.')
})

/** Presses a control of this page, whose handler does `work`. */
function press<T>(selector: string, work: () => T) {
  let result!: T
  const control = document.querySelector<HTMLElement>(selector)!
  control.addEventListener('click', () => { result = work() }, { once: true })
  // `click` runs the handlers before it returns, so `result` is set by the next line, and `work`
  // starts while this control counts as the pressed one.
  control.click()
  return result
}

test('a change is about what was pressed: a tick, a row, or else the whole screen', async () => {
  const buttons = (id: number) => `<button id="approve${id}"></button><button id="delete${id}"></button>`
  const controls = (id: number) => `${buttons(id)}<input id="tick${id}" type="checkbox">`
  document.body.innerHTML = `<p data-row>${controls(1)}</p><p data-row>${controls(2)}</p><button id="save"></button>`
  // It never ends, so the first action of each try is still under way when the second is pressed.
  const pending = new Promise<string>(() => {})
  const tried = async (first: string, second: string) => {
    void press(first, () => act(() => pending))
    // A refused action gives `undefined`, one that ran gives an object, even if its answer were
    // empty.
    const isTaken = !!await press(second, () => act(async () => 'done'))
    // The pressed control is forgotten in a timeout set at the press, so after this one the next
    // try begins without any.
    await new Promise(resolve => setTimeout(resolve))
    // The first action can't end by itself; entering the screen anew leaves it behind.
    await state.go('home', {}, { reload: true, unasked: true })
    return isTaken
  }
  createState([{ name: 'app.test', routes: [{ name: 'home', url: '/home', screen: async () => ({ default: {} }) }] }])
  await state.go('home')
  expect(await tried('#approve1', '#approve2')).toBe(true)
  expect(await tried('#approve1', '#delete1')).toBe(false)
  expect(await tried('#tick1', '#delete1')).toBe(false)
  expect(await tried('#tick1', '#tick2')).toBe(true)
  // This button stands in no row, so its change is about the whole screen and excludes those of
  // the rows, in either order.
  expect(await tried('#save', '#approve1')).toBe(false)
  expect(await tried('#approve1', '#save')).toBe(false)
})

test('the question before a change isn\'t asked while the same is under way', async () => {
  const agrees = vi.fn(async () => true)
  let finish!: () => void
  const first = act(() => new Promise<void>((resolve) => { finish = resolve }), { agrees })
  // The work begins only after the question is answered, so `finish` isn't there at once.
  await expect.poll(() => finish).toBeDefined()
  expect(await act(async () => 'twice', { agrees })).toBeUndefined()
  // The second press was turned away before its question, not after it.
  expect(agrees).toHaveBeenCalledOnce()
  finish()
  expect(await first).toBeDefined()
})

test('of several reads the newest counts, whichever is answered last; a job ends beside them, and begins once', async () => {
  document.body.innerHTML = '<button></button>'
  const finish: (() => void)[] = []
  const work = vi.fn(() => new Promise<void>((resolve) => { finish.push(resolve) }))
  const job = press('button', () => waitFor(work, { isJob: true }))
  expect(await press('button', () => waitFor(work, { isJob: true }))).toBeUndefined()
  const [older, newest] = [waitFor(work), waitFor(work)]
  // One job and two reads: the second press of the button has started nothing.
  expect(work).toHaveBeenCalledTimes(3)
  await new Promise(resolve => setTimeout(resolve))
  // They began as job, older, newest and now end the other way round. The older read is answered
  // after the newest and gives nothing; the job comes last and still counts.
  finish.reverse().forEach(end => end())
  expect(await Promise.all([job, older, newest])).toMatchObject([{}, undefined, {}])
})

test('what the app reads by itself takes nothing from what was pressed for', async () => {
  document.body.innerHTML = '<button></button>'
  let finish!: () => void
  const details = press('button', () => waitFor(() => new Promise<void>((resolve) => { finish = resolve })))
  // Once the press is forgotten, the next read is no longer about the button, and so doesn't
  // overtake the one that is.
  await new Promise(resolve => setTimeout(resolve))
  expect(await waitFor(async () => 'the list')).toMatchObject({ answer: 'the list' })
  finish()
  expect(await details).toBeDefined()
})

test('a late answer belongs to what was open when it was asked for, and names it', async () => {
  let shown = 'Miller\'s Market'
  // `open` is asked again when the answer comes, while `about` keeps the name from the start. The
  // two differ by then, so the message is led by the old name.
  const { result, finish } = overdue({ open: () => shown, about: shown, done: 'Saved.' })
  shown = 'Big Sky Hardware'
  finish()
  expect(await result).toMatchObject({ isLeft: true })
  expect(messages.text).toBe('Miller\'s Market: Saved.')
})

test('the very same change goes out once, also without `act`; a search goes out again', async () => {
  const search = () => baseRequester.invoke({ method: 'POST', url, data: {}, repeatable: true })
  await server.signInAs('troop')
  // Both go out before either is answered, so they count as one change.
  await Promise.allSettled([save(), save()])
  expect(server.changes()).toHaveLength(1)
  // The first save has been answered, so this one is sent again. With the two searches that makes
  // three more, four in all.
  await Promise.allSettled([save(), search(), search()])
  expect(server.changes()).toHaveLength(4)
})

// Only a request marked as repeatable may be answered with "try again"; after any other, the user
// has to hear that it may be stored.
test.each([
  [0, false, 'may have been saved'],
  [504, false, 'may have been saved'],
  [504, true, 'Please try again'],
])('no answer (%i), repeatable %s: "%s"', async (status, repeatable, text) => {
  server.practice.failNext(url, status)
  await act(() => baseRequester.invoke({ method: 'POST', url, repeatable }))
  expect(messages.text).toContain(text)
})

// The texts are compared whole: in the strip, the words of the 400 end with a space and those of
// the 409 don't.
test.each([
  ['the server\'s words', 400, { errors: [{ message: 'Too many.' }] }, 'Too many. '],
  ['the words of another refusal', 409, { errors: [{ message: 'Changed by Ada.' }] }, 'Changed by Ada.'],
  ['the general text', 500, null, 'An error has occurred. Please try again.'],
])('a failed action leaves one message: %s', async (_, status, body, text) => {
  server.practice.failNext(url, status, body)
  expect(await act(save, { done: 'Saved.' })).toBeUndefined()
  // Gives a second message the time to appear, which would then replace the expected one.
  await new Promise(resolve => setTimeout(resolve))
  expect(messages).toMatchObject({ waitingFor: undefined, visible: true, text })
})

test('a failure that comes after half a minute takes back that the change may still be saved', async () => {
  // The work fails only after the strip has said that no answer has come, so the failure must
  // replace those words.
  const { result, finish } = overdue({}, () => Promise.reject(new FailedAnswer({ method: 'GET', url })))
  finish()
  await result
  expect(messages).toMatchObject({ visible: true, text: 'An error has occurred. Please try again.' })
})

test('a screen with a place for failures keeps the strip out of it', async () => {
  server.practice.failNext(url, 500)
  const failed = vi.fn()
  await act(save, { failed })
  await new Promise(resolve => setTimeout(resolve))
  expect(failed).toHaveBeenCalledExactlyOnceWith('An error has occurred. Please try again.')
  expect(messages.visible).toBe(false)
})

test('a fault of the app is told like any other failure, and logged', async () => {
  // Keeps the expected error out of the test's output, and counts it.
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  expect(await act(async () => { throw new TypeError('no such field') })).toBeUndefined()
  expect(messages).toMatchObject({ visible: true, text: 'An error has occurred. Please try again.' })
  expect(log).toHaveBeenCalledOnce()
  // The fault has not left the action standing as under way: the next one runs.
  expect(await act(async () => 1)).toMatchObject({ answer: 1 })
})
