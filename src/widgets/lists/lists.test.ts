/*
 * Mounts the paginator, the list and the `v-tab` directive, and checks them from outside by
 * labels, attributes and recorded calls. `paginate` wraps the pager in a render function over
 * reactive items, so that a test can change the items and see after `nextTick` which pages were
 * handed over.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { nextTick, reactive, withDirectives, h } from 'vue'
import VelBoothItem from './VelBoothItem.vue'
import VelList from './VelList.vue'
import VelPaginator from './VelPaginator.vue'
import { vTab } from './vTab'

const booth = (name: string) => ({ name, street: '14 Quay Street', city: 'Dover', state: 'DE', zip: '19901', type: 'LOTTERY' })

function paginate(count: number, pageSize = 1, initPageIndex?: number) {
  const vm = reactive({ items: Array.from({ length: count }, (_, i) => ({ number: i + 1, ticked: false })) })
  const pages: number[][] = []
  const pager = mount(() => h(VelPaginator<typeof vm.items[number]>, {
    items: vm.items,
    pageSize,
    initPageIndex,
    // The index counts from 0 and the labels from 1. An entry is the page number followed by its
    // records, such as [3, 21, 22, 23].
    onPage: (items, index) => { pages.push([index + 1, ...items.map(({ number }) => number)]) },
  }))
  return {
    vm,
    pages,
    press: (label: string) => pager.get(`[aria-label="${label}"]`).trigger('click'),
    /** The numbers side by side. */
    offered: () => pager.findAll('button[aria-label^="Page "]').map(button => Number(button.text())),
    buttons: () => pager.findAll('button').length,
  }
}

test('the arrows lay the page numbers around the page, and a number leaves them where they are', async () => {
  const { press, offered, pages } = paginate(20)
  // Each step starts from the page that the one before left. From 8, some pages on is 13, with 11
  // to 15 around it; from 19 and from 3 the same jump stops at 20 and at 1.
  for (const [label, page, first] of [
    ['Page 5', 5, 1], ['Next page', 6, 4], ['Page 8', 8, 4], ['Some pages on', 13, 11], ['Last page: Page 20', 20, 16],
    ['Page 19', 19, 16], ['Some pages on', 20, 16], ['First page: Page 1', 1, 1], ['Page 3', 3, 1], ['Some pages back', 1, 1],
  ] as const) {
    await press(label)
    expect([label, pages.at(-1)![0], offered()]).toEqual([label, page, [0, 1, 2, 3, 4].map(i => first + i)])
  }
})

test('hands over the records of a page, and starts over only with other entries', async () => {
  const { vm, pages, press, buttons } = paginate(23, 10, 1)
  expect(pages).toEqual([[2, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20]])
  await press('Next page')
  expect(pages.at(-1)).toEqual([3, 21, 22, 23])
  // A changed record, or a new array around the same records, doesn't count as other entries, so
  // page 3 stays.
  vm.items[21]!.ticked = true
  vm.items = [...vm.items]
  await nextTick()
  expect(pages).toHaveLength(2)
  // Nine records fit on one page of ten: back to page 1, and no buttons.
  vm.items.splice(9)
  await nextTick()
  expect([pages.at(-1), buttons()]).toEqual([[1, 1, 2, 3, 4, 5, 6, 7, 8, 9], 0])
  // An empty list is handed over too, as page 1 without records.
  vm.items = []
  await nextTick()
  expect(pages.at(-1)).toEqual([1])
})

test('a row chosen from outside is pressed too, and with hover the mark follows the pointer', async () => {
  const collection = ['Market', 'Library', 'Bakery'].map(booth)
  const calls: string[] = []
  const note = (what: string) => ({ name }: { name: string }) => { calls.push(`${what} ${name}`) }
  const list = mount(VelList<typeof collection[number]>, {
    props: { collection, itemType: VelBoothItem, selectedItem: { index: 0, item: collection[0]! }, onClick: note('press') },
  })
  const marked = () => list.findAll('.row').findIndex(row => row.attributes('aria-current'))
  expect([marked(), calls]).toEqual([0, ['press Market']])
  // Without hover handlers the mark stays on the selected row.
  await list.findAll('.row')[1]!.trigger('mouseenter')
  expect(marked()).toBe(0)

  await list.setProps({ onHoverEnter: note('enter'), onHoverExit: note('exit') })
  for (const [row, event] of [[1, 'mouseenter'], [1, 'mouseleave'], [2, 'mouseenter']] as const) {
    await list.findAll('.row')[row]!.trigger(event)
  }
  // The first call is the press that mounting caused, checked above.
  expect([marked(), calls.slice(1)]).toEqual([2, ['enter Library', 'exit Library', 'enter Bakery']])
  await list.findAll('.row')[2]!.trigger('mouseleave')
  expect(marked()).toBe(-1)
})

test('the Tab key goes from field to field and out after the last, and Shift+Tab as ever', async () => {
  // Elements take the focus only when they are in the document, hence `attachTo`.
  const grid = mount(() => withDirectives(h('div', [1, 2].map(row => [
    h('button'), h('input', { name: `initial${row}` }), h('input', { type: 'checkbox' }),
    h('input', { type: 'hidden' }), h('input', { name: `other${row}` }),
  ])), [[vTab]]), { attachTo: document.body })
  const fields = ['initial1', 'other1', 'initial2', 'other2']
  grid.get<HTMLInputElement>('[name=initial1]').element.focus()
  for (const next of fields.slice(1)) {
    // A made-up key event moves no focus by itself, so a move is the directive's doing. It has to
    // bubble to reach the listener on the grid, and be cancelable for `defaultPrevented` to turn
    // true.
    const key = new KeyboardEvent('keydown', { key: 'Tab', bubbles: true, cancelable: true })
    document.activeElement!.dispatchEvent(key)
    expect([document.activeElement!.getAttribute('name'), key.defaultPrevented]).toEqual([next, true])
  }
  // Here the key must be left to the browser, which moves the focus out of the grid or backward.
  for (const [name, shiftKey] of [['other2', false], ['other1', true]] as const) {
    const key = new KeyboardEvent('keydown', { key: 'Tab', shiftKey, bubbles: true, cancelable: true })
    grid.get(`[name=${name}]`).element.dispatchEvent(key)
    expect(key.defaultPrevented).toBe(false)
  }
})
