/*
 * Mounts the dialog host and drives it through the shared `dialogs` and `messages`: a part that
 * fails to load, a part that a new release has replaced, and a press beside a question. Those two
 * live in modules and outlast a test, so a dialog left open has to be closed before the next test
 * counts or reads them.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, onTestFinished, test, vi } from 'vitest'
import { h } from 'vue'
import { confirm, dialogPart, dialogs, openModal } from '@/platform/dialogs'
import { messages, toastAbort } from '@/platform/messages'
import VelDialogs from './VelDialogs.vue'

test('a dialog that can\'t be loaded locks nobody in, and opens when the network is back', async () => {
  // The first call rejects and later ones resolve, so the second `openModal` can show the form
  // only if the failed load isn't kept.
  const load = vi.fn().mockRejectedValueOnce(new Error('No network')).mockResolvedValue({ render: () => h('p', 'The form') })
  const form = dialogPart(load)
  const page = mount(VelDialogs, { global: { config: { errorHandler: () => {} } } })
  expect(await openModal(form, {}, { mustAnswer: true })).toBe(undefined)
  await flushPromises()
  expect([dialogs.length, messages.visible, messages.type]).toEqual([0, true, 'error'])

  void openModal(form)
  await flushPromises()
  expect(page.text()).toBe('The form')
  dialogs[0]!.close()
})

test('a dialog that is gone with a new release offers the new version, not another try', async () => {
  const script = Object.assign(document.createElement('script'), { type: 'module' })
  // `setAttribute` keeps the relative path as written, in the same form as in the fetched page, so
  // that the two differ only in the script's name.
  script.setAttribute('src', './assets/index-old.js')
  vi.spyOn(document, 'querySelector').mockReturnValueOnce(script)
  vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response('<script src="./assets/index-new.js"></script>'))
  onTestFinished(() => { vi.restoreAllMocks() })
  toastAbort()
  const page = mount(VelDialogs, { global: { config: { errorHandler: () => {} } } })
  await openModal(dialogPart(() => Promise.reject(new Error('Not found'))))
  await expect.poll(() => page.text()).toContain('Biscova has been updated')
  expect(messages.visible).toBe(false)
  dialogs[0]!.close()
})

// Without `mustAnswer` the press settles the question with false; with it the promise stays
// pending, so `answer` keeps its first value, 'open'.
test.each([[false, false], [true, 'open']])('a press beside a question that must be answered (%s): %s', async (mustAnswer, outcome) => {
  const page = mount(VelDialogs)
  let answer: boolean | 'open' = 'open'
  void confirm({ title: 'Delete it?', mustAnswer }).then((yes) => { answer = yes })
  await expect.poll(() => page.text()).toContain('Delete it?')
  await page.get('dialog').trigger('mousedown', { clientX: -1, clientY: -1 })
  await flushPromises()
  expect(answer).toBe(outcome)
  // In the first case the press has closed the dialog already, hence the `?.`.
  dialogs[0]?.close()
})
