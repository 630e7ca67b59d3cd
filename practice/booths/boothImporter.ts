/*
 * Turns the lines of an uploaded sheet into booths and time slots. For each line, take reads the
 * time first, then looks for a known booth or adds one, and last adds the slot if the maker may
 * edit the booth and the time is free.
 */
import type { BoothTime } from '@/components/booths/boothTypes'
import { fromClock, type ClockTime } from '@/components/booths/parts/clock'
import { toServerTime } from '@/services/tools/minutes'
import type { Council, Role } from '../council/model'
import { bad, filled, readCellDay, type Importer } from '../office/uploads/importers'
import { readSheet, type Line } from '../office/uploads/readTables'
import { addBooth, addSlot, checkedPlace, contactOf, isFreeAt, mayEdit } from './boothBook'

const isYes = (text = '') => /^(yes|true|1)$/i.test(text)

/** A workbook keeps a time as its share of the day; as a text it is "2:30 PM" or "14:30". */
function readCellTime(text = '') {
  // Rounding to whole minutes absorbs the fraction's inexactness: 0.6041666667 times 1440 is a
  // little over 870 and becomes 870.
  if (/^0\.\d+$/.test(text)) return toServerTime(Math.round(Number(text) * 24 * 60))
  const [, time, period] = /^((?:0?[1-9]|1[0-2]):[0-5]\d) ?(AM|PM)$/.exec(text.toUpperCase()) ?? []
  if (time) return fromClock({ time, period } as ClockTime)
  // Padding turns "9:05" into "09:05", which the text comparisons in timeIn and isFreeAt need.
  return /^([01]?\d|2[0-3]):[0-5]\d$/.test(text) ? text.padStart(5, '0') : undefined
}

function timeIn(line: Line): BoothTime | undefined {
  // Only a line that lacks all three is a mere place; with any one of them, both times are
  // required.
  if (!line.Date && !line['Start Time'] && !line['End Time']) return
  const date = readCellDay(line.Date) ?? bad('The date is not valid.')
  const start_time = readCellTime(line['Start Time']) ?? bad('The start time is not valid.')
  const end_time = readCellTime(line['End Time']) ?? bad('The end time is not valid.')
  if (start_time >= end_time) bad('The end time must be after the start time.')
  return { date, start_time, end_time }
}

const placeIn = (line: Line) => checkedPlace({
  store_name: filled(line, 'Store Name'),
  location_information: line.Location ?? '',
  address: {
    street: filled(line, 'Address'),
    suite: '',
    city: filled(line, 'City'),
    state: filled(line, 'State'),
    zip: filled(line, 'Zip'),
  },
})

/**
 * City and zip aren't compared, and a troop's own booth never matches.
 */
const knownBooth = (council: Council, line: Line) => [...council.booths.values()]
  .find(({ troop, store_name, address }) => !troop && store_name === line['Store Name'] && address.street === line.Address)

/** A line names a place, which is added if it is new, and may give it a time. Location, Premium and Lottery are optional. */
export const boothImporter = (maker: Role): Importer => ({
  typeId: 0,
  read: readSheet,
  columns: ['Store Name', 'Address', 'City', 'State', 'Zip'],
  key: ['Store Name', 'Address', 'Date', 'Start Time'],
  take(council, line) {
    // Comes before addBooth, so that a bad time doesn't leave a new booth behind.
    const time = timeIn(line)
    const known = knownBooth(council, line)
    if (known && !time) bad('This booth exists already.')
    // For a known booth, the line's Lottery and Premium are ignored.
    const booth = known ?? addBooth(council, {
      ...placeIn(line),
      type: isYes(line.Lottery) ? 'LOTTERY' : 'FCFS',
      premium: isYes(line.Premium),
      primary_contact: { ...contactOf(maker.name, maker.user), show_when_scheduling: false },
      maker,
    })
    if (!time) return
    // A booth added just now passes this check and the next, as it has this maker and no slots.
    if (!mayEdit(maker, booth)) bad('You may not change this booth.')
    if (!isFreeAt(booth, time)) bad('The booth has this time already.')
    addSlot(council, booth, time)
  },
})
