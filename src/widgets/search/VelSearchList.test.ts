/*
 * Mounts the search list in a small host that holds results, selection and query as a screen
 * would, then types, clicks and presses keys and reads the rows that are shown. The clock is
 * faked, so a search that waits for a pause in typing is sent only when a test calls rest.
 * Recorded queries and clicks show what the list asked for and reported.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { nextTick, reactive } from 'vue'
import type { Id } from '@/services/vocabulary/id'
import type { SearchListEntry } from './entries'
import VelSearchList from './VelSearchList.vue'

beforeEach(() => { vi.useFakeTimers() })
afterEach(() => { vi.useRealTimers() })

const trees: SearchListEntry[] = ['Elm', 'Oak', 'Zoë\'s Elm'].map((description, i) => ({ id: i + 1, description }))

/** A list as a screen holds it: answers fill the record. */
function show(props: Partial<InstanceType<typeof VelSearchList>['$props']> = {}, results = trees) {
  // Reactive, so that a test can fill in results as a server's answer would, while both v-models
  // write the selection and the text back.
  const list = reactive({ results, selected: [] as Id[], query: '' })
  const clicks: (Id | null)[] = []
  const wrapper = mount({
    components: { VelSearchList },
    setup: () => ({ list, props, onClick: (id: Id | null) => clicks.push(id) }),
    template: `<VelSearchList v-bind="props" v-model:selected-items="list.selected" v-model:query-string="list.query"
      :results="list.results" @click-item="onClick" />`,
  })
  return {
    list,
    clicks,
    wrapper,
    // Headings of groups count as rows too, where they are tree items.
    shown: () => wrapper.findAll('[role=option], [role=treeitem]').map(row => row.text()),
    type: (text: string) => wrapper.find('input[type=search]').setValue(text),
    click: (text: string) => wrapper.findAll('li').find(row => row.text() === text)!.trigger('click'),
    // The async variant also lets promises settle, so an answer has been taken in when it returns.
    rest: () => vi.advanceTimersByTimeAsync(1000),
  }
}

test('typing filters at once and asks the server only for what it has not answered', async () => {
  const asked: string[] = []
  const { list, shown, type, rest, wrapper } = show({
    performSearch: async (query: string) => {
      asked.push(query)
      list.results = trees.filter(({ description }) => description.toLowerCase().includes(query))
    },
  })
  await type('e')
  await type('el')
  // Both texts were filtered from the rows at hand, and nothing has been asked before the pause.
  expect([shown(), asked]).toEqual([['Elm', 'Zoë\'s Elm'], []])
  await rest()
  await type('zoe')
  expect(shown()).toEqual(['Zoë\'s Elm'])
  await type('elm')
  await rest()
  // "zoe" was replaced before the pause ended, and "elm" only narrows the answered "el", so
  // neither is asked. "oak" doesn't begin with "el" and needs a search.
  expect(asked).toEqual(['el'])
  await type('oak')
  await rest()
  expect([shown(), asked]).toEqual([['Oak'], ['el', 'oak']])

  // Nothing stays hidden behind an empty field.
  await wrapper.find('button[aria-label=Clear]').trigger('click')
  await rest()
  expect([shown(), asked]).toEqual([['Elm', 'Oak', 'Zoë\'s Elm'], ['el', 'oak', '']])

  await type('x')
  // The screen empties the text before the pause ends. The empty text has been answered already,
  // so the count stays at three.
  list.query = ''
  await rest()
  expect(asked).toHaveLength(3)
})

test('an answer that comes while the user types on shows what fits by now', async () => {
  let answer = () => {}
  const { list, shown, type, rest } = show({ performSearch: () => new Promise<void>((done) => { answer = done }) })
  await type('e')
  await rest()
  await type('elm')
  // Results are filled before the promise ends, the order that performSearch promises. Beech fits
  // the "e" that was asked but not the "elm" now in the box.
  list.results = [...trees, { id: 4, description: 'Beech' }]
  answer()
  await rest()
  expect(shown()).toEqual(['Elm', 'Zoë\'s Elm'])
})

test('entries that answer another text are still filtered by the one in the box', async () => {
  // This search stays open for good, so the filtering can't depend on its end.
  const { list, shown, type } = show({ answered: '', performSearch: () => new Promise(() => {}) }, [])
  await type('oak')
  list.results = trees
  await nextTick()
  expect(shown()).toEqual(['Oak'])
})

test('a failed search is not taken for an answer', async () => {
  const asked: string[] = []
  const { list, wrapper, shown, type, rest } = show({
    performSearch: async (query: string) => {
      asked.push(query)
      // For "oa" the promise ends without new results, and that alone marks the failure.
      if (query !== 'oa') list.results = trees.filter(({ description }) => description.toLowerCase().includes(query))
    },
  })
  await type('el')
  await rest()
  await type('oa')
  await rest()
  expect(wrapper.text()).toContain('The search has failed.')
  await wrapper.find('input').trigger('keydown', { key: 'Enter' })
  await type('oak')
  await rest()
  // "oak" would narrow "oa", but "oa" was never answered, so it is asked all the same.
  expect([shown(), asked]).toEqual([['Oak'], ['el', 'oa', 'oa', 'oak']])

  // Nor are new entries of the screen's own.
  list.results = trees.slice(0, 1)
  await rest()
  await type('oak')
  await rest()
  expect([shown(), asked.length]).toEqual([['Oak'], 5])
})

test('one entry at a time, or several', async () => {
  const one = show()
  await one.click('Oak')
  await one.click('Elm')
  await one.click('Elm')
  expect([one.list.selected, one.clicks]).toEqual([[], [2, 1, null]])

  const several = show({ selectionType: 'multi' })
  // The array is taken once and compared to the end, so the list has to change it in place.
  const { selected } = several.list
  const all = several.wrapper.find<HTMLInputElement>('input[type=checkbox]')
  await several.click('Oak')
  await all.trigger('change')
  // Choosing all keeps Oak first and appends what is missing: [2] becomes [2, 1, 3].
  expect([selected, all.element.checked]).toEqual([[2, 1, 3], true])
  await several.click('Elm')
  expect([selected, all.element.checked]).toEqual([[2, 3], false])
  await several.click('Elm')
  expect(all.element.checked).toBe(true)
  await all.trigger('change')
  // With several, giving up a row reports its id, and null stands for the box that takes all. With
  // one at a time, null means that the choice was given up.
  expect([selected, several.clicks]).toEqual([[], [2, null, 1, 1, null]])
})

test('a tap on the only row that was found leaves it chosen, and a further one gives it up', async () => {
  const { list, click } = show({ performSearch: async () => {} })
  // Row and selection arrive together, as if the only hit had been chosen for the user. The first
  // tap then confirms it instead of undoing it.
  Object.assign(list, { results: trees.slice(0, 1), selected: [1] })
  await nextTick()
  await click('Elm')
  expect(list.selected).toEqual([1])
  await click('Elm')
  expect(list.selected).toEqual([])
})

test('a read-only list changes nothing', async () => {
  const { list, wrapper, click } = show({ selectionType: 'multi', readonly: true })
  await click('Oak')
  expect(wrapper.find<HTMLInputElement>('input[type=checkbox]').element.disabled).toBe(true)
  expect(list.selected).toEqual([])
})

test('groups stand in the order of their codes and fold', async () => {
  const { shown, click } = show(
    { sortKeys: { REGULAR: 'Regular Cupboards', MASTER: 'Master Cupboards' } },
    [
      { id: 1, description: 'Library', type: 'REGULAR' },
      { id: 2, description: 'Warehouse', type: 'MASTER' },
      { id: 3, description: 'Grange', type: 'REGULAR' },
    ],
  )
  // MASTER sorts before REGULAR, whatever the order of sortKeys or of the entries; within a group
  // the entries keep theirs.
  expect(shown()).toEqual(['Master Cupboards', 'Warehouse', 'Regular Cupboards', 'Library', 'Grange'])
  await click('Regular Cupboards')
  expect(shown()).toEqual(['Master Cupboards', 'Warehouse', 'Regular Cupboards'])
})

test('of thousands only the rows in view are in the page, and the keys reach them all', async () => {
  const { wrapper, list, shown } = show({}, Array.from({ length: 5000 }, (_, i) => ({ id: i, description: `Troop ${i}` })))
  expect(shown().length).toBeLessThan(60)
  const rows = wrapper.find('[role=listbox]')
  await rows.trigger('keydown', { key: 'End' })
  await rows.trigger('scroll')
  expect(shown().at(-1)).toBe('Troop 4999')
  await rows.trigger('keydown', { key: 'ArrowUp' })
  await rows.trigger('keydown', { key: 'Enter' })
  // Ids start at 0 here, so End stands on 4999 and one step up is 4998.
  expect(list.selected).toEqual([4998])
})
