/*
 * Checks the padding of member ids on its own, and the list and form of girls through a practice
 * server. The form's tests change the server's data or hold back, rewrite or fail its answers, and
 * then work the screen as a user with a certain role. What counts in the end is the body of the
 * requests sent or the server's own records. Where an answer is held back, the order of the steps
 * is the point of the test.
 */
import { expect, test } from 'vitest'
import { holdBack, rewriteAnswers } from '@practice/testing/answers'
import { iconsOf, pressInRow } from '@practice/testing/lists'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { formatWFNAID } from './formatWFNAID'

const server = usePractice()

// The fourth id has 16 characters but only the digits 123, so its spare zeros go and it is padded
// to 12 again. The fifth has 12 digits after its two zeros, which is not fewer than 12, so it
// stays at 14 characters.
test.each([
  ['', ''],
  ['123', '000000000123'],
  ['1234567890123', '1234567890123'],
  ['0000000000000123', '000000000123'],
  ['00123456789012', '00123456789012'],
  ['AB12', '00000000000000AB12'],
])('the member id "%s" is "%s"', (typed, formatted) => {
  expect(formatWFNAID(typed)).toBe(formatted)
})

test.each(['me/troops', 'girls/create'])('the only troop is chosen when %s answers last, and a namesake is asked for', async (late) => {
  // Leaves the service unit with its first troop only, before the user signs in and the troops are
  // read.
  server.practice.council.units.get(101)!.troops.splice(1)
  await server.signInAs('serviceunit')
  await openScreen('/troopgirls')
  const answer = holdBack(late)
  await press('Add New Girl')
  // Waits until the troops have been asked for before the held answer is let go, so that the other
  // of the two can come first.
  await eventually(() => expect(server.requests.map(({ path }) => path)).toContain('/webapi/api/me/troops'))
  answer()
  await sees('Camp Rewards')
  await fill('First Name:', 'Zoë')
  await fill('Last Name:', 'O\'Leary')
  await fill('WFNAID:', '77')
  await fill('Nickname:', 'Zo')
  await press('Create User Account')
  await fill('Email', 'kim@mail.example')
  await press('Save')
  // The first save is answered with a question, not a failure. "Yes" sends the same girl to the
  // second address, hence two changes below.
  await sees('This troop has a Zoë O\'Leary already.')
  await press('Yes')
  await sees('000000000077')
  expect(server.changes().map(({ path }) => path)).toEqual(['/webapi/api/girls', '/webapi/api/girls/create-forced'])
  expect(server.changes()[1]!.body).toMatchObject({
    first_name: 'Zoë', nickname: 'Zo', troop_id: 1001, clothsizes: {}, create_account: true, parent: { required: false },
  })
})

test('with a roster only grade and sizes change, also of a girl without a parent; status 0 is no save', async () => {
  await server.signInAs('troop')
  rewriteAnswers('girls/info', text => JSON.stringify({ ...JSON.parse(text), parent: null, clothsizes: null }))
  await openScreen('/troopgirls')
  expect(await iconsOf('Zoë')).toEqual(['Edit'])
  await seesNoMore('Add New Girl')
  await pressInRow('Zoë', 'Edit')
  await sees('Twelve')
  expect(document.querySelector<HTMLInputElement>('[name=girlFirstName]')!.readOnly).toBe(true)
  await fill('Grade Level:', 'Twelve')
  await fill('Apparel:', 'Youth Small')
  // Apparel and socks are lists of their own, read by type 1 and type 2. A size for apparel must
  // therefore not turn up among the socks.
  const socks = [...document.querySelectorAll('select')].find(({ labels }) => labels[0]?.textContent.includes('Socks'))!
  expect(socks.textContent).not.toContain('Youth Small')
  await fill('Socks:', 'Large')
  // HTTP status 200 with status code 0 is not a save: the message shows and the form stays open,
  // so that Save can be pressed again.
  server.practice.failNext('/webapi/api/girls', 200, { StatusCode: 0, Message: 'The roster is closed.' })
  await press('Save')
  await sees('The roster is closed.')
  await press('Save')
  await seesNoMore('Update Troop Girl')
  expect(server.practice.council.girls.get(10_001)!).toMatchObject({ grade: 12, sizes: { apparel: 1, sock: 6 } })
})

test('only a girl without transactions can be deleted', async () => {
  const { girls } = server.practice.council
  // A shallow copy of Zoë with an empty stock, which leaves her without transactions. She shares
  // Zoë's troop object, so she has to be added to that troop's girls as well as to the map.
  const newcomer = { ...girls.get(10_001)!, id: 99, firstName: 'Newcomer', stock: {} }
  girls.set(newcomer.id, newcomer)
  newcomer.troop.girls.push(newcomer)
  await server.signInAs('council')
  await openScreen('/troopgirls?troop=40001')
  expect(await iconsOf('Zoë')).toEqual(['Edit'])
  await pressInRow('Newcomer', 'Delete')
  await sees('Ensure there are no Girl Delivery Orders')
  await press('Yes')
  await seesNoMore('Newcomer')
  expect([girls.has(10_001), girls.has(newcomer.id)]).toEqual([true, false])
})

test('no nameless girl is sent while the user\'s rights are unknown, and they can be asked for again', async () => {
  await server.signInAs('council')
  await openScreen('/troopgirls')
  await sees('Add New Girl')
  server.practice.failNext('/ported/girl/permission')
  await press('Add New Girl')
  await sees('could not be loaded')
  await press('Save')
  await sees('Girl\'s First Name is required.')
  // The missing name must stop the save although the rights didn't come: for a new girl all fields
  // are checked regardless of them.
  expect(server.changes()).toEqual([])
  await press('Try Again')
  await eventually(() => expect(document.querySelector<HTMLInputElement>('[name=girlFirstName]')!.readOnly).toBe(false))
})

test.each([true, false])('a plan goes along to another troop only if that offers it: %s', async (isOffered) => {
  await server.signInAs('council')
  await openScreen('/troopgirls')
  await press('Add New Girl')
  await sees('Twelve')
  await fill('First Name:', 'Ada')
  await fill('Last Name:', 'Quill')
  // Picks an option by its place, because the test doesn't know the troops' names. It waits until
  // the list has been filled that far.
  const choose = async (label: string, place: number) => fill(label, await eventually(() =>
    [...document.querySelectorAll('label')].find(({ textContent }) => textContent.includes(label))!
      .control!.querySelectorAll('option')[place]!.text.trim()))
  let plans = [{ value: 71, text: 'Robins Plan' }]
  // The function reads the variable when an answer is rewritten, so assigning other plans below
  // changes what the second troop offers.
  rewriteAnswers('main_recognition_plans', () => JSON.stringify(plans))
  await choose('Troop:', 1)
  await choose('Main Recognition Plan', 1)
  plans = [{ value: 72, text: 'Wrens Plan' }, ...(isOffered ? plans : [])]
  // Save is pressed while the second troop's plans are still outstanding. The request has to wait
  // for them, and then carries 71 if it is offered, or null because she had no earlier plan there.
  const answer = holdBack('main_recognition_plans')
  await choose('Troop:', 2)
  await press('Save')
  answer()
  await eventually(() => expect(server.changes()[0]!.body).toMatchObject({ recognitionplan_id: isOffered ? 71 : null }))
})

test('a girl who is put back into her troop has her plan there again, whatever was chosen meanwhile', async () => {
  // The plan is stored before the form opens. Leaving troop 1001, listed as 40001, puts 72 down to
  // it, and coming back finds it again.
  server.practice.council.girls.get(10_001)!.planId = 72
  await server.signInAs('council')
  await openScreen('/troopgirls?troop=40001')
  await pressInRow('Zoë', 'Edit')
  await fill('Troop:', '40006')
  await fill('Main Recognition Plan', 'Patches Only')
  await fill('Troop:', '40001')
  await press('Save')
  await seesNoMore('Update Troop Girl')
  expect(server.changes()[0]!.body).toMatchObject({ troop_id: 1001, recognitionplan_id: 72 })
})
