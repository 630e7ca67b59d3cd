/*
 * Mounts the action bar, the last-edited banner and the progress bar on their own and compares
 * what they show with the props they get. Only the banner's test signs in to the practice server,
 * as its list is read on a press. The test of unanswered changes goes through the shared `act`, so
 * it has to finish its pending work before it ends.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { noteEdit } from '@practice/council/editRecords'
import { allAnswered, usePractice } from '@practice/testing/usePractice'
import { act } from '@/services/requests/act'
import VelActions from './VelActions.vue'
import VelLastEdited from './VelLastEdited.vue'
import VelProgressBar from './VelProgressBar.vue'

const server = usePractice()

// The main button is the last one shown, whatever the order of the flags: with `noSubmit` the row
// ends at Save, which then loses its `secondary` class.
test.each([
  [{ canSave: true, canSubmit: true, canUnsubmit: true }, {}, ['Unsubmit', 'Save', 'Submit'], 'Submit'],
  [{ canSave: true, canSubmit: true, canUnsubmit: true }, { noSubmit: true }, ['Unsubmit', 'Save'], 'Save'],
  [{ canApprove: true, canSave: true }, {}, ['Save', 'Approve'], 'Approve'],
  [{ canUnsubmit: true }, {}, ['Unsubmit'], 'Unsubmit'],
  [undefined, {}, [], undefined],
])('the first allowed action is the main one: %o %o', (actions, props, shown, main) => {
  const bar = mount(VelActions, { props: { actions, ...props } })
  expect(bar.findAll('.velButton').map(button => button.text())).toEqual(shown)
  expect(bar.findAll('.velButton:not(.secondary)').map(button => button.text())).toEqual(main ? [main] : [])
})

test('while a change is unanswered, no action starts', async () => {
  const done: string[] = []
  let finish = () => {}
  // Two listeners for one event: 'closed' comes before 'saved' only if the second waits for the
  // first one's promise.
  const bar = mount(VelActions, {
    props: {
      actions: { canSave: true, canDelete: true },
      onSave: [
        () => act(() => new Promise<void>((resolve) => { finish = resolve })).then(() => { done.push('closed') }),
        () => { done.push('saved') },
      ],
      onDelete: () => { done.push('deleted') },
    },
  })
  const press = (selector: string) => bar.get(selector).trigger('click')
  await press('.velButton button')
  // This press and the next fall into the pending time. Had either been put off instead of
  // dropped, it would add to `done` after `finish()`.
  await press('.velButton button')
  await press('.delete')
  finish()
  await flushPromises()
  expect(done).toEqual(['closed', 'saved'])
  await press('.delete')
  expect(done).toEqual(['closed', 'saved', 'deleted'])
})

test('tells who edited last, and who before', async () => {
  await server.signInAs('council')
  const { council } = server.practice
  noteEdit(council, 'tracked', 1001, council.usersByName.get('troop')!)
  const banner = mount(VelLastEdited, { props: { editor: 'Ada', date: '2018-03-05T14:30:00', endpoint: 'TRACKED', orderId: 1001 } })
  expect(banner.text()).toContain('March 05, 2018')
  await banner.get('button').trigger('click')
  await allAnswered()
  expect(banner.findAll('li')).toHaveLength(1)
  // The test sets no time for the noted edit, so only the form of the time is matched.
  expect(banner.get('li').text()).toMatch(/ @ \d\d:\d\d [AP]M$/)

  await banner.setProps({ editor: '', date: '' })
  expect(banner.get('.banner').text()).toMatch(/N\/A.*N\/A/)
})

// 250 of 200 reads 125.00%, but the fill stops at 100%. An empty range, such as 5 to 5, gives zero
// instead of a division by zero.
test.each([
  [{ max: 200, current: 75 }, '37.50%', '37.5%'],
  [{ max: 200, current: 250 }, '125.00%', '100%'],
  [{ max: 0, current: 40 }, '0.00%', '0%'],
  [{ max: null, current: null }, '0%', '0%'],
  [{ min: 5, max: 5, current: 40 }, '0.00%', '0%'],
])('progress of %o', (figures, caption, fill) => {
  const bar = mount(VelProgressBar, { props: { layoutType: 'compact', ...figures } })
  expect(bar.get('.caption strong').text()).toBe(caption)
  expect(bar.get<HTMLElement>('.track').element.style.getPropertyValue('--fill')).toBe(fill)
})
