/*
 * Checks when a change seen by `useChoice` makes the page ask before it is left. Each case mounts
 * the same button in another surrounding, changes the picture once as an answer and once as a user
 * would, and asks `asksAtUnload` after each.
 */
import { expect, test } from 'vitest'
import { defineComponent, h, nextTick, reactive, ref } from 'vue'
import { markQuestion, takeAnswer } from '@/services/requests/moments'
import { asksAtUnload, show } from '@practice/testing/screen'
import { FormRecord } from './form'
import { useChoice } from './useField'
import VelForm from './VelForm.vue'

const picture = ref('')
const Chooser = defineComponent({
  setup() {
    useChoice(() => picture.value)
    return () => h('button')
  },
})
const inForm = (props: object) => () => h(VelForm, { form: reactive(new FormRecord()) as FormRecord, ...props }, () => h(Chooser))

test.each([
  ['a form that a screen watches', inForm({ navigationWatcher: true }), true],
  ['any other form', inForm({}), true],
  ['a plain form', () => h('form', h(Chooser)), true],
  ['a form with nothing to lose', inForm({ 'data-nothing-to-lose': '' }), false],
  ['no form', () => h(Chooser), false],
])('a picture that a button changes in %s is unsaved, and one that an answer brings is not', async (_where, render, asks) => {
  picture.value = ''
  show(defineComponent(() => render))
  // Makes the present moment an answer's, so the watcher sees `isAnswer()` hold for "stored" and
  // marks nothing.
  takeAnswer(markQuestion())
  picture.value = 'stored'
  await nextTick()
  expect(asksAtUnload()).toBe(false)
  // A timer turn later the answer's moment is over, and the next change counts as the user's.
  await new Promise(done => setTimeout(done))
  picture.value = 'chosen'
  await nextTick()
  expect(asksAtUnload()).toBe(asks)
})
