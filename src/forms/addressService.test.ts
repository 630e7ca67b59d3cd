/*
 * Checks against the practice server that the address is posted unchanged and the answer is handed
 * back.
 */
import { expect, test } from 'vitest'
import { usePractice } from '@practice/testing/usePractice'
import { velAddressService } from './addressService'

const server = usePractice()

test('an address goes out as it is, and its place comes back', async () => {
  const [address, place] = [{ street: '12 Elm St', zip: '59044' }, { latitude: 45.7, longitude: -108.8 }]
  // To be set before the call: the next request to this path gets status 200 and `place`.
  server.practice.failNext('/webapi/api/booths/', 200, place)
  expect(await velAddressService.postGeoData(address)).toEqual(place)
  expect(server.requests).toMatchObject([{ method: 'POST', path: '/webapi/api/booths/', body: address }])
})
