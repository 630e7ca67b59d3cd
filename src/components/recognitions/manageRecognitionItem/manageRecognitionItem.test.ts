/*
 * Tests the item manager and the selection screen through the rendered pages against a practice
 * server. Each test signs in first, then opens a screen, acts as a user would, and checks what is
 * shown and often what the server received or kept.
 */
import { expect, test } from 'vitest'
import { holdBack, outwait } from '@practice/testing/answers'
import { openScreen, press, rowWith, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { state } from '@/app/state'

const server = usePractice()
const items = '/webapi/api/recognition-items'

const boxOf = async (name: string) => (await rowWith(name)).querySelector('input')!
const iconsOf = async (name: string) => [...(await rowWith(name)).querySelectorAll('button')].map(button => button.title)

// The same maker's item is locked for a council but not for an administrator; a council's own item
// is never locked for it.
test.each([
  ['council', 'Trail Journal', ['Edit', 'Remove'], true],
  ['council', 'Weekend at Camp', ['Edit', 'Delete'], false],
  ['admin', 'Trail Journal', ['Edit', 'Delete'], false],
])('%s has for %s the icons %o', async (user, name, icons, isLocked) => {
  await server.signInAs(user)
  await openScreen('/manage-items')
  // Repeated until it holds, since the icons appear only once the user is known.
  await eventually(async () => expect(await iconsOf(name)).toEqual(icons))
  expect((await boxOf(name)).disabled).toBe(isLocked)
})

test('an item of a plan is deactivated after a warning, and a second tap doesn\'t turn it back', async () => {
  await server.signInAs('council')
  await openScreen('/manage-items')
  const box = await boxOf('Weekend at Camp')
  box.click()
  await sees('By deactivating this item, it will no longer be available in your recognition plan.')
  // The answer is held so that the second click falls into the time when the first request is
  // still open.
  const answer = holdBack('togglestate')
  await press('Deactivate')
  box.click()
  answer()
  await sees('Successfully deactivated recognition item')
  await eventually(() => expect(box.checked).toBe(false))
  // The array must match in length too, so a second toggle would fail here.
  expect(server.changes()).toMatchObject([{ method: 'PUT', path: `${items}/togglestate/509` }])
})

test.each([
  ['Trail Journal', 501, 'Remove', 'Successfully removed recognition item', true],
  ['Movie Night Ticket', 533, 'Delete', 'Successfully deleted recognition item', false],
])('%s (%i) leaves the council\'s items by %s', async (name, id, action, done, staysInCatalogue) => {
  const { council } = server.practice
  // Both tested items start in the choice; otherwise their absence at the end would prove nothing.
  council.chosenItems = [501, 509, 533]
  await server.signInAs('council')
  await openScreen('/manage-items')
  await press(action, await rowWith(name))
  await sees(`${action.toLowerCase()} this`)
  await press(action)
  await sees(done)
  await seesNoMore(name)
  // Removing keeps item 501 in the catalogue, while deleting takes 533 out of it as well.
  expect([council.chosenItems.includes(id), council.recognitionItems.has(id)]).toEqual([false, staysInCatalogue])
})

test('the choice is saved in its order, and a failed save keeps the moves', async () => {
  await server.signInAs('council')
  const chosen = [{ id: 503, item_name: 'Bottle', Sequence: 2 }, { id: 501, item_name: 'Journal', Sequence: 1, assigned_to_plan: true }]
  // With status 200 and a body this call supplies the selected list, here with its rows against
  // their `Sequence`.
  server.practice.failNext(`${items}/selected`, 200, chosen)
  await openScreen('/select-items')
  const journal = await boxOf('Journal')
  journal.click()
  await sees('Are you sure you want to remove this item?')
  await press('Cancel')
  await eventually(() => expect(journal.checked).toBe(false))

  const blanket = await boxOf('Picnic Blanket')
  blanket.click()
  await press('Move to the selected list')
  // Without a status and a body it makes the next save fail.
  server.practice.failNext(`${items}/selected`)
  await press('Save')
  await sees('Failed to save your VEL items selection.')
  await press('Save')
  await sees('You have successfully saved your VEL items selection.')
  // 501 comes before 503 by `Sequence`, and the moved 531 follows. The second, equal body shows
  // that the failed save lost nothing.
  expect(server.changes().map(({ body }) => body)).toEqual([[501, 503, 531], [501, 503, 531]])
})

test('a save that is answered after the user has left is told, and doesn\'t pull her back', async () => {
  await server.signInAs('council')
  await openScreen('/select-items')
  const blanket = await boxOf('Picnic Blanket')
  blanket.click()
  await press('Move to the selected list')
  // Held back until the user is on another screen, so that the save succeeds too late to navigate.
  const release = holdBack('/selected')
  await outwait(() => press('Save'))
  await state.go('manage-recognition-items', {}, { unasked: true })
  release()
  await sees('You have successfully saved')
  // Waits for the manager's list before the state is checked.
  await boxOf('Trail Journal')
  expect(state.name).toBe('manage-recognition-items')
})
