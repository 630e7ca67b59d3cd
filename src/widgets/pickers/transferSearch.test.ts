/*
 * Drives the transfer search without any component, signed in to a practice server as different
 * roles, and compares what both sides show as short texts. A reactive screen stands between test
 * and controller: the controller reads the transfer type and stored parties through callbacks and
 * reports each chosen party back into it. Tests choose by names with apply and wait with sees,
 * since answers arrive later.
 */
import { expect, test } from 'vitest'
import { effectScope, reactive, watch } from 'vue'
import { usePractice } from '@practice/testing/usePractice'
import { useController } from '@/app/useController'
import { messages, modals } from '@/platform/messages'
import type { Id } from '@/services/vocabulary/id'
import type { PartyContact } from './partyContact'
import { TransferSearchController, type SideName } from './TransferSearchController'

const server = usePractice()

/** The search of a screen, and what a side offers or has in words. */
async function begin(user: string, transferType: string, stored?: Record<SideName, Id>) {
  await server.signInAs(user)
  // Reactive, because tests change transferType after the start and the controller reads it
  // through a callback. The same object receives the parties that report hands over.
  const screen = reactive<Partial<Record<SideName, PartyContact>> & { transferType: string, stored?: Record<SideName, Id> }>({
    transferType,
    stored,
  })
  // The scope gives the controller's effects an owner, as there is no component to do so.
  const vm = effectScope().run(() => useController(new TransferSearchController({
    userOrganization: () => screen.stored,
    transferType: () => screen.transferType,
    measureBy: () => 'PACKAGES',
    report: (side, contact) => { screen[side] = contact },
  })))!
  // Puts a side into one text: the party, then "locked" or its non-empty lists. A list is its
  // number of results, or the name if its only result is chosen, with "!" when read-only. So
  // "Cedar Ridge! > 40001! > 12" is a fixed unit, a fixed troop and 12 girls to choose from.
  const tell = (side: SideName) => {
    const party = screen[side]
    const lists = Object.values(vm[side].lists).filter(({ results }) => results.length)
    const offers = lists.map(({ results, selected, readonly }) =>
      `${results.length === 1 && selected.length ? results[0]!.description : results.length}${readonly ? '!' : ''}`)
    return [party && (party.girl || party.cupboard || party.troop), vm[side].isLocked ? 'locked' : offers.join(' > ')]
      .filter(Boolean)
      .join(', ')
  }
  const sees = (from: string, to: string) => expect.poll(() => [tell('from'), tell('to')]).toEqual([from, to])
  /** Walks down the lists by these names, and applies. */
  const apply = async (side: SideName, ...names: string[]) => {
    // Each name is looked up in the results of that moment, so the level below has to be searched
    // with the chosen id before the next name. Without names the current choice is applied as it
    // is.
    const levels = Object.values(vm[side].lists)
    for (const name of names) {
      const place = levels.findIndex(({ results }) => results.some(({ description }) => description === name))
      levels[place]!.selected = levels[place]!.results.filter(({ description }) => description === name).map(({ id }) => id)
      await levels[place + 1]?.performSearch('', levels[place]!.selected[0])
    }
    await vm.onApply(side)
  }
  return { vm, screen, sees, apply }
}

const unit = 'Cedar Ridge'
const troop = '40001'

// The texts follow the role's column in transferRules: for a troop T2G is "own girls", so the
// giver is locked and the receiver gets girls of that troop, while C2T is "none none" and leaves
// both sides empty.
test.each([
  ['troop', 'G2G', `${unit}! > ${troop}! > 12`, `${unit}! > ${troop}! > 12`],
  ['troop', 'T2G', `${troop}, locked`, `${unit}! > ${troop}! > 12`],
  ['troop', 'G2T', `${unit}! > ${troop}! > 12`, `${troop}, locked`],
  ['troop', 'T2T', '3', '3'],
  ['troop', 'C2T', '', ''],
  ['cupboard', 'C2T', 'North Fork Fire Hall, locked', '3 > 12'],
  ['delivery', 'T2C', '3 > 12', 'North Fork Warehouse, locked'],
  ['cupboard', 'C2C', '3 > 4', '3 > 4'],
  ['cupboard', 'T2G', '3', '3'],
  ['serviceunit', 'T2G', `${unit} > 4`, `${unit} > 4`],
  ['serviceunit', 'C2T', `${unit} > 4`, `${unit} > 4`],
  ['serviceunit', 'T2T', '3', '3'],
  ['council', 'C2T', '6 > 8', '6'],
  ['council', 'T2C', '6', '6 > 8'],
  ['council', 'G2G', '6', '6'],
])('%s begins %s', async (user, type, from, to) => {
  const { sees } = await begin(user, type)
  await sees(from, to)
})

test('of two troops one is the own, and only one', async () => {
  const { vm, sees, apply } = await begin('troop', 'T2T')
  await sees('3', '3')
  await apply('from', unit, 'Troop 40002')
  await sees('40002, 3 > 4', `${troop}, locked`)
  // No unit is needed here, as the second list still holds the four troops of Cedar Ridge.
  await apply('from', `Troop ${troop}`)
  await sees(`${troop}, 3 > 4`, '3')
  await apply('to', unit, 'Troop 40003')
  // Resetting one side leaves the party of the other in place.
  vm.onReset('from')
  await sees('3', '40003, 3 > 4')
})

test('of two troops one is of the own service unit', async () => {
  const { sees, apply } = await begin('serviceunit', 'T2T')
  await sees('3', '3')
  await apply('to', 'Willow Bend', 'Troop 40005')
  // A receiver from another unit binds the giver to Cedar Ridge, read-only.
  await sees(`${unit}! > 4`, '40005, 3 > 4')
  await apply('from', 'Troop 40002')
  await sees(`40002, ${unit}! > 4`, '40005, 3 > 4')
})

test('girls trade within their troop', async () => {
  const { vm, screen, sees, apply } = await begin('council', 'G2G')
  // The second place is skipped: ada comes from troop 1001 and bea from 1005.
  const [ada, , bea] = [1001, 1001, 1005]
    .map(id => server.practice.council.troops.get(id)!.girls[1]!)
    .map(girl => `${girl.firstName} ${girl.lastName}`) as [string, string, string]
  await sees('6', '6')
  await apply('from', unit, `Troop ${troop}`, ada)
  await sees(`${ada}, 6 > 4 > 12`, `${unit}! > ${troop}! > 12`)
  await apply('from', 'Willow Bend', 'Troop 40005', bea)
  await sees(`${bea}, 6 > 4 > 12`, 'Willow Bend! > 40005! > 12')

  screen.transferType = 'G2T'
  // The type has to be on the screen first, because the controller takes it from there.
  vm.setTransferType()
  await sees('6', '6')
  await apply('from', unit, `Troop ${troop}`, ada)
  await sees(`${ada}, 6 > 4 > 12`, `${troop}, locked`)
  await apply('from', 'Willow Bend', 'Troop 40005', bea)
  // Never the old troop with the new girl, not even until the answer has come.
  expect(screen.to).toBeUndefined()
  await sees(`${bea}, 6 > 4 > 12`, '40005, locked')
  vm.onReset('from')
  await sees('6', '40005, 6')
})

test('on a phone, where the lists\' dialog closes with the answer, the other side follows all the same', async () => {
  const { vm, sees, apply } = await begin('council', 'T2G')
  await sees('6', '6')
  const dialog = document.createElement('dialog')
  modals.add(dialog)
  vm.from.isOpen = true
  // The sync flush removes the dialog at the very moment isOpen changes, before any later step of
  // the apply can run.
  watch(() => vm.from.isOpen, () => modals.delete(dialog), { flush: 'sync' })
  await apply('from', unit, `Troop ${troop}`)
  await sees(`${troop}, 6 > 4`, `${unit}! > ${troop}! > 12`)
})

test('an answer that is older than the last choice sets nobody', async () => {
  const { vm, screen, sees, apply } = await begin('council', 'C2T')
  await sees('6 > 8', '6')
  // Kept instead of awaited, so that the type changes while apply is still under way.
  const applied = apply('from', 'North Fork Library')
  screen.transferType = 'T2T'
  vm.setTransferType()
  await applied
  await sees('6', '6')
  await apply('from')
  expect([messages.text, screen.from]).toEqual(['Please Select a Troop', undefined])
})

test('a stored transfer asks for its two parties and nothing else', async () => {
  const { sees } = await begin('troop', 'T2G', { from: 1001, to: 10_001 })
  await sees(troop, 'Zoë O\'Leary')
  // The exact list also proves that no search was sent.
  expect(server.requests.map(({ path }) => path.split('/').slice(-2).join('/'))).toEqual(['api/me', 'organizations/1001', 'users/10001'])
})
