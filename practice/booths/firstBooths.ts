/*
 * Fills a council with booths to practise on: the council's own booths with open slots, then a
 * handful of reservations in different states for its first two troops. All random values come
 * from one seeded generator, so the order of the calls decides which place each booth gets. The
 * council's booths must be made first, because the bookings further down pick them by index and
 * count on the type that the index gave them.
 */
import type { ReservationStatus } from '@/components/booths/boothTypes'
import { streets, towns } from '../council/data/placeNames'
import { day } from '../council/dates'
import type { Council, Person, Troop } from '../council/model'
import { seeded } from '../council/random'
import { addBooth, addSlot, contactOf, reserve } from './boothBook'
import type { Booth } from './boothRecords'

const stores = [
  'Miller\'s Market', 'Big Sky Hardware', 'Corner Pharmacy', 'Prairie Mall', 'Hansen Feed & Seed', 'Depot Books',
  'Valley Grocers', 'Starlight Cinema', 'Riverside Garden Center', 'Summit Outfitters', 'Farmers\' Market', 'Lakeview Lanes',
]
const spots = ['Main entrance', 'By the carts', 'Lobby', 'North door, under the awning', '']
const hours = [['10:00', '12:00'], ['12:00', '14:00'], ['14:00', '16:00']] as const
const staff: Person = { firstName: 'Denise', lastName: 'Okafor', email: 'booths@silvercreek.example', phone: '4065550100' }
const manager: Person = { firstName: 'Walt', lastName: 'Pruitt', email: 'walt@stores.example', phone: '4065550177' }

/** The council's booths with slots in the coming weeks, and what its first two troops have there and elsewhere. */
export function beginBooths(council: Council) {
  const { int, pick } = seeded(2001)
  // The shift is at most 0.009 degrees in latitude and 0.014 in longitude, under a mile each way,
  // so a booth stays near its town when isWithin measures distances. toFixed cuts off the noise of
  // the addition and Number turns the text back into a number.
  const place = (town: typeof towns[number] = towns[0]) => ({
    street: `${int(2, 980)} ${pick(streets)}`,
    suite: '',
    city: town.name,
    state: 'MT',
    zip: town.zip,
    latitude: Number((town.latitude + int(-90, 90) / 10_000).toFixed(4)),
    longitude: Number((town.longitude + int(-140, 140) / 10_000).toFixed(4)),
  })
  // A small council gets 12 booths with 6 days of 3 slots, 216 in all. A large one gets 500 booths
  // but only 2 days each, which makes 3000 slots instead of 9000.
  const isLarge = council.troops.size > 1000
  const days = (isLarge ? [7, 14] : [6, 7, 13, 14, 34, 35]).map(distance => day(council, distance))

  const booths = Array.from({ length: isLarge ? 500 : stores.length }, (_, i) => {
    // Keeps repeated names apart: booth 0 is "Miller's Market", booth 12 has round 1 and becomes
    // "Miller's Market 2". The remainders of i settle the rest, so booths 2, 5, 8 and 11 are
    // lottery booths, and 1, 2, 5 and 9 are the premium ones among the first twelve.
    const round = Math.floor(i / stores.length)
    const booth = addBooth(council, {
      store_name: stores[i % stores.length]! + (round ? ` ${round + 1}` : ''),
      location_information: spots[i % spots.length],
      address: place(i < 8 ? towns[0] : pick(towns)),
      type: i % 3 === 2 ? 'LOTTERY' : 'FCFS',
      premium: i % 4 === 1 || i === 2,
      active: i !== 11,
      primary_contact: contactOf('Council', staff),
      location_contact: i % 2 ? null : contactOf('Store manager', manager),
      notes: { troop: i % 2 ? '' : 'Bring your own table. Please keep the doors clear.', restricted: '' },
    })
    for (const date of days) for (const [start_time, end_time] of hours) addSlot(council, booth, { date, start_time, end_time })
    return booth
  })
  // The cast promises two troops, so the council's troops must be there before this runs. A Map
  // keeps its order of insertion, so these are the first two that were added.
  const [troop, neighbour] = [...council.troops.values()] as [Troop, Troop]
  const { id, name } = troop.unit.district
  booths[4]!.heldFor = { role: 'DISTRICT', id, description: name, expiry_date: day(council, 10) }

  const book = (booth: Booth, distance: number, status: ReservationStatus) => {
    // The regular hours end at 16:00, so this extra slot never overlaps one of them. A negative
    // distance puts it in the past.
    const slot = addSlot(council, booth, { date: day(council, distance), start_time: '16:00', end_time: '18:00' })
    // A troop's own booth is booked for its owner, a council booth for the first troop.
    return reserve(council, booth.troop ?? troop, slot, status)
  }
  const own = (store_name: string, type: Booth['type'], owner = troop) => addBooth(council, {
    store_name,
    type,
    troop: owner,
    shared: type === 'TROOP_SECURED',
    address: place(),
    primary_contact: contactOf('TroopLeader', owner.leader),
  })

  book(booths[0]!, -7, 'APPROVED')
  book(booths[2]!, -3, 'WIN')
  book(booths[1]!, 5, 'APPROVED')
  // The booth itself stays FCFS. Only the reservation changes its type, which moves it from the
  // fcfs figures to council_reservations in the KPIs.
  book(booths[3]!, 9, 'APPROVED').type = 'COUNCIL_RESERVED'
  book(booths[5]!, 13, 'REQUESTED')
  const hall = own('St. Anne\'s Parish Hall', 'TROOP_SECURED')
  book(hall, 8, 'APPROVED')
  book(hall, 15, 'PENDING')
  book(own('Online Booth', 'VIRTUAL_DELIVERY'), 0, 'APPROVED')
  book(own('School Parking Lot', 'VIRTUAL_PICK_UP'), 4, 'APPROVED')
  const rink = own('Silver Creek Ice Rink', 'TROOP_SECURED', neighbour)
  book(rink, 10, 'PENDING')
  book(rink, 11, 'DENIED')
}
