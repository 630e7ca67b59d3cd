/*
 * Mounts the dashboard's small widgets with hand-made props and checks the text that a user would
 * read, and what happens on a click. Each test builds its own props and wrapper, so none depends
 * on another having run. The figures are chosen at the edges: empty labels, absent entries, a
 * missing quantity, and counts that don't fill a case.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { reactive } from 'vue'
import VelDashboardKpi from './VelDashboardKpi.vue'
import VelKpiBox, { type KpiBoxTile } from './VelKpiBox.vue'
import VelMessageCard from './VelMessageCard.vue'
import VelPhysicalSummaryOverview from './VelPhysicalSummaryOverview.vue'

test('a tile shows the figures of its type, and only those with a label', () => {
  // `secondLabel` is empty while `secondValue` is not, so a "7" in the result would mean that a
  // value was shown without its label.
  const figures = {
    firstLabel: 'This Season', firstValue: '0', firstSubValue: '$0.00',
    secondLabel: '', secondValue: '7',
    label: '412', value: '$29.00',
  }
  const tiles = mount(VelDashboardKpi, {
    props: { model: [{ type: 'season', ...figures }, undefined, { type: 'single', ...figures }, figures] },
  })
  // Four entries give three tiles: the undefined entry and the one without a type leave a single
  // empty tile between them.
  expect(tiles.findAll('.kpi').map(tile => tile.findAll('dt, dd').map(text => text.text())))
    .toEqual([['This Season', '0', '$0.00'], ['412', '$29.00'], []])
})

test('a tile\'s button runs its callback and opens the list of products', async () => {
  // The model is reactive so that the callback's change of `label` reaches the rendered button.
  // The callback writes through `this`, so it has to be called as a method of the button.
  const model: KpiBoxTile[] = reactive([{
    oneRow: 'No Data',
    cookies: [{ name: 'Trail Mints', value: 1234.5 }],
    button: { label: 'Details', callback() { this.label += '!' } },
  }])
  const box = mount(VelKpiBox, { props: { model } })
  expect(box.get('.figures').text()).toBe('No Data')
  await box.get('button').trigger('click')
  // The product has no quantity, which shows as 0, and 1234.5 is rounded to whole dollars.
  expect(box.get('.figures').text()).toMatch(/^Trail Mints\s*0\s+\|\s+\$1,235$/)
  await box.get('button').trigger('click')
  expect([box.get('.figures').text(), box.get('button').text()]).toEqual(['No Data', 'Details!!'])
})

test('with both actions a card shows the one that closes it', async () => {
  const done: string[] = []
  const card = mount(VelMessageCard, {
    props: { messageTitle: 'Hello', onActionClose: () => done.push('close'), onActionEdit: () => done.push('edit') },
  })
  await card.get('button').trigger('click')
  expect([done, card.findAll('button').length]).toEqual([['close'], 1])
})

// For the council, 24 packages are 2 cases and 11 are none. On hand is the difference of the
// rounded figures, 2 - 0 = 2, whereas rounding the 13 packages left would give 1. With no case
// sold, no number stands before the percent sign. The lower-case "troop" still counts packages,
// and a missing type counts cases.
test.each([
  ['COUNCIL', 24, 11, '2', '0', '2', '%'],
  ['troop', 24, 11, '24', '11', '13', '100.0%'],
  [undefined, 100, 100, '8', '8', '0', '100.0%'],
])('%s counts %i ordered and %i sold in its own unit', (summaryType, ordered, sold, ...[allOrdered, allSold, onHand, share]) => {
  const summary = mount(VelPhysicalSummaryOverview, {
    props: {
      summaryName: 'Harbour',
      summaryType,
      summaryTotalOrdered: ordered,
      summaryTotalSold: sold,
      cookieSummaryInfo: [{ name: 'Mints', color: 'green', ordered, sold }],
    },
  })
  // Cuts each label up to its colon, which leaves the bare figure.
  expect(summary.findAll('header span').map(span => span.text().replace(/.*: /, ''))).toEqual([allOrdered, allSold, onHand])
  expect(summary.get('li').text()).toContain(`Mints${share}`)
  expect(summary.get('li').text()).toContain(`${allOrdered} | ${allSold} | ${onHand}`)
})
