import type { AddressRecord } from '@/filters/address'

/** One person's contact, as the council's, troops' and girls' records hold it. */
export interface ContactRecord {
  first_name?: string | null
  middle_initial?: string | null
  last_name?: string | null
  email?: string | null
  address?: AddressRecord | null
  /** Digits only. */
  phone?: { work?: string | null, fax?: string | null, mobile?: string | null } | null
  /** `BvContact`: the names are required. */
  required?: boolean
  /** `VelTroopContact`: offers to create an account, and whether that is wanted. */
  can_create_account?: boolean
  create_account?: boolean
}

/** A field of the record or of one of its parts; what else is said here goes to its control. */
export interface ContactField {
  part?: 'address' | 'phone'
  key: string
  label: string
  name?: string
  /** Takes a whole line on a phone. */
  wide?: boolean
  [prop: string]: unknown
}

export const nameRule = { kind: 'name', pattern: /^[a-zA-ZÀ-ÿ\-'.\s]+$/, length: 50 } as const

export const firstName: ContactField = { key: 'first_name', label: 'First Name', ...nameRule }
export const lastName: ContactField = { key: 'last_name', label: 'Last Name', ...nameRule }
export const email: ContactField = { key: 'email', label: 'Email', kind: 'email', length: 100, wide: true }

export const addressRows: ContactField[][] = [
  [
    { part: 'address', key: 'street', label: 'Street', length: 100, wide: true },
    { part: 'address', key: 'suite', label: 'Suite', length: 100 },
  ],
  [
    { part: 'address', key: 'city', label: 'City', length: 50 },
    { part: 'address', key: 'state', label: 'State' },
    { part: 'address', key: 'zip', label: 'Zip', kind: 'zipMask' },
  ],
]

export const phoneRow = (props: Record<string, unknown>): ContactField[] => [
  { part: 'phone', key: 'work', label: 'Phone', ...props },
  { part: 'phone', key: 'fax', label: 'Fax', ...props },
  { part: 'phone', key: 'mobile', label: 'Mobile', ...props },
]
