/*
 * Drives the transactions screen and its server forms as different users, against a practice
 * server. The form tests look at how service unit, troop, girl and bank depend on each other: a
 * choice must never be left over from another troop or unit. The last test follows one transaction
 * through locking, unlocking and deletion.
 */
import { expect, test } from 'vitest'
import { paidByGirl } from '@practice/office/financeRecords'
import { rewriteAnswers } from '@practice/testing/answers'
import { iconsOf, pressInRow } from '@practice/testing/lists'
import { chooseInMenu, fill, openScreen, press, rowWith, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'

const server = usePractice()
const select = (id: string) => document.querySelector<HTMLSelectElement>(`#${id}`)!

async function open(username: string) {
  await server.signInAs(username)
  await openScreen('/financials')
  await sees('Slip 410')
}

test('a troop only reads its own transactions, and books what its girls pay', async () => {
  const { council } = server.practice
  await open('troop')
  await chooseInMenu('Columns', 'Id')
  // The Columns menu was used just before, so this also shows that Locked isn't merely hidden for
  // a troop.
  await seesNoMore(/Add Troop Transaction|Locked|Slip 411/)
  expect(document.querySelector('[aria-label=Edit], [aria-label=Delete]')).toBeNull()
  await press('Girl Transactions')
  await press('Add Girl Transaction')
  await sees('Find a troop')
  await fill('Girl', 'Zoë O\'Leary')
  await fill('Amount', '7.5')
  await press('Save')
  await sees('$82.50')
  expect(paidByGirl(council, council.girls.get(10_001)!)).toBe(2750)
})

test('a found troop fills the selects without more requests, and another unit takes its girl and banks away', async () => {
  const [bank] = server.practice.council.banks.values()
  // This bank now serves unit 101, which makes it the one bank expected for Cedar Ridge at the
  // end.
  bank!.units.add(101)
  await open('council')
  await press('Add Troop Transaction')
  // The first number isn't found and must leave the form usable for the second.
  for (const number of ['4 & 5', '40006']) {
    await fill('Find a troop', number)
    select('TroopSearch').dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', cancelable: true }))
    await sees(number === '40006' ? 'Troop 40006' : 'Troop 4 & 5 cannot be found.')
  }
  // The search field is empty again once its troop shows; otherwise knowsItsTroop would stop the
  // form from being saved.
  expect(['ServiceUnitID', 'TroopID', 'TroopSearch'].map(id => select(id).value)).toEqual(['102', '1006', ''])
  expect(select('BankID').options).toHaveLength(5)
  // The requests for troops, girls and banks all have List in their names. None was sent, so the
  // answer to the search filled the selects by itself.
  expect(server.sentTo('List')).toEqual([])
  expect(select('GirlID').parentElement!.hidden).toBe(true)

  // This type makes the form show the girl's field, which was hidden until now.
  await fill('Type', 'Girl Debt Taken Over')
  await fill('Girl', select('GirlID').options[1]!.text)
  await fill('Service Unit', 'Cedar Ridge')
  // The old girls are gone at once, before the new troops have arrived, so this needs no waiting.
  expect(select('GirlID').options).toHaveLength(0)
  await sees('Troop 40002')
  await eventually(() => expect([...select('BankID').options].slice(1).map(({ text }) => text)).toEqual([bank!.name]))
})

test('another troop is found without the bank of the one before', async () => {
  await open('council')
  await press('Add Troop Transaction')
  const find = async (number: string) => {
    await fill('Find a troop', number)
    select('TroopSearch').dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', cancelable: true }))
    await eventually(() => expect(select('TroopID').selectedOptions[0]?.text).toBe(`Troop ${number}`))
  }
  await find('40001')
  await fill('Bank', select('BankID').options[1]!.text)
  await find('40013')
  // A found troop replaces the remembered choices with just its own id, which drops the bank.
  expect(select('BankID').value).toBe('')
})

test('a wrong service unit costs neither troop, girl nor bank, and no troop is booked that nobody chose', async () => {
  await open('council')
  await press('Add Troop Transaction')
  await fill('Service Unit', 'Cedar Ridge')
  await fill('Troop', 'Troop 40002')
  await fill('Type', 'Girl Debt Taken Over')
  const fields = ['TroopID', 'GirlID', 'BankID'].map(select)
  for (const field of fields.slice(1)) await fill(field.labels[0]!.textContent.trim(), field.options[1]!.text)
  const chosen = fields.map(({ value }) => value)
  // From here on the troop lists come without their first entry. A browser would then preselect
  // the first option that is left; the form sets the value to '' instead, so no troop is selected.
  rewriteAnswers('TroopList', text => JSON.stringify(JSON.parse(text).slice(1)))
  await fill('Service Unit', 'Willow Bend')
  expect(fields.slice(0, 2).map(({ value }) => value)).toEqual(['', ''])
  // Going back to the first unit restores what had been chosen for it.
  await fill('Service Unit', 'Cedar Ridge')
  await eventually(() => expect(fields.map(({ value }) => value)).toEqual(chosen))
})

test('only an unlocked transaction can be changed; a refused deletion is told, a done one leaves the list', async () => {
  await open('council')
  const transaction = [...server.practice.council.transactions.values()].find(({ reference }) => reference === 'Check 1187')!
  // The sign comes from the multiplier; the dollar sign may be there or not.
  expect((await rowWith('Check 1187')).textContent).toMatch(/-\$?12\.50/)
  await pressInRow('Check 1187', 'Locked')
  await sees('Are you sure you want to lock')
  await press('Yes')
  await eventually(async () => expect(await iconsOf('Check 1187')).toEqual(['View']))
  // Unlocking goes through without a question, so no Yes is pressed here.
  await pressInRow('Check 1187', 'Locked')
  await eventually(async () => expect(await iconsOf('Check 1187')).toEqual(['Edit', 'Delete']))
  for (const locked of [true, false]) {
    // The lock is set on the server alone. The screen still offers Delete, and the server has to
    // refuse; in the second round it agrees.
    transaction.locked = locked
    await press('Delete')
    await press('Yes')
    await (locked ? sees('This transaction is locked.') : seesNoMore('Check 1187'))
  }
  await eventually(() => expect(server.practice.council.transactions.has(transaction.id)).toBe(false))
})
