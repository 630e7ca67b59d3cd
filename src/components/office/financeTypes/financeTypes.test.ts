/*
 * Runs the two finance type screens against a practice server and checks what the server holds
 * afterwards, not just what is shown.
 */
import { expect, test } from 'vitest'
import { holdBack } from '@practice/testing/answers'
import { openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'

const server = usePractice()
const inRow = (name: string, selector: string) =>
  [...document.querySelectorAll('tr')].find(row => row.textContent?.includes(name))!.querySelector<HTMLElement>(selector)!

test('the selection can be updated only once both lists are there', async () => {
  await server.signInAs('council')
  server.practice.failNext('/ported/FinanceType/GetSelectedItems')
  await openScreen('/financetypes/manage')
  await sees('Bank Fee')
  // One list has arrived and the other has failed. An update now would send a selection built
  // without knowing the present one.
  expect(document.querySelector<HTMLButtonElement>('.velTwoLists > .velButtonRow > :last-child button')!.disabled).toBe(true)
  await press('Try Again')
  await sees('Returned Check')
  inRow('Bank Fee', 'input').click()
  await press('Move to the selected list')
  await press('Update Selected Items')
  await eventually(() => expect(server.practice.council.financeTypeIds).toEqual([1, 2, 3, 4, 5, 6]))
})

test('a type is removed from the selection, unless the server refuses', async () => {
  await server.signInAs('council')
  await openScreen('/financetypes')
  await sees('Deposit')
  inRow('Deposit', 'button').click()
  await sees('Remove Finance Type')
  await press('Yes')
  // The server refuses this removal, so Deposit has to be among the ids that are left at the end.
  await sees('There are transactions of the type Deposit.')
  // Holding back the read makes both removals overlap. If the second read the selection before the
  // first had written, its post would bring the first type back.
  const answerNow = holdBack('GetSelectedItems')
  for (const name of ['ACH Withdrawal', 'Girl Debt']) {
    inRow(name, 'button').click()
    await sees('Remove Finance Type')
    await press('Yes')
  }
  answerNow()
  await eventually(() => expect(server.practice.council.financeTypeIds).toEqual([1, 4, 5]))
  await seesNoMore('Girl Debt')
  await press('Manage Finance Types')
  await sees('Update Selected Items')
})
