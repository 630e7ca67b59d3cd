/*
 * Tests the gallery as a whole, then single widgets that are mounted with props of their own. Most
 * of these tests press or type as a user would and then compare what the widget emitted, called
 * back or wrote to its model.
 */
import { expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import { fill, openPopover, press, rowWith, sees, show } from '@practice/testing/screen'
import { usePractice } from '@practice/testing/usePractice'
import VelCreditCardInput from '@/forms/VelCreditCardInput.vue'
import VelMenu from '@/widgets/choices/VelMenu.vue'
import VelToggle from '@/widgets/choices/VelToggle.vue'
import VelSelectBox from '@/widgets/grid/VelSelectBox.vue'
import { createLevels, partyLevels } from '@/widgets/pickers/levels'
import VelSearchListMobile from '@/widgets/search/VelSearchListMobile.vue'
import ControlGallery from './ControlGallery.vue'

const server = usePractice()

test('the gallery shows the pieces that no screen uses', async () => {
  await server.signInAs('council')
  show(ControlGallery)
  await sees(/Card Number : Card Expiration : Card CVV .*Ranges 0 to 99 100 to 199 .*Great work this weekend!/)
  await sees(/Harbour Cupboard 14 Quay Street Billings, MT 59101 .*9:00 AM 11:00 AM .*Library 12 Elm St Laurel, MT/)
})

test('a card\'s panel keeps the zip code only, of five digits at most', async () => {
  const model = reactive({})
  const panel = show(VelCreditCardInput, { props: { model } })
  // The second text has a sixth digit, which must be cut, so both leave 59011.
  for (const typed of ['59011', '590112']) await fill('Zip Code', typed)
  // Comparing the whole model also proves that nothing but the zip code was written to it.
  expect([model, panel.get('input').element.value]).toEqual([{ cardZipCode: '59011' }, '59011'])
})

test('a toggle begins with its selected choice and tells of another', async () => {
  const toggles = [{ key: 'cases', label: 'Cases', selected: true }, { key: 'packages', label: 'Packages' }]
  const onClick = vi.fn()
  show(VelToggle, { props: { toggleName: 'unit', toggles, onClick } })
  await press('Cases')
  await press('Packages')
  // Cases is selected from the start, so pressing it calls nothing. The one call comes from
  // Packages, with the whole toggle as its argument.
  expect(onClick.mock.calls).toEqual([[toggles[1]]])
})

test.each([
  [true, ['Planned', 'Restock']],
  [false, ['Initial']],
])('a menu (several at once: %s) is left with %j', async (multiSelect, chosen) => {
  const menuItems = ['Initial', 'Planned', 'Restock'].map(label => ({ label, key: label.toLowerCase() }))
  const menu = show(VelMenu, { props: { config: { multiSelect, menuItems } } })
  // Initial is pressed twice. With several at once, the second press takes it out again and leaves
  // Planned and Restock. With one at a time, each press replaces the last choice, so Initial is
  // what remains.
  for (const name of ['Initial', 'Planned', 'Restock', 'Initial']) await press(name)
  expect(menu.findAll('[aria-pressed=true]').map(entry => entry.text())).toEqual(chosen)
})

test('a select box shows the text of the row that is picked in its table, and hands over its value', async () => {
  const dataSource = [{ id: 1, name: 'Harbour' }, { id: 2, name: 'Summit' }]
  const onSelectionChanged = vi.fn()
  const columns = [{ key: 'name', caption: 'Name' }]
  const options = { dataSource: () => dataSource, columns, displayExpr: 'name', valueExpr: 'id', onSelectionChanged }
  const box = show(VelSelectBox, { props: { label: 'Cupboard', options } })
  openPopover(box.get('[popover]').element)
  ;(await rowWith('Summit', 'td') as HTMLElement).click()
  // Polled, because the button's text changes only once Vue has rendered again after the click.
  await expect.poll(() => box.get('button').text()).toBe('Summit')
  // The event carries just the field named by valueExpr, here 2, while the callback gets the whole
  // row.
  expect([box.emitted('update:selectedValue'), onSelectionChanged.mock.calls]).toEqual([[[2]], [[dataSource[1]]]])
})

test('a phone\'s search steps through its lists, and applies after the last', async () => {
  await server.signInAs('council')
  const { serviceUnit, cupboard } = createLevels(partyLevels)
  // Both lists are loaded before the search is shown, so their entries are there to be pressed.
  await Promise.all([serviceUnit.performSearch(), cupboard.performSearch()])
  const search = show(VelSearchListMobile, { props: { lists: [serviceUnit, cupboard] } })
  for (const name of ['SERVICE UNIT', 'Cedar Ridge', 'Next', 'North Fork Library']) await press(name)
  // Choosing in the lists and stepping on applies nothing yet. Apply then emits once, without
  // arguments, and the choices are read from the levels themselves.
  expect(search.emitted('applyAction')).toBeUndefined()
  await press('Apply')
  expect([serviceUnit.selected, cupboard.selected, search.emitted('applyAction')]).toEqual([[101], [503], [[]]])
  expect(document.querySelector('dialog[open]')).toBeNull()
})
