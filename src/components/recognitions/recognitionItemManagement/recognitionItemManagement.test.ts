/*
 * Follows the council through the item screens against a practice server: taking items out, making
 * one in the server's form and updating the selection. Messages are checked along with the
 * requests sent or the data that the practice council holds. The steps of the second test build on
 * one another: the hat that it saves as item 601 is later moved into the selection.
 */
import { expect, test } from 'vitest'
import { fill, openScreen, press, rowWith, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { messages } from '@/platform/messages'

const server = usePractice()
const items = '/ported/recognitionitem'

test('the council takes an item out of its selection, and is told why one of its own stays', async () => {
  await server.signInAs('council')
  await openScreen('/recognitionitems')
  await press('Remove')
  await sees('Are you sure you want to remove the recognition item: Trail Journal ?')
  await press('Yes')
  await seesNoMore('Trail Journal')
  await press('Delete')
  await press('Yes')
  await sees('Weekend at Camp Larkspur is part of a recognition plan.')
  // The refused delete is listed as well, so it was the server that turned it down.
  expect(server.changes()).toMatchObject([
    { path: `${items}/deleteselecteditems`, body: [501] },
    { path: `${items}/delete`, query: { id: '509' } },
  ])
})

test('a new item is made in the server\'s form, and a refused selection doesn\'t look like a saved one', async () => {
  await server.signInAs('council')
  await openScreen('/manage')
  await press('New Recognition Item')
  await fill('Item Name', 'Sun Hat')
  await seesNoMore('Youth Small Code')
  // The size codes are hidden until this first choice of the field is clicked, so it has to come
  // before filling one.
  document.querySelector<HTMLElement>('#UseSizesField input')!.click()
  await fill('Youth Small Code', 'HATS')
  const picker = document.querySelector('[type=file]')!
  // A plain array can't be assigned to `files`, so the property is redefined on the element. That
  // fires no event, which is why the change is dispatched by hand.
  Object.defineProperty(picker, 'files', { value: [new File(['hat'], 'hat.png', { type: 'image/png' })] })
  picker.dispatchEvent(new Event('change'))
  // The file is read asynchronously; saving before the picture shows could send the form without
  // it.
  await eventually(() => expect(document.querySelector('#itemImage')).toHaveProperty('hidden', false))
  await fill('Item Code', 'shirt')
  await press('Save')
  await sees('There is an item with the code shirt already.')
  // Only the code is entered again: the name, the size code and the picture must outlast the
  // refused save.
  await fill('Item Code', 'HAT')
  await press('Save')
  await sees(/Sun Hat.*Selected Recognition Items/)
  expect(server.practice.council.recognitionItems.get(601))
    .toMatchObject({ picture: 'data:image/png;base64,aGF0', reward: { sizes: [{ type_id: 1, sku_code: 'HATS' }] } })

  // The refusal arrives with status 200 and is told apart only by its `StatusCode`, so it must
  // still end up as an error.
  server.practice.failNext(`${items}/updateselecteditems`, 200, { StatusCode: 2, Message: 'Not now.' })
  await press('Update Selected Items')
  await sees('Not now.')
  expect(messages.type).toBe('error')
  expect(server.changes().at(-1)!.body).toEqual(server.practice.council.chosenItems)

  // Copied before the update, as the council's own list is what changes. Item 601 is expected at
  // its end.
  const chosen = [...server.practice.council.chosenItems]
  await press('Select this row', await rowWith('Sun Hat'))
  await press('Move to the selected list')
  await press('Update Selected Items')
  await sees('The selected items have been updated.')
  expect(server.practice.council.chosenItems).toEqual([...chosen, 601])
})
