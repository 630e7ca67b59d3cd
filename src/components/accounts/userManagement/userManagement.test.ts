/*
 * Tests the bulk actions and the user form directly, without the screen around them. The first
 * tests hand made-up rows to an action, then look at the notice, the open dialogs and the
 * requests. The later ones put a small form into the document and replace the two calls for lists
 * with promises that the test settles itself. That lets answers come late, in the wrong order or
 * not at all.
 */
import { beforeEach, expect, test } from 'vitest'
import { dialogs } from '@/platform/dialogs'
import { messages, toastAbort } from '@/platform/messages'
import { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { bulkActions } from './bulkActions'
import { UserForm } from './UserForm'
import { userService, type EntityLists, type UserListRow } from './userService'

const server = usePractice()
// The notice is shared between tests, so one left standing could pass for the next test's own.
beforeEach(toastAbort)

/**
 * The place is the id plus 1000, so row 7 has place 1007 and the two can't be mistaken for each
 * other.
 */
const row = (id: number, more: Partial<UserListRow> = {}) =>
  ({ id, entity_id: id + 1000, role: 'Troop', username: `user${id}`, status: 'Registered', ...more }) as UserListRow
const rows = (count: number) => Array.from({ length: count }, (_, i) => row(i + 1))
const girl = row(7, { role: 'Girl' })
const run = (label: string, selected: UserListRow[]) => bulkActions.find(action => action.label === label)!.run(selected, () => {})

// The girl beside a troop user shows that equal roles are tested before the girl's own rule. 101
// users are one more than the limit.
test.each([
  ['User Permissions', [row(1), girl], 'Please select users with same roles to manage permission.'],
  ['Report Permissions', [row(1), girl], 'Please select users with same roles to manage permission.'],
  ['Report Permissions', [girl], 'Report Permission is not available for girl users.'],
  ['Send Registration Email', [row(1), girl], 'Please select one or more unregistered users to send registration email.'],
  ['Retrieve Registration Link', rows(101), 'Please select no more than 100 users to retrieve their registration links.'],
])('%s is not for everybody', async (label, selected, message) => {
  await run(label, selected)
  // A refused action must have opened no dialog and sent nothing.
  expect([messages.text, messages.type, dialogs.length, server.requests]).toEqual([message, 'error', 0, []])
})

const waiting = { username: 'new', status: 'Not Registered' }
// 20 and 21 lie on either side of the limit for deleting at once. In the last case user 2 has two
// places: the question counts 1, two pairs are sent, and registered user 1 is left out.
test.each([
  ['Delete User', rows(20), 'delete the 20 selected user accounts?', 20],
  ['Delete User', rows(21), 'delete the 21 selected users?', 21],
  ['Send Registration Email', [row(1), row(2, waiting), row(2, { ...waiting, entity_id: 5 })], 'to the 1 unregistered users?', 2],
])('%s asks about those that it is for, and sends no others', async (label, selected, question, sent) => {
  await server.signInAs('council')
  // Not awaited yet, because the action can't end before its question is answered below.
  const done = run(label, selected)
  expect(dialogs[0]!.props.text).toContain(question)
  dialogs[0]!.close(true)
  await done
  const { userIds, entityIds } = server.requests[0]!.body as Record<string, string>
  expect([userIds, entityIds].map(ids => ids!.split(',').length)).toEqual([sent, sent])
})

/**
 * The value is the text in small letters, so "Owl" is chosen as "owl".
 */
const list = (...texts: string[]) => texts.map(Text => ({ Text, Value: Text.toLowerCase() }))
const lists = {
  cupboard: { EntityLabel: 'Cupboard', Entities: list('Barn', 'Shed'), Troops: [], Roles: list('Manager', 'Helper') },
  girl: { EntityLabel: 'Girl', Entities: [], Troops: list('Fox', 'Owl'), Roles: list('Girl') },
}

/** The form of a troop's helper. `answers` waits for what the server says to each change. */
function open(asSent?: (page: ServerPage) => void) {
  document.body.innerHTML = `
    <form class="editUserProfile">
      <select id="UserTypeId"><option></option><option selected>4</option><option>5</option><option>6</option></select>
      <div id="TroopDiv"><select id="TroopId"></select></div>
      <label for="EntityId">Troop</label><select id="EntityId"><option value="fox">Fox</option></select>
      <select id="RoleId"><option value="helper">Helper</option></select>
      <div id="girlUsername"><input id="Username" minlength="8" value="abc"></div>
      <input id="profilePicture" type="file"><img id="itemImage"><input id="ImageData" type="hidden">
    </form>`
  const page = new ServerPage(document.body)
  // Runs before the form is made, since the form notes at its start which lists the server
  // disabled.
  asSent?.(page)
  const answers: { give: (lists: EntityLists) => void, fail: () => void }[] = []
  // Both calls share one queue, so `answers` follows the order of the requests, whether for a type
  // or for a troop.
  const ask = () => new Promise<EntityLists>((give, fail) => { answers.push({ give, fail: () => fail(new Error('No answer')) }) })
  const form = new UserForm(page, { ...userService, getEntitiesForUserType: ask, getEntitiesForTroop: ask })
  return {
    page,
    form,
    answers,
    choose(id: string, value: string) {
      page.find(id)!.value = value
      // Setting a value by script fires no event, so the form has to be told.
      page.find(id)!.dispatchEvent(new Event('change'))
    },
    // A list reads as its options and its value, or "closed" when disabled. "Barn/Shed: " is an
    // open list with nothing chosen.
    sees: (...expected: string[]) => eventually(() => expect(['EntityId', 'RoleId'].map((id) => {
      const select = page.find<HTMLSelectElement>(id)!
      return `${[...select.options].map(({ text }) => text).join('/')}: ${select.disabled ? 'closed' : select.value}`
    })).toEqual(expected)),
  }
}

test('the lists belong to the type that was chosen last, whichever answer comes last', async () => {
  const { page, answers, choose, sees } = open()
  choose('UserTypeId', '6')
  choose('UserTypeId', '5')
  await sees('Fox: closed', 'Helper: closed')
  answers[1]!.give(lists.cupboard)
  // The older answer comes last and must change nothing.
  answers[0]!.give(lists.girl)
  // Neither place is the former one, so none is chosen for her. The position "helper" is in the
  // new list too and stays.
  await sees('Barn/Shed: ', 'Manager/Helper: helper')
  expect(page.root.querySelector('label')!.textContent).toBe('Cupboard')
})

test('without an answer the form returns to the type that its lists belong to', async () => {
  const { page, answers, choose, sees } = open()
  choose('UserTypeId', '5')
  answers[0]!.fail()
  await sees('Fox: fox', 'Helper: helper')
  expect([page.value('UserTypeId'), messages.type]).toEqual(['4', 'error'])
})

test('a girl is found by her troop, and needs a long user name', async () => {
  const { page, form, answers, choose, sees } = open()
  // "abc" is shorter than 8, but passes while the field is hidden for a type other than girl.
  expect(await form.check()).toBe(true)
  choose('UserTypeId', '6')
  answers[0]!.give(lists.girl)
  await sees('(Select a Troop first): closed', 'Girl: girl')
  choose('TroopId', 'owl')
  answers[1]!.give({ ...lists.girl, Entities: list('Ada') })
  // A list with one entry chooses it by itself.
  await sees('Ada: ada', 'Girl: girl')
  expect(await form.check()).toBe(false)
  expect(page.find('msgbox')!.textContent).toBe('Username must be at least 8 characters long.')
})

test('a wrong type or troop costs neither place nor position', async () => {
  const { answers, choose, sees } = open()
  const troop = { EntityLabel: 'Troop', Entities: list('Ant', 'Fox'), Troops: [], Roles: list('Leader', 'Helper') }
  choose('UserTypeId', '6')
  answers[0]!.give(lists.girl)
  await sees('(Select a Troop first): closed', 'Girl: girl')
  for (const name of ['owl', 'fox', 'owl']) {
    choose('TroopId', name)
    answers.at(-1)!.give({ ...lists.girl, Entities: name === 'owl' ? list('Ada', 'Ida') : list('Bea', 'Eva') })
    // Two requests have gone out once the first troop is asked for: the type's and this one. Only
    // then is there a pause to choose a girl; the later changes follow without waiting.
    if (answers.length === 2) {
      await sees('Ada/Ida: ', 'Girl: girl')
      choose('EntityId', 'ida')
    }
  }
  await sees('Ada/Ida: ida', 'Girl: girl')
  choose('UserTypeId', '4')
  answers.at(-1)!.give(troop)
  // The girl's position list had no "helper", so it comes back from what was chosen before for
  // type 4.
  await sees('Ant/Fox: fox', 'Leader/Helper: helper')
})

test('the only troop brings its girls by itself, and a save waits for them', async () => {
  const { form, answers, choose, sees } = open()
  choose('UserTypeId', '6')
  // Notes how many requests there were when the check ended. 2 means that it waited for the
  // troop's girls as well, and not just for the type's lists.
  const checked = form.check().then(() => answers.length)
  answers[0]!.give({ ...lists.girl, Troops: list('Owl') })
  // The second request exists only after the first answer is handled, so this is tried again until
  // it does.
  await eventually(() => answers[1]!.give({ ...lists.girl, Entities: list('Ada') }))
  await sees('Ada: ada', 'Girl: girl')
  expect(await checked).toBe(2)
})

test('a stored girl\'s lists are open or closed as the server sent them', async () => {
  const { sees } = open((page) => {
    page.find('UserTypeId')!.value = '6'
    page.find('RoleId')!.disabled = true
  })
  // The place stays open although a change to this type would close it, because here the lists are
  // as the server sent them.
  await sees('Fox: fox', 'Helper: closed')
})

test.each(['webp', 'bmp'])('a picture may be a %s', async (type) => {
  const { page } = open()
  const input = page.find('profilePicture')!
  // A script can't assign a plain array to `files`, so the property is defined anew on this input.
  Object.defineProperty(input, 'files', { value: [new File(['x'], `me.${type}`, { type: `image/${type}` })] })
  input.dispatchEvent(new Event('change'))
  // "eA==" is the file's single letter x in base64.
  await eventually(() => expect(page.value('ImageData')).toBe(`data:image/${type};base64,eA==`))
})
