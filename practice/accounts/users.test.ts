/*
 * Signs in as several of the practice council's users and checks who may see and change which
 * accounts. Most requests go through the application's own services, some straight through fetch
 * where a form or an invitation is posted. The tests also read and prepare the council's records
 * through server.practice, and so rely on its ready-made users such as "troop", "several" and
 * "girl".
 */
import { expect, test } from 'vitest'
import { userService } from '@/components/accounts/userManagement/userService'
import { dataService } from '@/services/requests/dataService'
import { addUser } from '../council/addUser'
import { invite } from './invitationRecords'
import { usePractice } from '../testing/usePractice'

const server = usePractice()
/**
 * Empty lists set no limit in the filter, so getUsers returns all that the signed-in role looks
 * after.
 */
const nothing = { district: [], cupboard: [], service_unit: [], troop: [], girl: [], role: [] }

test.each([
  ['council', '3', ['Council', 'Cupboard', 'Delivery Agent', 'District', 'Girl', 'Sales Rep', 'Service Unit', 'Troop'], true],
  ['district', '2', ['Cupboard', 'Delivery Agent', 'District', 'Girl', 'Service Unit', 'Troop'], true],
  ['serviceunit', '0', ['Girl', 'Service Unit', 'Troop'], false],
])('%s looks after its own part of the council', async (username, rights, roles, mayChange) => {
  await server.signInAs(username)
  expect((await userService.getUserOptions()).Permission).toBe(rights)
  const rows = await userService.getUsers(nothing)
  expect([...new Set(rows.map(row => row.role))].sort()).toEqual(roles)
  // The service unit sees this row as well, but its rights are 0, so managing refuses before the
  // role is looked up.
  const request = userService.toggleActiveState(rows.find(row => row.username === 'troop')!)
  if (mayChange) expect(await request).toBe('María Núñez is inactive now.')
  else await expect(request).rejects.toMatchObject({ status: 400 })
})

test('a volunteer has no business with the list of users, and a district none with the council\'s staff', async () => {
  await server.signInAs('troop')
  await expect(userService.getUsers(nothing)).rejects.toMatchObject({ status: 400 })
  await server.signInAs('district')
  const council = server.practice.council.usersByName.get('council')!
  // A district has the bit for changing users and gets past managing; it is roleBy that finds
  // nothing for it, hence 404 and not 400.
  await expect(userService.deleteUser({ userIds: council.id, entityIds: 1 })).rejects.toMatchObject({ status: 404 })
})

test('an account that has roles elsewhere too is the council\'s', async () => {
  const { council } = server.practice
  const user = council.usersByName.get('several')!
  // A Council role lies in no district. The district still finds the row through the account's
  // other roles, but no longer looks after all of them.
  user.roles.push({ id: 1, name: 'Council', user })
  invite(council, user)
  await server.signInAs('district')
  const row = (await userService.getUsers(nothing)).find(({ username }) => username === 'several')!
  expect(await userService.toggleActiveState(row)).toMatchObject({ StatusCode: -1 })
  // The invitation's token would open the whole account, so it must not show up for somebody who
  // looks after a part of it.
  expect(await dataService.get(`/ported/user/getregistrationlinks?id=${user.id}`, { page: true })).not.toContain(user.invitation!.token)
})

test('the office can save a girl who has a short name, and correct the address with which a volunteer will sign in', async () => {
  const { usersByName } = server.practice.council
  const save = async (changes: Record<string, string>) => {
    // The changes are spread last, so they could replace the names too.
    const person = { FirstName: 'Ana', LastName: 'Paz', ...changes }
    return (await fetch('/ported/user/save', { method: 'POST', body: new URLSearchParams(person) })).json()
  }
  await server.signInAs('council')
  const { id, role } = usersByName.get('girl')!
  const girl = { UserID: String(id), UserTypeId: '6', OldEntityID: '10001', EntityId: '10001', RoleId: 'Girl', Username: 'girl' }
  // The array is filled from left to right: the name is read only after the save has been awaited.
  expect([await save(girl), role!.user.firstName]).toMatchObject([{ StatusCode: 0 }, 'Ana'])

  const volunteer = { UserTypeId: '4', EntityId: '1002', RoleId: 'Troop Leader' }
  // Without a UserID this makes a new account, which is then found under its address as username.
  await save({ ...volunteer, Email: 'ana@mial.example' })
  const waiting = usersByName.get('ana@mial.example')!
  await save({ ...volunteer, UserID: String(waiting.id), OldEntityID: '1002', Email: 'ana@mail.example' })
  // Compares identity: the same account must have moved to the new address, rather than a second
  // one being made.
  expect(usersByName.get('ana@mail.example')).toBe(waiting)
})

test.each([[true, 204], [false, 404]])('an invited account can be completed while it is active: %s', async (active, status) => {
  const { council } = server.practice
  const ana = { firstName: 'Ana', lastName: 'Paz', email: 'a+b@c.io', phone: '' }
  const user = addUser(council, ana.email, ana, [{ name: 'Sales Rep' }], { active })
  invite(council, user)
  const { token } = user.invitation!
  const data = { token, password: 'cookies1', phone: '4065550100', avatar: '' }
  expect((await fetch('/webapi/api/registration', { method: 'POST', body: JSON.stringify(data) })).status).toBe(status)
  // A completed registration uses up the invitation; a refused one must leave it in place.
  expect(!user.invitation).toBe(active)
})
