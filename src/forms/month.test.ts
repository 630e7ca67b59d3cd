/*
 * Checks the month arithmetic directly, and the date picker through what it renders. For the range
 * cases the picker is mounted already open and boiled down to four values: whether each arrow can
 * be pressed, and the first and last enabled day. The last test starts from the closed box, so its
 * clicks depend on their order: open, go on a month, pick.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { addMonths, monthDays } from './month'
import VelDatePicker from './VelDatePicker.vue'

test('a month begins under its weekday and ends with its last day', () => {
  const days = monthDays('2028-02-10')
  // 1 February 2028 is a Tuesday, weekday 2 counted from Sunday as 0, so two empty places come
  // before it and its index is 2.
  expect([days.indexOf('2028-02-01'), days.at(-1)]).toEqual([2, '2028-02-29'])
  // This February begins on a Sunday and has 28 days, so no empty place is added.
  expect(monthDays('2026-02-01')).toHaveLength(28)
  expect(addMonths('2026-01-31', 1)).toBe('2026-02-28')
})

/** What can be pressed in the calendar of a month: the arrows, and the first and last free day. */
function freeIn(day: string, fromRange: string | undefined, toRange: string | undefined) {
  const picker = mount(VelDatePicker, { props: { modelValue: day, alwaysVisible: true, fromRange, toRange } })
  const free = picker.findAll('[data-day]:not([disabled])').map(cell => cell.attributes('data-day'))
  // A missing `disabled` attribute reads as undefined, so true stands for an arrow that can be
  // pressed.
  const arrows = ['Previous month', 'Next month'].map(label => picker.get(`[aria-label="${label}"]`).attributes('disabled') === undefined)
  // Without a free day both entries are undefined, as for December 2025 with a from-day in January
  // 2026.
  return [...arrows, free[0], free.at(-1)]
}

test.each([
  ['the from-day\'s month', '2026-03-20', '2026-03-15', undefined, [false, true, '2026-03-15', '2026-03-31']],
  ['a month before it, in another year', '2025-12-20', '2026-01-10', undefined, [false, true, undefined, undefined]],
  ['the to-day\'s month', '2026-04-01', undefined, '2026-04-20', [true, false, '2026-04-01', '2026-04-20']],
  ['no range that could be read', '2026-04-01', 'soon', '', [true, true, '2026-04-01', '2026-04-30']],
  ['a range with a time', '2026-04-01', '2026-04-10T00:00:00', undefined, [false, true, '2026-04-10', '2026-04-30']],
])('days outside the range can\'t be picked: %s', (_, day, from, to, free) => {
  expect(freeIn(day, from, to)).toEqual(free)
})

test('a pick writes the day, shows it and closes the calendar', async () => {
  // The handler hands the picked day back as the prop, as a parent with `v-model` would. Without
  // it `modelValue` would stay at 2018-02-01.
  const picker = mount(VelDatePicker, {
    props: {
      'modelValue': '2018-02-01',
      'closeOnSelect': true,
      'onUpdate:modelValue': (day?: string | null) => picker.setProps({ modelValue: day }),
    },
  })
  await picker.get('.box').trigger('click')
  await picker.get('[aria-label="Next month"]').trigger('click')
  await picker.get('[data-day="2018-03-05"]').trigger('click')
  expect([picker.props('modelValue'), picker.get('.box').text(), picker.find('[data-day]').exists()])
    .toEqual(['2018-03-05', '3/5/2018', false])
})
