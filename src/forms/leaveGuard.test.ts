/*
 * Plays a user who enters something and then leaves, and counts the questions on the way. Forms in
 * a mounted page are guarded through their `FormRecord`, plain markup put into the document
 * through the events it sends. Both end in the same guard on `state`, and `go` answers what it
 * asks. Watched forms and noted entries outlive a single test, so each test unmounts its page and
 * removes its markup.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { defineComponent, h, nextTick, reactive } from 'vue'
import { createState, state } from '@/app/state'
import { dialogs } from '@/platform/dialogs'
import { onSaved } from '@/services/requests/http'
import { markQuestion } from '@/services/requests/moments'
import { asksAtUnload } from '@practice/testing/screen'
import { FormRecord } from './form'
import VelForm from './VelForm.vue'

const screen = async () => ({ default: defineComponent(() => () => null) })
const names = ['orders', 'orders-initial-troop.girls', 'home']

async function enter(...forms: { changed: boolean, navigationWatcher: string }[]) {
  const router = createState([{ name: 'app', routes: names.map(name => ({ name, url: `/${name}`, screen })) }])
  await router.push('/orders')
  // The assignment runs the setter of `changed`, so `true` leaves a time in `changedAt` and
  // `false` leaves 0.
  const records = forms.map(({ changed }) => Object.assign(reactive(new FormRecord()), { changed }) as FormRecord)
  const page = mount(() => forms.map(({ navigationWatcher }, i) => h(VelForm, { form: records[i]!, navigationWatcher })))
  return { records, page }
}

/** Goes to a screen, answers every question, and tells how many there were and where the app is then. */
async function go(name: string, answer = true) {
  let questions = 0
  // Not awaited yet: leaving can't finish before its question is answered, and the answer comes
  // from the loop below.
  const gone = state.go(name)
  // Several rounds, so that a second question after the first would be answered and counted too,
  // instead of passing unseen.
  for (let i = 0; i < 5; i++) {
    await new Promise(done => setTimeout(done))
    if (!dialogs.length) continue
    questions++
    dialogs[0]!.close(answer)
  }
  await gone
  return [questions, state.name]
}

test('two changed forms ask one question, and a "no" keeps both guarded', async () => {
  const { page } = await enter(
    { changed: true, navigationWatcher: '' },
    { changed: true, navigationWatcher: '' },
    { changed: false, navigationWatcher: '' },
  )
  // The guard looks at all watched forms at once, so two changed ones still lead to one question.
  expect(await go('home', false)).toEqual([1, 'orders'])
  expect(asksAtUnload()).toBe(true)
  expect(await go('home')).toEqual([1, 'home'])
  // The records are still changed here. That nothing is asked afterwards shows that unmounting has
  // ended the watch.
  page.unmount()
  expect(asksAtUnload()).toBe(false)
})

test('nobody asks after a save, on the way to the same work, or when told not to', async () => {
  const { records: [form], page } = await enter({ changed: true, navigationWatcher: 'orders-initial' })
  // The name of this screen contains "orders-initial", so the changed form doesn't count on the
  // way there; "home" doesn't contain it.
  expect(await go('orders-initial-troop.girls')).toEqual([0, 'orders-initial-troop.girls'])
  expect(await go('home', false)).toEqual([1, 'orders-initial-troop.girls'])
  form!.markSubmitted()
  await nextTick()
  // The items are evaluated from left to right, so the unload check comes before the app moves on.
  expect([asksAtUnload(), ...await go('home')]).toEqual([false, 0, 'home'])
  Object.assign(form!, { changed: true, overrideUnsavedPrompt: true })
  expect([asksAtUnload(), ...await go('orders')]).toEqual([false, 0, 'orders'])
  page.unmount()
})

test.each([
  ['a form that no screen watches', '<form><input></form>', 1],
  ['a text in a dialog', '<dialog open><textarea></textarea></dialog>', 1],
  ['a filter', '<input>', 0],
  ['a search in a form', '<form><input type="search"></form>', 0],
])('what is typed into %s is asked about as it should be, and no more once it is saved', async (_what, markup, questions) => {
  const { page } = await enter()
  document.body.insertAdjacentHTML('beforeend', `<div>${markup}</div>`)
  const holder = document.body.lastElementChild!
  // Without bubbling, the capturing listener on the document would still note the entry, but the
  // listeners on the window that wait for it to bubble would miss it.
  holder.querySelector('input, textarea')!.dispatchEvent(new Event('input', { bubbles: true }))
  expect(await go('home', false)).toEqual([questions, questions ? 'orders' : 'home'])
  // Stands for a successful save that was sent just now. No button was pressed, so the entries
  // made before it are forgotten whatever form holds them.
  for (const listener of onSaved) listener(markQuestion())
  expect(await go('orders-initial-troop.girls')).toEqual([0, 'orders-initial-troop.girls'])
  holder.remove()
  page.unmount()
})

test('the save of one small form leaves the other one guarded', async () => {
  const { page } = await enter()
  const forms = '<form><input><button type="button"></button></form><form><textarea></textarea></form>'
  document.body.insertAdjacentHTML('beforeend', `<div>${forms}</div>`)
  const holder = document.body.lastElementChild!
  for (const field of holder.querySelectorAll('input, textarea')) field.dispatchEvent(new Event('input', { bubbles: true }))
  // The press has to follow the typing, as only a press whose form already holds entries is noted.
  // It ties the next save to this form, so the textarea's entry survives.
  holder.querySelector('button')!.click()
  for (const listener of onSaved) listener(markQuestion())
  expect(await go('home', false)).toEqual([1, 'orders'])
  // A form that has left the document can't lose anything more, and its entry is dropped at the
  // next look.
  holder.querySelector('textarea')!.closest('form')!.remove()
  expect(await go('home')).toEqual([0, 'home'])
  holder.remove()
  page.unmount()
})
