/*
 * Posts to the organisation routes as a signed-in district, service unit or cupboard and compares
 * the response status alone. Each row holds the user, the address below /ported/, the JSON body
 * and the expected status.
 */
import { expect, test } from 'vitest'
import { usePractice } from '../testing/usePractice'

const server = usePractice()
const given = (id: number, item: number) => ({ id: String(id), assignmentSubject: 'Troops', subjectIds: [String(item)] })

// District 11 has the service units 101 to 103 with the troops 1001 to 1012; the cupboard is 502.
test.each([
  ['district', 'assignserviceunit/assignitems', given(102, 1001), 200],
  ['district', 'assignserviceunit/assignitems', given(104, 1001), 404],
  ['district', 'assignserviceunit/assignitems', given(102, 1013), 404],
  ['serviceunit', 'assignserviceunit/assignitems', given(101, 1005), 400],
  ['district', 'serviceunit/delete?id=101', {}, 400],
  ['cupboard', 'deliverystation/delete?id=802', {}, 200],
  ['cupboard', 'deliverystation/toggleactivestate?id=802', {}, 200],
  ['cupboard', 'deliverystation/delete?id=801', {}, 404],
  ['cupboard', 'deliverystation/toggleactivestate?id=801', {}, 404],
])('%s at %s with %j: %s', async (username, address, body, status) => {
  // With cupboard 502 as its one keeper and no units, station 802 is among that cupboard's
  // stations and meets neither the unit nor the cupboard obstacle to deletion.
  Object.assign(server.practice.council.stations.get(802)!, { cupboards: new Set([502]), units: new Set() })
  await server.signInAs(username)
  expect((await fetch(`/ported/${address}`, { method: 'POST', body: JSON.stringify(body) })).status).toBe(status)
})
