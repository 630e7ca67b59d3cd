/*
 * Calls the search service against a practice server, signed in as different roles, and checks
 * both what comes back and which requests were sent. The differing counts show that the server
 * limits each role's view, as the queries are the same.
 */
import { expect, test } from 'vitest'
import { usePractice } from '@practice/testing/usePractice'
import { messages } from '@/platform/messages'
import { velSearchService, type OrganizationSearchQuery } from './velSearchService'

const server = usePractice()
/**
 * Empty text and empty lists narrow nothing, so a test names only what matters to it.
 */
const query = (more: Partial<OrganizationSearchQuery>): OrganizationSearchQuery =>
  ({ type: 'TROOP', query: '', district: [], cupboard: [], service_unit: [], ...more })
const names = async (more: Partial<OrganizationSearchQuery>) =>
  (await velSearchService.postOrganizationsSearch(query(more))).map(hit => hit.description)

test('a search names the council only when it is told one', async () => {
  await server.signInAs('council')
  const own = await velSearchService.postOrganizationsSearch(query({}))
  const named = await velSearchService.postOrganizationsSearch(query({}), 1)
  // A council of '0' still goes into the address; only a missing one falls back to the address
  // without a council.
  const other = await velSearchService.postOrganizationsSearch(query({}), '0')
  expect(server.requests.map(request => request.path)).toEqual([
    '/webapi/api/organizations/search', '/webapi/api/organizations/search/1', '/webapi/api/organizations/search/0',
  ])
  expect([own.length, named.length, other]).toEqual([24, 24, []])
})

// The counts stand in the order districts, service units, troops, cupboards.
test.each([
  ['council', 2, 6, 24, 8],
  ['district', 1, 3, 12, 4],
  ['serviceunit', 1, 1, 4, 4],
  ['troop', 1, 1, 1, 4],
])('%s finds what it may see', async (user, ...counts) => {
  await server.signInAs(user)
  const found = await Promise.all((['DISTRICT', 'SERVICE_UNIT', 'TROOP', 'CUPBOARD'] as const).map(type => names({ type })))
  expect(found.map(list => list.length)).toEqual(counts)
})

test('a transfer reaches the neighbours\' troops, but never their girls', async () => {
  await server.signInAs('troop')
  // Without transfer the same troop finds only one.
  expect(await names({ transfer: true })).toHaveLength(12)
  expect((await velSearchService.getOrganizationsDetails(1002, 'TROOP')).troop_name).toBe('40002')
  const [girl] = server.practice.council.troops.get(1002)!.girls
  await expect(velSearchService.getUserDetails(girl!.id)).rejects.toMatchObject({ status: 404 })
  const own = server.practice.council.troops.get(1001)!.girls
  // Even with transfer set, the search for girls stays within the own troop.
  expect(await velSearchService.postUsersSearch(query({ type: 'GIRL', transfer: true }))).toHaveLength(own.length)
})

test('a refused search says why, once', async () => {
  await server.signInAs('norole')
  await expect(velSearchService.getOrganizationsDetails(1001, 'TROOP')).rejects.toMatchObject({ status: 400 })
  expect(messages.text).toBe('Please choose a user account first. ')
  // Matching the whole array also proves that the refused request was not repeated.
  expect(server.requests).toMatchObject([{ path: '/webapi/api/organizations/1001', query: { organization_type: 'TROOP' } }])
})
