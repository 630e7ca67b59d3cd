import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { confirm, dialogPart, dialogs, openModal } from '@/platform/dialogs'
import { messages } from '@/platform/messages'
import VelDialogs from './VelDialogs.vue'

test('a dialog that can\'t be loaded locks nobody in, and opens when the network is back', async () => {
  const load = vi.fn().mockRejectedValueOnce(new Error('No network')).mockResolvedValue({ render: () => h('p', 'The form') })
  const form = dialogPart(load)
  const page = mount(VelDialogs, { global: { config: { errorHandler: () => {} } } })
  expect(await openModal(form, {}, { mustAnswer: true })).toBe(undefined)
  expect([dialogs.length, messages.visible, messages.type]).toEqual([0, true, 'error'])
  await flushPromises()

  void openModal(form)
  await flushPromises()
  expect(page.text()).toBe('The form')
  dialogs[0]!.close()
})

test.each([[false, false], [true, 'open']])('a press beside a question that must be answered (%s): %s', async (mustAnswer, outcome) => {
  const page = mount(VelDialogs)
  let answer: boolean | 'open' = 'open'
  void confirm({ title: 'Delete it?', mustAnswer }).then((yes) => { answer = yes })
  await expect.poll(() => page.text()).toContain('Delete it?')
  await page.get('dialog').trigger('mousedown', { clientX: -1, clientY: -1 })
  await flushPromises()
  expect(answer).toBe(outcome)
  dialogs[0]?.close()
})
