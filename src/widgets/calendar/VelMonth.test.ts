/*
 * Checks a month in which only the available days can be pressed and one day at most is chosen.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import VelMonth from './VelMonth.vue'

test('chooses one of the available days, and gives it up when it is chosen again', async () => {
  // Each update is handed back as the prop, as a parent with `v-model` would do.
  const month = mount(VelMonth, {
    props: {
      'availableDays': ['2018-03-06', '2018-03-20'],
      'index': 'march',
      'onUpdate:selectedDates': (selectedDates: string | null | undefined) => month.setProps({ selectedDates }),
    },
  })
  const press = (day: string) => month.get(`[data-day="${day}"]`).trigger('click')
  expect(month.findAll('button:not([disabled])').map(day => day.text())).toEqual(['6', '20'])
  await press('2018-03-06')
  await press('2018-03-06')
  expect(month.props('selectedDates')).toBeNull()
  await press('2018-03-20')
  // Three presses but two entries: giving a day up emits no `select`.
  expect(month.emitted('select')).toEqual([['2018-03-06', 'march'], ['2018-03-20', 'march']])
})
