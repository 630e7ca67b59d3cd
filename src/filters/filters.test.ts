/*
 * Checks the filters that turn stored values into text for the screen, and those that pick or
 * rename parts of records. Expected results stand beside their inputs, with empty and missing
 * values among them. The filters are plain functions, except that one reads `CONFIG` and the
 * renaming ones change the record they are given.
 */
import { expect, test } from 'vitest'
import { CONFIG } from '@/app/config'
import { stationAddress, velAddressFormatter } from './address'
import { velPhoneFilter } from './phone'
import { velIsNotZero, velOnlineCookieFilter, velRoundDown } from './quantities'
import { subEmptyValue, toCamelCase, toDelimiterCase } from './recordFilters'
import { velStandardTime } from './time'

// What is behind the sixth digit goes after the hyphen, however long, so eleven digits end in
// "01234". A text with any other character comes back untouched, blanks included.
test.each([
  ['5550101234', '(555) 010-1234'],
  [5550101234, '(555) 010-1234'],
  [' +5550101234 ', '(555) 010-1234'],
  ['15550101234', '(155) 501-01234'],
  ['+1 555 010 1234', '+1 555 010 1234'],
  ['555-010-1234 ', '555-010-1234 '],
  ['', ''],
  [' ', ' '],
  [0, ''],
  [undefined, ''],
])('phone %j', (phone, expected) => {
  expect(velPhoneFilter(phone)).toBe(expected)
})

test.each([
  ['10:41', 'AM', '10:41', '10:41 AM'],
  ['14:30:00', 'PM', '02:30', '2:30 PM'],
  ['00:05', 'AM', '12:05', '12:05 AM'],
  ['', '', '', ''],
  ['soon', '', '', ''],
])('time %j', (time, period, digits, whole) => {
  expect([velStandardTime(time, 'periods'), velStandardTime(time, 'noPeriods'), velStandardTime(time)]).toEqual([period, digits, whole])
})

test('addresses show what they have', () => {
  const addresses = [
    { street: '12 Elm St', suite: '4', city: 'Fernhill', state: 'OR', zip: '97000' },
    { city: 'Fernhill', zip: '97000' },
    {},
    undefined,
  ]
  expect(addresses.map(velAddressFormatter))
    .toEqual(['12 Elm St 4, Fernhill, OR, 97000', 'Fernhill, 97000', '(unavailable)', '(unavailable)'])
  // State and zip are joined before the commas are set, so a missing state leaves just the zip
  // there.
  expect(addresses.map(stationAddress))
    .toEqual(['12 Elm St 4, Fernhill, OR 97000', 'Fernhill, 97000', '(unavailable)', '(unavailable)'])
})

test('quantities', () => {
  expect([2.9, '7.5', 0, '', undefined].map(velRoundDown)).toEqual([2, 7, 0, 0, 0])
  expect(velIsNotZero([{ quantity: 1 }, { quantity: 0 }, { quantity: -1 }])).toEqual([{ quantity: 1 }])
  expect(velIsNotZero(undefined)).toBe(false)
})

test('an online order lists what is sold online and what was ordered all the same', () => {
  // The filter reads this at each call. CS drops out although two were ordered, because quantity
  // counts only for what isn't sold online.
  CONFIG.notShownOnline = 'CS'
  const cookies = [
    { shortName: 'TM', availableOnline: true, quantity: 0 },
    { shortName: 'CS', availableOnline: true, quantity: 2 },
    { shortName: 'CC', availableOnline: false, quantity: 1 },
    { shortName: 'PB', availableOnline: false, quantity: 0 },
  ]
  expect(velOnlineCookieFilter(cookies).map(cookie => cookie.shortName)).toEqual(['TM', 'CC'])
})

test('records change their keys at every depth', () => {
  // A function, as renaming changes the record in place: the comparison below needs a fresh one.
  const server = () => ({ troop_id: 7, size_2: null, girls: [{ first_name: 'Ada' }] })
  const app = toCamelCase(server())
  expect(app).toEqual({ troopId: 7, size_2: null, girls: [{ firstName: 'Ada' }] })
  expect(toDelimiterCase(app)).toEqual(server())
  expect([subEmptyValue(0, 5), subEmptyValue('', 'x'), subEmptyValue(null, 'x'), subEmptyValue(undefined)]).toEqual([0, '', 'x', ''])
})
