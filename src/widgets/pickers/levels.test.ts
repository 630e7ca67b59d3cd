/*
 * Drives the live lists directly, without a component, and checks how a choice, a late answer or a
 * failed search in one list acts on the lists below it. The practice server answers the searches,
 * and what it offers depends on who has signed in, so signing in comes first.
 */
import { expect, test } from 'vitest'
import { usePractice } from '@practice/testing/usePractice'
import { createLevels, partyLevels, single } from './levels'

const server = usePractice()
const names = ({ results }: { results: { description: string }[] }) => results.map(entry => entry.description)

test('a choice narrows the levels below it, and a single answer chooses itself and goes on', async () => {
  await server.signInAs('district')
  const { serviceUnit, troop, girl } = createLevels(partyLevels)
  // Awaiting this search also awaits the one it leads to: the single unit 101 chooses itself and
  // its troops are fetched. Four troops are no single answer, so the girls are not searched yet.
  await serviceUnit.performSearch('cedar')
  expect([serviceUnit.selected, names(troop)]).toEqual([[101], ['Troop 40001', 'Troop 40002', 'Troop 40003', 'Troop 40004']])
  await troop.performSearch('40002')
  expect([troop.selected, girl.results.length]).toEqual([[1002], server.practice.council.troops.get(1002)!.girls.length])
  expect(server.requests.at(-1)).toMatchObject({
    path: '/webapi/api/users/search',
    body: { type: 'GIRL', service_unit: [101], troop: [1002] },
  })

  // A search that comes late, or the emptied box, takes away no choice that it still lists.
  await serviceUnit.performSearch()
  expect([serviceUnit.selected, troop.selected]).toEqual([[101], [1002]])
  // Nothing listed means that 101 can't stay chosen. The choice changes from 101 to none, and that
  // empties the troops and the girls.
  await serviceUnit.performSearch('nowhere')
  expect([serviceUnit.selected, troop.results, girl.results]).toEqual([[], [], []])
})

test('an answer to an earlier question never shows', async () => {
  await server.signInAs('council')
  const { serviceUnit, troop } = createLevels(partyLevels)
  void troop.performSearch('40001')
  await troop.performSearch('40002')
  expect([names(troop), troop.selected]).toEqual([['Troop 40002'], [1002]])

  // The first list comes late, when somebody has found a troop by its number already.
  await serviceUnit.performSearch()
  expect([names(troop), troop.selected]).toEqual([['Troop 40002'], [1002]])

  // Another service unit is chosen, and taken back, while its troops are on their way.
  void troop.performSearch('', 102)
  expect(troop.results).toEqual([])
  serviceUnit.results = []
  // An answer is shown just when the list still holds the same array as when it was asked for. A
  // new empty array is enough to turn the answer for 102 away.
  Object.assign(troop, { results: [], selected: [] })
  await expect.poll(() => troop.searching).toBe(false)
  expect(troop.results).toEqual([])
})

test('the search that follows a choice above goes by what stands in the box by now', async () => {
  await server.signInAs('council')
  const { troop } = createLevels(partyLevels)
  troop.query = '40003'
  await troop.performSearch()
  expect([names(troop), troop.answered]).toEqual([['Troop 40003'], '40003'])
})

test('a failed search leaves the list as it was', async () => {
  await server.signInAs('council')
  const { troop } = createLevels(partyLevels)
  await troop.performSearch('40002')
  server.practice.failNext('/webapi/api/organizations/search')
  // The failure is swallowed inside the search, so this await doesn't throw.
  await troop.performSearch('40003')
  expect([names(troop), troop.selected, troop.searching]).toEqual([['Troop 40002'], [1002], false])
})

test('a choice outlasts late answers also where the screen has its own picks', async () => {
  await server.signInAs('serviceunit')
  const { serviceUnit, troop } = createLevels(partyLevels, { picks: (results, name) => (name === 'troop' ? [] : single(results)) })
  await troop.performSearch('40002')
  troop.selected = [1002]
  await troop.performSearch('4000')
  expect(troop.selected).toEqual([1002])

  // The only service unit rules out no troop.
  await troop.performSearch('40002')
  // The unit chooses itself, as the whole answer to an empty query, without emptying the troops.
  // They aren't searched again either, since their list already has results.
  await serviceUnit.performSearch()
  expect([serviceUnit.selected, names(troop), troop.selected]).toEqual([[101], ['Troop 40002'], [1002]])
})
