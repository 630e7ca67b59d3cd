/*
 * Checks which users each kind of account may list and change, and with which status the practice
 * server refuses the rest. Each test signs in first, because it starts with a fresh council and no
 * cookies.
 */
import { expect, test } from 'vitest'
import { userService } from '@/components/userManagement/userService'
import { usePractice } from './testing'

const server = usePractice()
const nothing = { district: [], cupboard: [], service_unit: [], troop: [], girl: [], role: [] }

test.each([
  ['council', '3', ['Council', 'Cupboard', 'Delivery Agent', 'District', 'Girl', 'Sales Rep', 'Service Unit', 'Troop'], true],
  ['district', '2', ['Cupboard', 'Delivery Agent', 'District', 'Girl', 'Service Unit', 'Troop'], true],
  ['serviceunit', '0', ['Girl', 'Service Unit', 'Troop'], false],
])('%s looks after its own part of the council', async (username, rights, roles, mayChange) => {
  await server.signInAs(username)
  expect((await userService.getUserOptions()).Permission).toBe(rights)
  const rows = await userService.getUsers(nothing)
  // Many rows share a role: the set keeps one of each, and sorting makes the order of the rows
  // irrelevant.
  expect([...new Set(rows.map(row => row.role))].sort()).toEqual(roles)
  const request = userService.toggleActiveState(rows.find(row => row.username === 'troop')!)
  // The same request is awaited either way: an answer for those with the right, a rejection for
  // the others.
  if (mayChange) expect(await request).toBe('María Núñez is inactive now.')
  else await expect(request).rejects.toMatchObject({ status: 400 })
})

test('a volunteer has no business with the list of users, and a district none with the council\'s staff', async () => {
  await server.signInAs('troop')
  await expect(userService.getUsers(nothing)).rejects.toMatchObject({ status: 400 })
  await server.signInAs('district')
  // Taken from the server's own data, since a district's list holds no council accounts.
  const council = server.practice.council.usersByName.get('council')!
  await expect(userService.deleteUser({ userIds: council.id, entityIds: 1 })).rejects.toMatchObject({ status: 404 })
})
