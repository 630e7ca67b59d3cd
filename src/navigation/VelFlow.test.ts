/*
 * Checks when `VelFlow` shows the form in its slot and when a message of the server stands in its
 * place. The route's `orderId` and the `flow` prop decide whether the server is asked, so the
 * tests vary both and look at the shown text and the request log.
 */
import { beforeEach, expect, test } from 'vitest'
import { press, sees, seesNoMore, show } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { createState, state } from '@/app/state'
import VelFlow from './VelFlow.vue'

const server = usePractice()
const check = '/webapi/api/orders/init'
/**
 * The markup shows whether the message is rendered as HTML: `text()` would contain "<b>" if the
 * tags were printed as they are.
 */
const closed = { actions: { message: '<b>The sale has ended.</b>' } }

beforeEach(async () => {
  createState([{ name: 'app.test', routes: [{ name: 'order', url: '/order/:orderId', screen: async () => ({ default: {} }) }] }])
  await state.go('order')
  await server.signInAs('troop')
})

const open = (flow?: string) => show(VelFlow, { props: { flow, title: 'Damaged Order' }, slots: { default: 'The form' } })

test('a new order waits for the server\'s leave, a stored one and other screens don\'t', async () => {
  // The status is 200, so it is the message in the body that keeps the form away, not a failed
  // request.
  server.practice.failNext(check, 200, closed)
  const page = open('RESTOCK')
  expect(page.text()).toBe('Damaged OrderLoading')
  await sees(/Damaged Order.*The sale has ended\./)
  expect(page.text()).not.toMatch(/The form|<b>/)
  page.unmount()

  // Emptied after the first check, so that the last line proves that neither the other flow nor
  // the stored order 7 asks the server.
  server.requests.length = 0
  expect(open('directShip').text()).toBe('The form')
  await state.go('order', { orderId: 7 })
  expect(open('RESTOCK').text()).toBe('The form')
  expect(server.requests).toEqual([])
})

test('a flow that is known later takes the form away, and the next one gives it back', async () => {
  server.practice.failNext(check, 200, closed)
  const page = open()
  expect(page.text()).toBe('The form')
  await page.setProps({ flow: 'TROOP_DAMAGED' })
  await sees('The sale has ended.')
  // The page stays mounted, so the refusal of the previous flow must be dropped when the prop
  // changes.
  await page.setProps({ flow: 'TRANSFER' })
  await sees('The form')
  await seesNoMore('The sale has ended.')
})

test('without an answer the user can try again', async () => {
  server.practice.failNext(check, 500)
  open('RESTOCK')
  await sees('An error has occurred. Please try again.')
  const { entry } = state
  await press('Try Again')
  // Trying again enters the same screen afresh, which raises the count by one.
  await eventually(() => expect(state.entry).toBe(entry + 1))
})
