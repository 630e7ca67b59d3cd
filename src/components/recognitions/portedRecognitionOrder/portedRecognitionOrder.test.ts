/*
 * Drives the older order screens against a practice server, from filled fields and pressed buttons
 * to the requests that arrive there. After signing in and opening a screen, the tests compare what
 * is seen with the recorded requests or with the practice council's own data. A failure or a
 * rewritten answer has to be set up before the step whose request it is meant for. Only the first
 * test does without a screen and calls `orderFrom` directly.
 */
import { expect, test } from 'vitest'
import { iconsOf, pressInRow } from '@practice/testing/lists'
import { holdBack, rewriteAnswers } from '@practice/testing/answers'
import { fill, openScreen, press, rowWith, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { orderFrom, type RecognitionOrder } from './portedOrder'

const server = usePractice()
const orders = '/webapi/api/recognitionorders'
/**
 * Compares the path without its query, so requests to one action can be checked by count, order
 * and body, and the query separately.
 */
const sentTo = (action: string) => server.requests.filter(({ path }) => path === `${orders}/${action}`)

/**
 * Options may still be on their way from the server after an earlier choice, so this waits until
 * the option exists before filling. An option of any select in the document counts, not just of
 * the labelled one.
 */
async function choose(label: string, option: string) {
  await eventually(() => expect([...document.querySelectorAll('option')].map(({ text }) => text.trim())).toContain(option))
  await fill(label, option)
}

test('an order keeps the record\'s fields of an answer, and nothing else', () => {
  // `recognition_type_id` and `stranger` are in neither list of fields, so they are dropped, while
  // `is_barpatch` is derived from `is_TroopUser`. Fields that the answer lacks overwrite the blank
  // order's empty lists with undefined, which `toEqual` ignores.
  const answer = { id: 4, is_TroopUser: true, allow_save: true, recognition_type_id: '2', stranger: 1 }
  expect(orderFrom(answer)).toEqual({ id: 4, is_TroopUser: true, is_barpatch: true, allow_save: true })
})

test('another district ends the choices below it until she is back, and a typed number travels without them', async () => {
  const [first, second] = server.practice.council.districts.values()
  await server.signInAs('council')
  await openScreen('/recognitionorders/create')
  await choose('District', first!.name)
  await choose('Service Unit', first!.units[0]!.name)
  await choose('Troop *', '40002')
  await choose('Plan Type', 'Main')
  await choose('District', second!.name)
  await press('Create Order')
  await sees('errors: Recognition Order Service Unit is required. Recognition Order Troop is required. Recognition Order Plan Type')
  // Unit, troop and plan type aren't chosen again here: the errors go because the choices made
  // under the first district are back.
  await choose('District', first!.name)
  await seesNoMore('is required')

  await press('Enter Troop Number')
  await fill('Troop', '40004')
  document.querySelector('.velInput input')!.dispatchEvent(new Event('blur'))
  await choose('Plan Type', 'Early')
  server.practice.failNext(`${orders}/createorder`, 500, 'The books are closed.')
  await press('Create Order')
  await sees('errors: The books are closed.')
  // The id is the blank order's -1, and as it isn't above 0, `save` uses POST. `toMatchObject`
  // overlooks additional fields, so the absence of the district needs a check of its own.
  expect(sentTo('createorder')).toMatchObject([{ method: 'POST', body: { id: -1, troop_desc: '40004', selectedPlanType: 'Early' } }])
  expect(sentTo('createorder')[0]!.body).not.toHaveProperty('district_id')
})

test('the only district can be chosen last', async () => {
  const [district] = server.practice.council.districts.values()
  // Cuts the answer down to one district. It is chosen after everything below it, and the order
  // sent must still hold the troop and the plan type.
  rewriteAnswers('districts', text => JSON.stringify((JSON.parse(text) as object[]).slice(0, 1)))
  await server.signInAs('council')
  await openScreen('/recognitionorders/create')
  await choose('Service Unit', district!.units[0]!.name)
  await choose('Troop *', '40002')
  await choose('Plan Type', 'Early')
  await choose('District', district!.name)
  await press('Create Order')
  await eventually(() => expect(sentTo('createorder')).toMatchObject([{ body: { troop_id: '1002', selectedPlanType: 'Early' } }]))
})

// Both users meet the same failure: the troop still gets its form, while the council gets the
// message in place of the page.
test.each([
  ['troop', 'Create Order'],
  ['council', 'This page could not be loaded.'],
])('without the districts, %s sees "%s"', async (user, text) => {
  await server.signInAs(user)
  server.practice.failNext(`${orders}/districts`)
  await openScreen('/recognitionorders/create')
  await sees(text)
})

test('after a failed change of girl the list is back at the girl whose selections are shown', async () => {
  const [shown, other] = server.practice.council.troops.get(1001)!.girls
  await server.signInAs('troop')
  await openScreen('/recognitionorders')
  await sees('INCOMPLETE')
  await seesNoMore('Cost')
  await press('Edit')
  server.practice.failNext(`${orders}/getgirlitems`)
  await fill('Girls', String(other!.id))
  await sees('An error has occurred')
  await eventually(() => expect(document.querySelector('dialog select')).toHaveProperty('value', String(shown!.id)))
  const sent = sentTo('getgirlitems')[0]!.body as RecognitionOrder
  // The request names two girls: `girl_id` is the one asked for, `currentGirl_id` the one whose
  // selections the order still holds.
  expect(sent).toMatchObject({ girl_id: other!.id, currentGirl_id: shown!.id })
  // The picture's address is emptied only in the copy that is sent. The dialog goes on showing the
  // picture from the order itself.
  expect(sent.extraItem_list!.Items![0]!.ImageUrl).toBe('')
  expect(document.querySelector('dialog img')!.getAttribute('src')).toContain('recognition-items')

  // Keeps the answer back, so that the save below happens while the change of girl is still under
  // way.
  const answer = holdBack('getgirlitems')
  await fill('Girls', String(other!.id))
  // The save fails, so the dialog is still open when the held answer comes in.
  server.practice.failNext(`${orders}/saveexit`)
  await press('Save and Exit')
  // Until the answer is there, the order holds the first girl's selections. Both ids must name
  // her, or her choices would be saved for the other girl.
  await eventually(() => expect(sentTo('saveexit')).toMatchObject([{ body: { girl_id: shown!.id, currentGirl_id: shown!.id } }]))
  answer()
  await sees(`${other!.lastName} - Trail Rewards`)
  await press('Review')
  await seesNoMore(/Review Save and Exit/)
  // The cost column is asked for once, though an edit, a failed save and a review went by.
  expect(sentTo('showcostcolumn')).toHaveLength(1)
})

test('what was chosen for a girl goes along with a review', async () => {
  await server.signInAs('troop')
  await openScreen('/recognitionorders')
  await press('Edit')
  const radio = async () => (await rowWith('Star Seller T-Shirt', '.item')).querySelector('input')!
  const chosen = await radio()
  chosen.click()
  // Review requests carry only ids, so the choice has to reach the server in a request of its own,
  // without a press on the save button.
  await press('Review')
  await seesNoMore(/Review Save and Exit/)
  expect(await radio()).toHaveProperty('checked', true)
  const { id } = server.practice.council.troops.get(1001)!.girls[0]!
  expect(server.practice.council.recognitionOrders.get(9001)!.choices.get(id)!.groups).toContain(Number(chosen.value))
})

test('a girl gets as many of an extra item as were asked for', async () => {
  // Finds the one kind of input among the items that isn't a radio button, and waits for a digit
  // in it, so that a field not yet filled isn't read as an answer.
  const quantity = () => eventually(() => {
    const { value } = document.querySelector<HTMLInputElement>('dialog .items input:not([type=radio])')!
    expect(value).toMatch(/\d/)
    return value
  })
  await server.signInAs('troop')
  await openScreen('/recognitionorders')
  await press('Edit')
  expect(await quantity()).toBe('0')
  await fill('Quantity', '3')
  await press('Save and Exit')
  await seesNoMore('Save and Exit')
  // Opening the order again shows whether the 3 outlived the dialog in which it was typed.
  await press('Edit')
  expect(await quantity()).toBe('3')
})

test('an order is committed and uncommitted from its row, and deleted only while it is open', async () => {
  // Makes each order deletable by permission, so that a missing Delete icon can only come from the
  // order's state.
  rewriteAnswers(`${orders}/orders`, text => text.replaceAll('"delete_permission":false', '"delete_permission":true'))
  await server.signInAs('serviceunit')
  await openScreen('/recognitionorders')
  for (const step of ['Commit', 'Uncommit']) {
    const icons = step === 'Commit' ? ['Edit', 'Delete', 'Commit'] : ['View', 'Uncommit']
    // Waiting for the icons also makes sure that the row shows the result of the previous step
    // before the next one is pressed.
    await eventually(async () => expect(await iconsOf('9002')).toEqual(icons))
    await pressInRow('9002', step)
    await sees(`You are about to ${step.toLowerCase()} order 9002.`)
    await press('Yes')
  }
  await eventually(() => expect(sentTo('commituncommit'))
    .toMatchObject([{ query: { commit: 'true' }, body: [9002] }, { query: { commit: 'false' }, body: [9002] }]))
  // The request succeeds, but its answer names 9002 as an id that failed, and that alone must
  // bring up the message.
  server.practice.failNext(`${orders}/commituncommit`, 200, '9002')
  await eventually(async () => expect(await iconsOf('9002')).toContain('Commit'))
  await pressInRow('9002', 'Commit')
  await press('Yes')
  await sees('Commit failed')
  await press('OK')
  // A refusal too comes with status 200: the negative `StatusCode` marks it, and `Message` is what
  // the user gets to see.
  server.practice.failNext(`${orders}/delete`, 200, { StatusCode: -1, Message: 'Not now.' })
  await pressInRow('9002', 'Delete')
  await press('Yes')
  await sees('Not now.')
})

test('only the selected orders are reviewed', async () => {
  await server.signInAs('council')
  await openScreen('/recognitionorders')
  await pressInRow('9008', 'Select this row')
  await press('Review All')
  await press('Yes')
  await eventually(() => expect(sentTo('updateall')).toMatchObject([{ body: [9008] }]))
})

test('committing many tells which orders could not be committed', async () => {
  await server.signInAs('serviceunit')
  await openScreen('/recognitionorders')
  await press('Commit All')
  await press('Yes')
  await sees('Please select atleast one order.')
  await press('Select all')
  await press('Commit All')
  await press('Yes')
  await sees('Commit failed for ids - 9001, 9003, 9004')
  // One request in all: the attempt with nothing selected was confirmed with Yes, yet sent
  // nothing.
  expect(sentTo('commituncommit')).toMatchObject([{ query: { commit: 'true' }, body: [9001, 9002, 9003, 9004, 9005, 9006] }])

  // They are not selected any more. The next one stays so, as nothing is done.
  await pressInRow('9001', 'Select this row')
  // The counts include the first request for six orders, so these rounds bring the total to 2 and
  // then 3. The lookahead rejects the earlier message, where a comma follows 9001, and accepts
  // only one that names 9001 alone.
  for (const count of [2, 3]) {
    await press('Commit All')
    await press('Yes')
    await eventually(() => expect(sentTo('commituncommit')).toHaveLength(count))
    await sees(/ids - 9001(?!,)/)
  }
  expect(sentTo('commituncommit').slice(1)).toMatchObject([{ body: [9001] }, { body: [9001] }])
})
