import { expect, test } from 'vitest'
import { FilledIn } from './FilledIn'
import { PerChoice } from './PerChoice'

test('each choice finds again what was entered under it', () => {
  const codes = new PerChoice<string>(1)
  expect([codes.turnTo(2, 'S, M, L'), codes.turnTo('1', '36-38'), codes.turnTo(2, 'S, M')]).toEqual([undefined, 'S, M, L', '36-38'])
})

test('what was filled in is taken back, and what was changed since stays', () => {
  const customer = { name: '', street: 'Elm Street 4', phone: '' }
  const known = new FilledIn()
  known.fill(customer, { name: 'Ann' })
  known.fill(customer, { name: 'Anna', street: 'Oak Road 1', phone: '5550100' })
  customer.phone = '5550177'
  known.takeBack()
  expect(customer).toEqual({ name: '', street: 'Elm Street 4', phone: '5550177' })
  customer.name = 'Anna'
  known.takeBack()
  expect(customer.name).toBe('Anna')
})
