/*
 * Pins down the exact text of map requests: the signature for a path and a key, and the query that
 * `pictureQuery` builds from places. Queries are compared whole, so the order of their parameters
 * counts too.
 */
import { expect, test } from 'vitest'
import { signature } from '@/platform/mapsPicture'
import { pictureQuery, type PictureProps } from './places'

test('signs as the map service\'s own published example', async () => {
  expect(await signature('/maps/api/geocode/json?address=New+York&client=clientID', 'vNIXE0xscrmjlyV-12Nj_BvUPaw='))
    .toBe('chaRF2hTJKOScPr-RQCEhZbSzIE=')
})

/**
 * A premium lottery booth gets the purple marker with the label P.
 */
const booth = { latitude: 40.1, longitude: -75.2, type: 'LOTTERY', premium: true }

// The centre is the first marker with a position, unless `lat` and `lng` name one. Any type but
// exactly "LOTTERY" turns green, so "fcfs" does too.
test.each<[string, PictureProps, string | undefined]>([
  ['a place', { lat: 40.1, lng: '-75.2' }, 'center=40.1,-75.2&zoom=14&size=640x640&scale=2&markers=color:blue|40.1,-75.2'],
  [
    'one booth',
    { markers: booth, imageWidth: '300' },
    'center=40.1,-75.2&zoom=14&size=300x640&scale=2&markers=color:purple|label:P|40.1,-75.2',
  ],
  ['several, of which one has no position', { markers: [{ latitude: 1 }, { ...booth, type: 'fcfs', premium: false }, booth] },
    'center=40.1,-75.2&zoom=14&size=640x640&scale=2&markers=color:green|40.1,-75.2&markers=color:purple|label:P|40.1,-75.2'],
  ['a place beside an empty list', { lat: 1, lng: 2, markers: [] }, 'center=1,2&zoom=14&size=640x640&scale=2&markers=color:blue|1,2'],
  ['no position', { lat: '', lng: '', markers: [{ latitude: 'N/A&key=1', longitude: 2 }] }, undefined],
])('asks for a picture of %s', (_, props, query) => {
  expect(pictureQuery(props)).toBe(query)
})
