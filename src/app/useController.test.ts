/*
 * Runs a small controller through `useController` inside an effect scope, which stands for the
 * life of a screen. A computed title reads its getter and rows, so it changes only if writes go
 * through the reactive object.
 */
import { computed, effectScope, isReactive } from 'vue'
import { expect, test } from 'vitest'
import { useController } from './useController'

class ListController {
  rows: { id: number, chosen?: boolean }[] = []
  log: string[] = []

  constructor(readonly _service = { rows: [{ id: 1 }, { id: 2 }] }) {}

  get chosen() { return this.rows.filter(row => row.chosen).length }
  async init() {
    this.log.push('init')
    await Promise.resolve()
    this.rows = [...this._service.rows]
  }

  choose(id: number) { this.rows.find(row => row.id === id)!.chosen = true }
  destroy() { this.log.push('destroy') }
}

test('a controller is live: after a wait, in its getters and with a method that was handed on', async () => {
  const scope = effectScope()
  const service = { rows: [{ id: 1 }, { id: 2 }] }
  const { vm, title } = scope.run(() => {
    const vm = useController(new ListController(service))
    return { vm, title: computed(() => `${vm.chosen} of ${vm.rows.length}`) }
  })!
  expect([title.value, vm.log]).toEqual(['0 of 0', ['init']])
  // `init` queued its continuation first, so its rows are there after this one turn.
  await Promise.resolve()
  expect(title.value).toBe('0 of 2')

  const { choose } = vm
  // Called without its object, `choose` still works because it was bound to the reactive one.
  choose(2)
  expect(title.value).toBe('1 of 2')
  expect([isReactive(vm._service), vm._service === service]).toEqual([false, true])

  scope.stop()
  expect(vm.log).toEqual(['init', 'destroy'])
})
