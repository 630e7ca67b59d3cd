/*
 * Mounts the pickers for troops, cupboards, girls and transfers against the practice server, and
 * checks what they show, what they report to their screen and which requests they send. The tests
 * sign a user in, mount a picker, press entries by their text and poll until the answers have
 * come. Where the order of answers matters, a request is held back or its answer reworded before
 * the search starts, and let go after the user's next choice. The last tests call the contact
 * helpers and need no picker.
 */
import { enableAutoUnmount, flushPromises, mount, type VueWrapper } from '@vue/test-utils'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { h, reactive, type VNode } from 'vue'
import { holdBack, rewriteAnswers } from '@practice/testing/answers'
import { allAnswered, usePractice } from '@practice/testing/usePractice'
import { CONFIG } from '@/app/config'
import { messages } from '@/platform/messages'
import { velSearchService } from '@/widgets/search/velSearchService'
import { CupboardOrTroopController } from './CupboardOrTroopController'
import { createLevels, partyLevels } from './levels'
import { contactDetails, populateContact } from './partyContact'
import VelSearchCupboard from './VelSearchCupboard.vue'
import VelSearchCupboardOrTroop from './VelSearchCupboardOrTroop.vue'
import VelSearchGirl from './VelSearchGirl.vue'
import VelSearchTroop from './VelSearchTroop.vue'
import VelTransferSearch from './VelTransferSearch.vue'
import VelTroopSelection from './VelTroopSelection.vue'

const server = usePractice()
enableAutoUnmount(afterEach)

/**
 * The text must match in full, and the first match in the document is taken. An entry that isn't
 * on the page yet makes this throw, so wait for it with sees first.
 */
const press = (picker: VueWrapper, text: string) =>
  picker.findAll('li, button').find(element => element.text() === text)!.trigger('click')
const sees = (picker: VueWrapper, text: string) => expect.poll(() => picker.text()).toContain(text)
/**
 * Counts the blocks that aren't hidden by exactly this inline style. A block that isn't rendered
 * counts as closed too.
 */
const openLists = (picker: VueWrapper) =>
  picker.findAll('.velSearchSteps').filter(steps => steps.attributes('style') !== 'display: none;').length

/** A screen with a troop selection that may lock itself. */
async function show(user: string, props: Partial<InstanceType<typeof VelTroopSelection>['$props']> = {}) {
  // The picker reads the user's role and the council's preferences as it starts, so the session
  // must stand before it is mounted.
  await server.signInAs(user)
  const screen = reactive({ readOnly: false, ...props })
  const callback = vi.fn()
  // The render function reads the reactive screen, so a later change to it, or the lock that the
  // picker asks for, comes back to the picker as a prop.
  const picker = mount(() => h(VelTroopSelection, {
    ...screen,
    'onUpdate:readOnly': (locked) => { screen.readOnly = locked },
    'onCallback': callback,
  }))
  return { screen, picker, callback }
}

test('a troop is found by its district and its service unit', async () => {
  const { picker, callback } = await show('council')
  await sees(picker, 'South Prairie')
  await press(picker, 'Apply')
  expect([messages.text, callback.mock.calls]).toEqual(['Please Select Troop', []])

  await press(picker, 'South Prairie')
  await sees(picker, 'Lantern Hill')
  expect(picker.text()).not.toContain('Willow Bend')
  await press(picker, 'Lantern Hill')
  await sees(picker, 'Troop 40018')
  await press(picker, 'Troop 40018')
  await press(picker, 'Apply')
  // The name comes from the troop list and is reported at once. The leader's name below needs a
  // further request for the troop's details, hence the polling.
  expect([callback.mock.calls, openLists(picker)]).toEqual([[[1018, 'Troop 40018']], 0])
  const { leader } = server.practice.council.troops.get(1018)!
  await sees(picker, `${leader.firstName} ${leader.lastName}`)
})

test('a chosen troop that is no longer listed is not applied', async () => {
  const { picker, callback } = await show('serviceunit')
  await sees(picker, 'Troop 40003')
  await press(picker, 'Troop 40003')
  // The troop's search box is the last one, as its list stands below the others.
  const search = picker.findAll('input[type=search]').at(-1)!
  await search.setValue('40004')
  await search.trigger('keydown', { key: 'Enter' })
  // District and service unit have chosen themselves as single answers. The third choice, troop
  // 40003, falls away when the list holds 40004 alone, and a troop never chooses itself in this
  // picker, so Apply finds none.
  await expect.poll(() => picker.findAll('[aria-selected=true]').length).toBe(2)
  await press(picker, 'Apply')
  expect(callback).not.toHaveBeenCalled()
})

test.each([
  ['troop', undefined, 1001],
  ['district', { id: 1002 }, 1002],
])('%s with %j has no choice', async (user, organization, troop) => {
  const { picker, callback } = await show(user, { organization })
  await sees(picker, `Troop:${troop + 39_000}`)
  // The troop is fixed before a list has been filled, so the report carries the id without a name.
  // In the practice data, troop 1001 has the number 40001, which is why 39000 is added above.
  expect([callback.mock.calls, openLists(picker), picker.text().includes('Select a Troop')]).toEqual([[[troop, undefined]], 0, false])
  expect(server.sentBy('POST')).toEqual([])
})

test.each([
  ['troop', undefined, '/webapi/api/organizations/1001'],
  ['troop', undefined, '/webapi/api/me/council-preferences'],
  ['district', { id: 1001 }, '/webapi/api/organizations/1001'],
])('%s with %j is locked though the screen binds no lock, and can try %s again', async (user, organization, failing) => {
  await server.signInAs(user)
  server.practice.failNext(failing)
  // Nobody listens for the lock here, unlike in show, so the picker has to stay closed without
  // getting it back as a prop.
  const picker = mount(VelTroopSelection, { props: { organization } })
  await sees(picker, 'This could not be loaded.')
  await press(picker, 'Try Again')
  await sees(picker, 'Troop:40001')
  // Trying again repeats just the reading that failed. The troop isn't applied a second time, so
  // the screen has been told once.
  expect([picker.emitted('callback'), openLists(picker)]).toEqual([[[1001, undefined]], 0])
  expect(picker.text()).not.toMatch(/Select a Troop|Try Again/)
})

/**
 * Functions, not nodes, because a Vue node belongs to one mount and two tests draw from this
 * table.
 */
const pickersWithParty: [string, () => VNode][] = [
  ['troop selection', () => h(VelTroopSelection, { organization: { id: 1001 } })],
  ['picker of an order\'s party', () => h(VelSearchCupboardOrTroop, { readOnly: true, organization: { id: 1001, type: 'TROOP' } })],
  ['transfer', () => h(VelTransferSearch, { readonly: true, transferType: 'T2T', userOrganization: { from: 1001, to: 1002 } })],
]

test.each(pickersWithParty)('what stands below a %s waits for the party\'s details, which take room', async (_, draw) => {
  await server.signInAs('council')
  // Set before mounting, since the request for the details leaves as the picker starts.
  const release = holdBack('organizations/1001')
  const picker = mount(draw)
  await allAnswered()
  expect(picker.find('[data-late]').exists()).toBe(true)
  release()
  await sees(picker, 'shauna.yilmaz')
  await expect.poll(() => picker.find('[data-late]').exists()).toBe(false)
})

test.each(pickersWithParty)('details that never come to a %s hide nothing for good, and can be tried again', async (_, draw) => {
  await server.signInAs('council')
  const { long_timeout } = CONFIG
  // Registered before the value is changed, so the old timeout comes back even if an expectation
  // fails.
  onTestFinished(() => void Object.assign(CONFIG, { long_timeout }))
  // The held request now runs out after 200 ms, which brings the failure within the time that the
  // polling allows.
  Object.assign(CONFIG, { long_timeout: 200 })
  const release = holdBack('organizations/1001')
  const picker = mount(draw)
  await sees(picker, 'This could not be loaded.')
  expect(picker.find('[data-late]').exists()).toBe(false)
  // The hold must end before the second try, or that request would wait as well.
  release()
  await press(picker, 'Try Again')
  await sees(picker, 'shauna.yilmaz')
  expect(picker.text()).not.toContain('Try Again')
})

test('another council begins anew', async () => {
  const { screen, picker } = await show('council', { council: '0' })
  await flushPromises()
  screen.council = 1
  await sees(picker, 'North Fork')
  // The council stands at the end of the search's path, so the last request shows that the new one
  // was used.
  expect(server.requests.at(-1)!.path).toBe('/webapi/api/organizations/search/1')
})

test('an order is for one cupboard or one troop', async () => {
  await server.signInAs('district')
  const picker = mount(VelSearchCupboardOrTroop, { props: { regularCupboardsOnly: true } })
  await sees(picker, 'North Fork Library')
  await sees(picker, 'Troop 40001')
  expect(picker.text()).toContain('Select a Cupboard or Troop')
  expect(picker.text()).not.toContain('Warehouse')
  await press(picker, 'Apply')
  expect(messages.text).toBe('Please Select Cupboard or Troop')
  await press(picker, 'North Fork Library')
  await press(picker, 'Troop 40001')
  await press(picker, 'Apply')
  // The cupboard was pressed first and the troop after it. One report with the troop alone shows
  // that the later choice took the earlier one's place.
  await expect.poll(() => picker.emitted('callback')).toMatchObject([[{ type: 'TROOP', id: 1001, troop_name: '40001' }]])
  expect(openLists(picker)).toBe(0)
})

test('what the user has chosen isn\'t taken away by a late answer', async () => {
  await server.signInAs('district')
  let answer = () => {}
  // The function given to a promise runs at once, so answer is already the real resolver by the
  // time it is called below.
  const onlyOne = new Promise<void>((done) => { answer = done }).then(() => [{ id: 502, description: 'North Fork Library' }])
  const vm = new CupboardOrTroopController({
    offered: ['CUPBOARD', 'TROOP'],
    readOnly: false,
    regularCupboardsOnly: true,
    report: vi.fn(),
  }, {
    ...velSearchService,
    // The cupboard question waits for the test, while other searches still go to the practice
    // server.
    postOrganizationsSearch: query => (query.type === 'CUPBOARD' ? onlyOne : velSearchService.postOrganizationsSearch(query)),
  })
  const { cupboard, troop } = vm.lists
  void cupboard.performSearch()
  await troop.performSearch()
  troop.selected = [1001]
  answer()
  await expect.poll(() => cupboard.results.length).toBe(1)
  // A lone cupboard would normally choose itself. Here a troop was chosen while the answer was on
  // its way, so the cupboard is listed but not selected.
  expect([cupboard.selected, troop.selected]).toEqual([[], [1001]])
})

test('a search that is answered after the choice keeps it', async () => {
  await server.signInAs('council')
  const picker = mount(VelSearchCupboardOrTroop, { props: { columnToHide: 'CUPBOARD' } })
  await sees(picker, 'Troop 40001')
  // Both the old list and the new one hold troop 40003. The added words let the test tell when the
  // late answer has been drawn.
  rewriteAnswers('organizations/search', text => text.replace('Troop 40003', 'Troop 40003, found late'))
  const release = holdBack('organizations/search')
  await picker.get('input').setValue('4000')
  await picker.get('input').trigger('keydown', { key: 'Enter' })
  await press(picker, 'Troop 40002')
  release()
  await sees(picker, 'found late')
  await press(picker, 'Apply')
  await expect.poll(() => picker.emitted('callback')).toMatchObject([[{ id: 1002 }]])
})

test('a cupboard that is chosen while a troop is searched for stays, until the next search', async () => {
  await server.signInAs('council')
  const picker = mount(VelSearchCupboardOrTroop)
  const chosen = () => picker.findAll('[aria-selected=true]').map(entry => entry.text())
  const searchTroop = async (text: string) => {
    const box = picker.get('input[aria-label="Select Troop"]')
    await box.setValue(text)
    await box.trigger('keydown', { key: 'Enter' })
  }
  await sees(picker, 'North Fork Library')
  await sees(picker, 'Troop 40001')
  rewriteAnswers('organizations/search', text => text.replace('Troop 40003', 'Troop 40003, found late'))
  const release = holdBack('organizations/search')
  // The answer to this is a single troop, which might choose itself and push out the cupboard that
  // is pressed while it is held.
  await searchTroop('40003')
  await press(picker, 'North Fork Library')
  release()
  await sees(picker, 'found late')
  expect(chosen()).toEqual(['North Fork Library'])
  // Now no choice is made during the search, so its single answer may replace the cupboard.
  await searchTroop('40002')
  await expect.poll(chosen).toEqual(['Troop 40002'])
})

test('a read-only order shows its cupboard and searches nothing', async () => {
  await server.signInAs('council')
  const picker = mount(VelSearchCupboardOrTroop, {
    props: { readOnly: true, columnToHide: 'TROOP', organization: { id: 501, type: 'CUPBOARD' } },
  })
  await sees(picker, 'North Fork Warehouse')
  // The whole list of requests is compared, so neither a search nor a reading of the user may slip
  // in.
  expect(server.requests.map(request => request.path)).toEqual(['/webapi/api/organizations/cupboard/501'])
})

test('a screen\'s own lists: a choice searches below it, taking it back empties what is below', async () => {
  await server.signInAs('troop')
  const { serviceUnit: serviceUnitList, troop: troopList, girl: girlList } = createLevels(partyLevels)
  // For a troop's user each answer has one unit and one troop, so this call fills the lists down
  // to the girls before the picker is mounted.
  await serviceUnitList.performSearch()
  const onApplyCallback = vi.fn()
  const picker = mount(VelSearchGirl, { props: { serviceUnitList, troopList, girlList }, attrs: { showSearchList: true, onApplyCallback } })
  expect([troopList.selected, girlList.results.length > 0, openLists(picker)]).toEqual([[1001], true, 0])
  // The unit is already chosen, so this press takes it back, and the next press on it chooses it
  // again and searches below.
  await press(picker, 'Cedar Ridge')
  expect([serviceUnitList.selected, troopList.results, girlList.results]).toEqual([[], [], []])
  await press(picker, 'Cedar Ridge')
  await expect.poll(() => troopList.results.length).toBe(1)
  await picker.find('input[type=search]').trigger('keydown', { key: 'Enter' })
  expect(onApplyCallback.mock.calls).toEqual([[]])
})

test.each([
  ['troop', 'Troop 40002', 1002],
  ['cupboard', 'North Fork Library', 503],
] as const)('a %s is found by its service unit', async (party, name, id) => {
  await server.signInAs('council')
  const levels = createLevels(partyLevels)
  await levels.serviceUnit.performSearch()
  // The mock returns the choice as it stands when Apply calls it, so a selection that came later
  // wouldn't pass.
  const onApplyCallback = vi.fn(() => levels[party].selected)
  const shared = { serviceUnitList: levels.serviceUnit, onApplyCallback }
  const picker = mount(() => (party === 'troop'
    ? h(VelSearchTroop, { ...shared, troopList: levels.troop })
    : h(VelSearchCupboard, { ...shared, cupboardList: levels.cupboard })))
  await press(picker, 'Cedar Ridge')
  await sees(picker, name)
  await press(picker, name)
  await press(picker, 'Apply')
  expect(onApplyCallback).toHaveReturnedWith([id])
})

test('a transfer pins the user\'s own troop', async () => {
  await server.signInAs('troop')
  const picker = mount(VelTransferSearch, { props: { transferType: 'T2G', measureBy: 'CASES_PACKAGES' } })
  await sees(picker, 'Cases / Packages')
  // The last update is taken, as earlier ones may come before the details have been read.
  expect(picker.emitted('update:fromContact')!.at(-1)).toMatchObject([{ id: 1001, troop: '40001', uom: 'Cases / Packages' }])
  // The troop that gives is fixed, and the girl's side stays open to choose.
  expect(picker.findAll('.velPartySearch, .velPartyPicker').map(side => side.classes('readonly'))).toEqual([true, false])
})

test.each([
  ['CASES', { quantity: 2, uom: 'Cases' }],
  ['CASES_PACKAGES', { quantity: '2/6', uom: 'Cases / Packages' }],
  ['PACKAGES', { quantity: 30 }],
])('a stock of 30 packages in %s', (measureBy, stock) => {
  // A quantity of 0 falls through to the inventory of 30. That is 2 cases and 6 packages over, at
  // 12 to a case. The phone is an object here, so its work number is taken, and the missing last
  // name leaves a space after Ada.
  const girl = { first_name: 'Ada', quantity: 0, inventory: 30, contact: { phone: { work: '5550101234' } } }
  expect(populateContact(girl, 7, measureBy)).toMatchObject({ id: 7, girl: 'Ada ', phone: '5550101234', ...stock })
})

// One digit from 1 to 9 anywhere is enough to count as stock: "0/6" has a 6 and shows, "0/0" has
// none and is left out.
test.each([[0, false], ['0/0', false], ['0/6', true], [30, true]])('a girl\'s stock of %s shows: %s', (quantity, isShown) => {
  expect('Quantity:' in contactDetails({ quantity }, true)).toBe(isShown)
})
