import { expect, test } from 'vitest'
import { iconsOf, pressInRow } from '@practice/testing/lists'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'

const server = usePractice()

async function search(text: string) {
  await fill('Search', text)
  document.querySelector<HTMLElement>('button[aria-label=Search]')!.click()
}

test('a troop sees neither the costs nor the buttons for many orders, and deletes its own', async () => {
  await server.signInAs('troop')
  await openScreen('/manage-recognition-orders')
  await sees('1 Orders')
  await seesNoMore(/Cost|Submit All/)
  await press('Delete')
  await sees(/Are you sure you want to delete this order\?\s*Order R9001, Troop 40001/)
  await press('Delete')
  await sees('Please create a recognition order to start managing your orders.')
  expect(server.changes()).toMatchObject([{ method: 'DELETE', path: '/webapi/api/recognition-orders/9001' }])
})

test('a row has the icons of its own rights', async () => {
  const rights = ['saveable', 'deletable', 'submittable', 'unsubmittable']
  const orders = rights.map((right, id) => ({ id, order_number: `Only ${right}`, actions: { [right]: true } }))
  await server.signInAs('council')
  server.practice.failNext('/webapi/api/recognition-orders', 200, orders)
  await openScreen('/manage-recognition-orders')
  expect(await Promise.all(orders.map(order => iconsOf(order.order_number))))
    .toEqual([['Edit'], ['View', 'Delete'], ['View', 'Submit'], ['View', 'Unsubmit']])
})

test.each([
  ['has_permission_submit_recognition_order', 'Submit All'],
  ['has_permission_unsubmit_recognition_order', 'Unsubmit All'],
  ['has_permission_create_recognition_order', 'Recognition Order'],
] as const)('%s alone offers "%s" alone', async (right, button) => {
  server.practice.council.roleRights['Service Unit'] = [right]
  await server.signInAs('serviceunit')
  await openScreen('/manage-recognition-orders')
  const buttons = () => [...document.querySelectorAll('main .velButton')].map(each => each.textContent.trim())
  await eventually(() => expect(buttons().filter(name => /All|Order/.test(name))).toEqual([button]))
})

test('orders that the search has taken away are not sent with the selected ones', async () => {
  await server.signInAs('council')
  await openScreen('/manage-recognition-orders')
  await sees('Total Cost: $')
  await press('Unsubmit All')
  await sees('Please select at least one order.')
  await press('Select all')
  await search('40003')
  await sees('2 Orders')
  await press('Unsubmit All')
  await sees('Are you sure you want to unsubmit these orders?')
  await press('Unsubmit All')
  await sees('You have successfully unsubmitted all the selected orders.')
  await press('Unsubmit All')
  await sees('Please select at least one order.')
  expect(server.changes().map(({ body }) => body)).toEqual([{ ids: [9004, 9005], submitted: false }])
})

test('one order is unsubmitted from its row, and then opened there', async () => {
  await server.signInAs('council')
  await openScreen('/manage-recognition-orders')
  await pressInRow('9004', 'Unsubmit')
  await sees('Are you sure you want unsubmit this order.')
  await press('Unsubmit')
  await sees('You have successfully unsubmitted the order.')
  expect(server.changes().map(({ body }) => body)).toEqual([{ id: 9004, submitted: false }])
  await pressInRow('9004', 'Edit')
  await eventually(() => expect(window.location.hash).toBe('#/recognition-order/9004'))
})

test('a failed submit of an unread troop order says so', async () => {
  await server.signInAs('council')
  await openScreen('/manage-recognition-orders')
  await search('r9008')
  await sees('1 Orders')
  server.practice.failNext('/webapi/api/recognition-orders/submit')
  await press('Submit')
  await sees('all troop orders will be marked as read.')
  await press('Submit Order')
  await sees('Error could not submit recognition order')
})
