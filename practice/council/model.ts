import type { Day } from '@/services/tools/days'
import type { Address } from './data/placeNames'
import type { Product } from './data/productRange'
import type { Right } from './rights'

export type RoleName =
  'Girl' | 'Troop' | 'Service Unit' | 'District' | 'Cupboard' | 'Delivery Agent' | 'Council' | 'Sales Rep' | 'Admin'

/** What the server would send out. `GET /practice/mail` lists it, so that the link in it can be followed. */
export interface Mail {
  to: string
  subject: string
  text: string
  /** The address in the app that it leads to, from "#" on. */
  link?: string
}

/** Packages by product id. */
export type Packages = Record<number, number>

export interface Person {
  firstName: string
  lastName: string
  email: string
  phone: string
  fax?: string
  mobile?: string
  address?: Partial<Address>
}

/** What the office can switch off. It stays in its lists, and nobody else is offered it. */
export interface Switchable { inactive?: boolean }

export interface District extends Switchable { id: number, name: string, units: ServiceUnit[], contact?: Person }
export interface ServiceUnit extends Switchable { id: number, name: string, district: District, troops: Troop[], contact?: Person }

export interface Troop extends Switchable {
  id: number
  /** Digits: troops are known by their number. */
  number: string
  level: number
  unit: ServiceUnit
  leader: Person
  girls: Girl[]
  stock: Packages
  /** A troop that the office adds has no last season. */
  soldLastSeason?: boolean
  /** Where the office has said whether it owes money. */
  owing?: boolean
  /** Once its volunteers have set the days of its sale. */
  virtualBooth?: { start: Day, end: Day, delivers: boolean }
}

export interface Girl {
  id: number
  firstName: string
  lastName: string
  nickName: string
  grade: number
  troop: Troop
  caregiver: Person
  stock: Packages
  /** Ids of the size lists. */
  sizes?: { apparel?: number, sock?: number }
  /** Customers of her link may let her deliver. */
  deliversForLink?: boolean
  /** As a user's. */
  picture?: string
}

/** A time at which cookies can be picked up, in minutes after midnight. */
export interface PickUpSlot { day: Day, start: number, end: number }

export interface Cupboard extends Switchable {
  id: number
  name: string
  /** Where a regular cupboard gets its cookies; a master cupboard has none. */
  master?: Cupboard
  district: District
  address: Address
  manager: Person
  stock: Packages
  slots: PickUpSlot[]
  /** The ids of the service units that it serves. */
  units: Set<number>
  /** The most that a troop may plan in one order. */
  orderLimit?: { unit: 'CASES' | 'PACKAGES', amount: number }
}

/** A station's hours on one day of the week, in minutes after midnight. */
export interface StationDay {
  open: boolean
  first: number
  last: number
  breaks: { start: number, end: number }[]
  /** Minutes from one appointment to the next. */
  length: number
  lanes: number
}

export interface Station extends Switchable {
  id: number
  name: string
  address: Address
  manager: Person
  agentId?: number
  receivingDay: Day
  /** Troops book an appointment there, from the opening to the closing day. */
  schedulable: boolean
  openingDay: Day
  closingDay: Day
  maximumCases: number
  maximumLanes: number
  breaks: number
  confidential: boolean
  /** From Sunday on. */
  week: StationDay[]
  /** Set by who books one: from then on only lanes can be added. */
  hasAppointments?: boolean
  /** The ids of those that get their cookies there. */
  units: Set<number>
  cupboards: Set<number>
}

export interface User extends Person {
  id: number
  username: string
  password: string
  active: boolean
  /** A data address, or the path of one of the server's pictures. */
  picture?: string
  roles: Role[]
  /** Her council decides what each role may do. */
  council: Pick<CouncilCore, 'roleRights'>
  /** The role that the user has chosen last. */
  role?: Role
  mayImpersonate: boolean
  /** After too many wrong passwords, until the office unlocks it. */
  locked?: boolean
  /** Wrong passwords since the last right one. */
  misses?: number
}

/** A user's right to act as something: for the council itself there is nothing below it. */
export interface Role {
  id: number
  name: RoleName
  user: User
  district?: District
  unit?: ServiceUnit
  cupboard?: Cupboard
  troop?: Troop
  girl?: Girl
  position?: string
  /** What the office has decided for it, by right or report; the rest follows what the role may. */
  permissions?: Record<string, 'Inherit' | 'Deny' | 'Grant'>
}

/** What all areas stand on. */
export interface CouncilCore {
  id: number
  name: string
  timeZone: string
  now: () => Date
  products: Product[]
  districts: Map<number, District>
  units: Map<number, ServiceUnit>
  troops: Map<number, Troop>
  girls: Map<number, Girl>
  cupboards: Map<number, Cupboard>
  stations: Map<number, Station>
  users: Map<number, User>
  usersByName: Map<string, User>
  roles: Map<number, Role>
  roleRights: Record<RoleName, readonly Right[]>
  mail: Mail[]
}

/** Each area adds its own records to this, in its `…Records.ts`. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface Council extends CouncilCore {}
