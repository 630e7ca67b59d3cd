/*
 * Tests the assignment of entries at several depths: the sentence about a cascade, the controller
 * with a service made up for the test, the whole screen against the practice server, the list
 * component alone, and the service's reading of ids. The screen and service tests sign in first;
 * the others need no session.
 */
import { mount } from '@vue/test-utils'
import { effectScope } from 'vue'
import { expect, it } from 'vitest'
import { loseAnswer } from '@practice/testing/answers'
import { fill, openScreen, press, sees } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { useController } from '@/app/useController'
import { AssignEntitiesController } from './AssignEntitiesController'
import { assignEntitiesService, type AssignmentLists } from './assignEntitiesService'
import AssignList from './AssignList.vue'
import { cascadeText } from './cascadeText'

const server = usePractice()

it.each([
  [
    { assigned: 1, alreadyAssigned: 0, skippedForCommittedOrders: 3 },
    '1 troop was assigned and 3 troops were skipped because of committed orders',
  ],
  [
    { assigned: 2, alreadyAssigned: 1, skippedForCommittedOrders: 1 },
    '2 troops were assigned, 1 troop was already assigned and 1 troop was skipped because of committed orders',
  ],
  [{ assigned: 0 }, 'No troops were assigned.'],
])('says what became of %j', (result, text) => {
  expect(cascadeText(result)).toBe(text)
})

const lists = (name: string): AssignmentLists => ({ Available: [{ Text: name, Value: '1' }], Assigned: [] })

// Two things could go wrong after a change of kind: old ticks could be posted under the new kind,
// and a slow answer could overwrite a newer one. Both are tried here.
it('shows nothing of a kind that the user has left, and posts no id of it', async () => {
  const answers: Record<string, (lists: AssignmentLists) => void> = {}
  const sent: unknown[] = []
  const vm = effectScope().run(() => useController(new AssignEntitiesController('/ported/assignbank/index?id=1', {
    ...assignEntitiesService,
    getPage: async () => ({
      heading: '',
      root: '/ported/assignbank/',
      id: '1',
      target: 'bank',
      subject: '',
      subjects: [],
      lists: lists('Old'),
    }),
    // Each answer waits under its kind until the test gives it, which lets the test choose their
    // order.
    getItems: (_root, { assignmentSubject }) => new Promise((resolve) => { answers[assignmentSubject] = resolve }),
    assignItems: async (_root, request) => { sent.push(request); return lists('Moved') },
  })))!
  await eventually(() => expect(vm.lists).toBeDefined())
  vm.available = ['1']

  vm.subject = 'Troops'
  void vm.changeSubject()
  expect([vm.available, vm.lists]).toEqual([[], undefined])
  // The tick was cleared with the change of kind, so move returns before any request.
  await vm.assign()
  expect(sent).toEqual([])

  vm.subject = 'Districts'
  const districts = vm.changeSubject()
  // Districts was asked last but is answered first. The late Troops answer must then change
  // nothing.
  answers.Districts!(lists('North Fork'))
  await districts
  answers.Troops!(lists('Troop 40001'))
  await Promise.resolve()
  expect(vm.lists).toEqual(lists('North Fork'))
})

it('shows what was assigned although the answer got lost', async () => {
  await server.signInAs('council')
  await openScreen('/banks')
  await press('Assign')
  await fill('Assign', 'Troops')
  await press('Troop 40001')
  // A slip of the kind costs no ticks.
  await fill('Assign', 'Service Units')
  await fill('Assign', 'Troops')
  loseAnswer('/ported/assignbank/')
  await press('Assign')
  // The troop stands among the assigned and its tick is gone, so the lists come from the server's
  // state and not from the lost answer.
  await sees(/Available \(23\).* 0 selected .*Assigned \(1\)/)
})

it('counts the ticks that a search hides, and ends a search with its box', async () => {
  const entries = Array.from({ length: 11 }, (_, i) => ({ Text: `Troop ${i}`, Value: String(i) }))
  const list = mount(AssignList, { props: { title: 'Available', entries, modelValue: ['1', '10'] } })
  await list.get('[type=search]').setValue('10')
  // Only "Troop 10" matches the search, yet the hidden "Troop 1" still counts as selected.
  expect([list.findAll('li').length, list.get('[role=status]').text()]).toEqual([1, '2 selected'])
  // Ten entries are too few for a search box. None of them contains "10", so all ten appear only
  // if the search ended too.
  await list.setProps({ entries: entries.slice(0, 10) })
  expect(list.findAll('li')).toHaveLength(10)
})

it('takes ids as texts, also those that come as numbers', async () => {
  await server.signInAs('council')
  const answer = { Available: [{ Text: 'Fox', Value: 7 }], Assigned: [{ Text: 'Owl', Value: 8 }] }
  // With status 200 this plants an answer rather than a failure. Its ids are numbers, which would
  // never equal the ticked texts under a strict comparison.
  server.practice.failNext('/ported/assignbank/getitems', 200, answer)
  expect(await assignEntitiesService.getItems('/ported/assignbank/', { id: '31', assignmentSubject: 'Troops' }))
    .toMatchObject({ Available: [{ Value: '7' }], Assigned: [{ Value: '8' }] })
})
