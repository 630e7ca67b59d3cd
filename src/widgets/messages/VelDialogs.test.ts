import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { dialogPart, dialogs, openModal } from '@/platform/dialogs'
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
