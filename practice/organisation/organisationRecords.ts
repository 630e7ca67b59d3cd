/*
 * Supplies the council's office records: the listed councils, the delivery agents with their
 * contacts, the events, the delivery days and the preferences kept as plain text. The module
 * declaration gives these fields their types, and `records` has a function of the same name for
 * each to make its first value. Several of them read the council, for its id, its name or days
 * counted from it. `begin` then works on the stations that exist by that time.
 */
import type { Day } from '@/services/tools/days'
import type { Address } from '../council/data/placeNames'
import { day } from '../council/dates'
import { mapById } from '../council/ids'
import type { Council, Person, Switchable } from '../council/model'
import type { Records } from '../council/records'

/** A council as the administrators list it. Only one of them sells cookies here. */
export interface CouncilEntry extends Switchable {
  id: number
  name: string
  abbreviation: string
  website: string
  contact: Person
  /**
   * The preferences' form gets this from the council's own entry, as CreditCardKeysVerified.
   */
  hasCardKeys: boolean
}

export interface AgentContact extends Person { id: number, agentId: number, position: string }
export interface DeliveryAgent { id: number, name: string, shipTo: string, phone: string, address: Partial<Address> }
export interface CouncilEvent { id: number, text: string, start: number, end: number, description: string }

declare module '../council/model' {
  interface Council {
    councils: Map<number, CouncilEntry>
    deliveryAgents: Map<number, DeliveryAgent>
    agentContacts: Map<number, AgentContact>
    events: Map<number, CouncilEvent>
    /** What a record was called in each earlier season, by "type id". */
    archiveLinks: Map<string, Record<string, string>>
    /** The days on which stations can deliver. */
    deliveryWindow: { first: Day, last: Day }
    /** The preferences that nothing here acts on, by the names of their fields. */
    otherPreferences: Record<string, string>
  }
}

const byId = <T extends { id: number }>(...records: T[]) => mapById(records)

const person = (firstName: string, lastName: string, domain: string, address?: Partial<Address>): Person =>
  ({ firstName, lastName, email: `${firstName.toLowerCase()}@${domain}.example`, phone: '4065550170', address })

const place = (street: string, city: string, zip: string) => ({ street, city, state: 'MT', zip })

/**
 * The preferences' page looks up council.id here without a check, so the second entry must stay.
 * Its id has to differ from the fixed 0 and 2, since a Map holds one value for a key.
 */
const councils = (council: Council) => byId<CouncilEntry>(
  {
    id: 0,
    name: 'Administrators',
    abbreviation: 'ADM',
    website: '',
    hasCardKeys: false,
    contact: person('Ingrid', 'Keller', 'wrenfold'),
  },
  {
    id: council.id,
    // The name is read from the council and written back to it, so the two can't drift apart.
    // Object.assign runs the setter as well, and so renames the council.
    get name() { return council.name },
    set name(name) { council.name = name },
    abbreviation: 'SCC',
    website: 'https://silvercreek.example',
    hasCardKeys: true,
    contact: person('Denise', 'Okafor', 'silvercreek', place('12 Main Street', 'Silver Creek', '59011')),
  },
  {
    id: 2, name: 'Marrow Bay Council', abbreviation: 'MBC', website: '', hasCardKeys: false, inactive: true,
    contact: person('Lena', 'Hartley', 'marrowbay', place('4 Heron Way', 'Marrow Bay', '59041')),
  },
)

function event(council: Council, id: number, text: string, first: number, last: number, description: string): CouncilEvent {
  // The text has no offset, so Date reads it in the server's own time zone. With 3 and 4 an event
  // runs from the start of the first day to the last millisecond of the second.
  const time = (distance: number, clock: string) => new Date(`${day(council, distance)}T${clock}`).getTime()
  return { id, text, description, start: time(first, '00:00'), end: time(last, '23:59:59.999') }
}

export const records: Records = {
  councils,
  deliveryAgents: () => byId(
    {
      id: 41,
      name: 'Big Sky Freight',
      shipTo: '70412',
      phone: '4065550171',
      address: place('300 Depot Street', 'Silver Creek', '59011'),
    },
    {
      id: 42,
      name: 'Lindell Movers',
      shipTo: '70413',
      phone: '4065550172',
      address: place('8 Quarry Road', 'Port Lindell', '59035'),
    },
  ),
  agentContacts: () => byId(
    { id: 411, agentId: 41, position: 'Dispatcher', ...person('Rosa', 'Whitlock', 'bigsky') },
    { id: 412, agentId: 41, position: 'Driver', ...person('Sven', 'Lindqvist', 'bigsky') },
  ),
  events: council => byId(
    event(council, 91, 'Cookie Rally', 0, 0, 'At the fairground, from ten to two.'),
    event(council, 92, 'Volunteer Training', 3, 4, 'For first-time troop cookie managers.'),
  ),
  archiveLinks: () => new Map(),
  deliveryWindow: council => ({ first: day(council, 25), last: day(council, 45) }),
  // Texts as the form posts them: the '3' for the day of the week is Tuesday, as the page counts
  // from Sunday as 1.
  otherPreferences: () => ({
    InitialOrderGirls: 'true',
    PlannedOrderEnabled: 'true',
    TroopPlannedOrderDueDateTypeId: '1',
    TroopPlannedOrderDueDays: '2',
    TroopPlannedOrderDueDayOfWeek: '3',
    CupboardPlannedOrderDueDateTypeId: '0',
    GFC_InitialOrder: 'True',
    GFC_ReOrder: 'False',
    GFC_PlannedOrder: 'True',
  }),
}

/**
 * 41 must stay the id of one of the delivery agents above. An agent that a station had before is
 * overwritten.
 */
export function begin({ stations }: Council) {
  for (const station of stations.values()) station.agentId = 41
}
