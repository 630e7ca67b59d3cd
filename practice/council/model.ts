import type { Address } from './data/places'
import type { Product } from './data/productRange'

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

export interface Person { firstName: string, lastName: string, email: string, phone: string }

export interface District { id: number, name: string, units: ServiceUnit[] }
export interface ServiceUnit { id: number, name: string, district: District, troops: Troop[] }

export interface Troop {
  id: number
  /** Digits: troops are known by their number. */
  number: string
  level: number
  unit: ServiceUnit
  leader: Person
  girls: Girl[]
  stock: Packages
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

export interface Cupboard {
  id: number
  name: string
  /** Where a regular cupboard gets its cookies; a master cupboard has none. */
  master?: Cupboard
  district: District
  address: Address
  manager: Person
  stock: Packages
}

export interface Station { id: number, name: string, address: Address }

export interface User extends Person {
  id: number
  username: string
  password: string
  active: boolean
  fax?: string
  mobile?: string
  address?: Partial<Address>
  /** A data address, or the path of one of the server's pictures. */
  picture?: string
  roles: Role[]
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
  mail: Mail[]
}

/** Each area adds its own records to this, in its `…Records.ts`. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface Council extends CouncilCore {}
