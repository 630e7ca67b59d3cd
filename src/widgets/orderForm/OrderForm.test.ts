/*
 * Checks that each right from the server turns on its own button and no other, through
 * `processActions` alone, with nothing mounted or requested.
 */
import { expect, test } from 'vitest'
import { OrderForm } from './OrderForm'

test.each([
  ['saveable', 'canSave'],
  ['submittable', 'canSubmit'],
  ['approvable', 'canApprove'],
  ['unsubmittable', 'canUnsubmit'],
  ['deletable', 'canDelete'],
])('an order that is only %s has only the button of %s', (right, button) => {
  // The kind names all five buttons, since `canApprove` isn't among the default ones.
  const order = new OrderForm({
    path: 'damaged',
    type: 'DAMAGED',
    title: '',
    name: '',
    fields: {},
    unit: () => 'PACKAGES',
    buttons: ['canSave', 'canSubmit', 'canApprove', 'canUnsubmit', 'canDelete'],
  })
  order.processActions({ [right]: true })
  expect(Object.entries(order.actions).filter(([, isShown]) => isShown)).toEqual([[button, true]])
})
