/*
 * Mounts the council's entity filter against the practice server and checks which searches its
 * presses send and what it hands to the screen. The server keeps the requests it got, so a test
 * can compare their bodies with the rows on show. The troop search waits a second after a choice,
 * and faked timers are moved by hand to stand just before or just after that moment.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { usePractice } from '@practice/testing/usePractice'
import VelCouncilEntityFilter from './VelCouncilEntityFilter.vue'

const server = usePractice()
enableAutoUnmount(afterEach)
// Just this pair is faked: the test decides when a delay is over, while promises and Date run on
// as usual.
beforeEach(() => { vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }) })
afterEach(() => { vi.useRealTimers() })

async function show(user: string, props = {}) {
  await server.signInAs(user)
  const filter = mount(VelCouncilEntityFilter, { props })
  const list = (label: string) => filter.findAll('.velSearchList').find(found => found.text().startsWith(label))!
  return {
    filter,
    list,
    press: (text: string) => filter.findAll('li, button').find(element => element.text() === text)!.trigger('click'),
    sees: (label: string, ...rows: string[]) => expect.poll(() => list(label).findAll('li').map(row => row.text())).toEqual(rows),
    searches: (type: string) => server.requests.flatMap(({ body }) => ((body as { type?: string })?.type === type ? [body] : [])),
  }
}

test('the lists load once, narrow each other, and go to the screen as ids', async () => {
  const { filter, list, press, sees, searches } = await show('council', { userHasDistricts: true, includeRoles: true })
  expect(searches('DISTRICT')).toEqual([])
  // However often the panel's button is pressed, the districts are asked for once.
  for (let i = 0; i < 3; i++) await press('REFINE SEARCH')
  await sees('District', 'North Fork', 'South Prairie')
  expect(searches('DISTRICT')).toHaveLength(1)

  await press('Council')
  await press('North Fork')
  await vi.advanceTimersByTimeAsync(1000)
  await sees('Service Units', 'Cedar Ridge', 'Willow Bend', 'Stony Brook')
  // Cedar Ridge is pressed twice and so taken back, which leaves Willow Bend, 102. The presses
  // share one delay: at 999 ms no troop search has gone out, at 1000 ms a single one has, for 102
  // alone.
  for (const unit of ['Cedar Ridge', 'Willow Bend', 'Cedar Ridge']) await press(unit)
  await vi.advanceTimersByTimeAsync(999)
  expect(searches('TROOP')).toEqual([])
  await vi.advanceTimersByTimeAsync(1)
  await sees('Troops', 'Troop 40005', 'Troop 40006', 'Troop 40007', 'Troop 40008')
  expect(searches('TROOP')).toMatchObject([{ district: [11], service_unit: [102] }])

  await press('Apply Search Parameters')
  const selection = { district: [11], cupboard: [], service_unit: [102], troop: [], girl: [], role: ['Council'] }
  expect(filter.emitted('performSearch')).toEqual([[selection]])
  // The stored text is compared as a string, so the order of the keys counts too.
  expect(sessionStorage.getItem('CouncilEntityFilters')).toBe(JSON.stringify(selection))

  // A troop of another unit doesn't go along, however quick the hand is.
  await press('Troop 40006')
  // No timer moves between this press and the next one, so the troop must be dropped at the press
  // itself, not by the search a second later.
  await press('Stony Brook')
  await press('Apply Search Parameters')
  expect(filter.emitted('performSearch')![1]).toMatchObject([{ service_unit: [102, 103], troop: [] }])

  // Nor does one of another district.
  await vi.advanceTimersByTimeAsync(1000)
  await sees('Troops', ...Array.from({ length: 8 }, (_, i) => `Troop ${40_005 + i}`))
  await press('Troop 40006')
  await vi.advanceTimersByTimeAsync(1000)
  await expect.poll(() => list('Girls').findAll('li').length).toBe(12)
  await list('Girls').get('li').trigger('click')
  // A further troop changes the choice above the girls, so the girl chosen a line earlier must be
  // gone from the next selection.
  await press('Troop 40007')
  await press('Apply Search Parameters')
  await press('South Prairie')
  await press('Apply Search Parameters')
  expect(filter.emitted('performSearch')!.slice(2)).toMatchObject([
    [{ troop: [1006, 1007], girl: [] }],
    [{ district: [11, 12], service_unit: [], troop: [] }],
  ])
})

test('a volunteer\'s own unit chooses itself, and higher lists are not offered', async () => {
  const { filter, press, sees } = await show('serviceunit', { userHasDistricts: true })
  await press('REFINE SEARCH')
  await sees('Troops', 'Troop 40001', 'Troop 40002', 'Troop 40003', 'Troop 40004')
  expect(filter.findAll('.velSearchList .head').map(head => head.text()))
    .toEqual(['Service Units All', 'Troops All', 'Girls All', 'Cupboards All'])
  await press('Apply Search Parameters')
  // The district isn't on offer here, yet the selection still names it.
  expect(filter.emitted('performSearch')).toMatchObject([[{ district: [11], service_unit: [101], troop: [], role: [] }]])
})
