/*
 * Flattens a booth from the search into one record for the map and the list, and works out on the
 * device whether the filters hide it. Absent texts become empty strings, so the search by text
 * never meets a gap. The hide flag starts as false, and isHidden only returns its verdict, which
 * the caller has to store.
 */
import type { MapPlace } from '@/widgets/maps/places'
import type { FoundBooth } from './scheduleBoothService'

export interface BoothMapLocation extends MapPlace {
  id: number
  name: string
  street: string
  city: string
  state: string
  zip: string
  premium: boolean
  type: string
  notes: string
}

export const toLocation = ({ id, store_name, address, location_type, reservation_type, notes }: FoundBooth): BoothMapLocation => ({
  id,
  name: store_name ?? '',
  street: address?.street ?? '',
  city: address?.city ?? '',
  state: address?.state ?? '',
  zip: address?.zip ?? '',
  latitude: address?.latitude,
  longitude: address?.longitude,
  premium: location_type === 'PREMIUM',
  type: reservation_type,
  notes: (typeof notes === 'string' ? notes : notes?.troop) ?? '',
  hide: false,
})

/** What narrows the list without asking the server. The flags tell what is included. */
export interface DeviceFilters { searchValue: string, lottery: boolean, fcfs: boolean, premium: boolean }

/**
 * The text must lie within a single part, so words that span street and city match nothing. A
 * premium first-come booth needs both flags, fcfs and premium.
 */
export function isHidden({ name, street, city, state, zip, type, premium }: BoothMapLocation, filters: DeviceFilters) {
  const text = filters.searchValue.toLowerCase()
  return ![name, street, city, state, zip].some(part => String(part).toLowerCase().includes(text))
    || (type === 'LOTTERY' && !filters.lottery)
    || (type === 'FCFS' && !filters.fcfs)
    || (premium && !filters.premium)
}
