import type { BoothMarker } from './BoothMarker'

type Coordinate = number | string | null | undefined

/** What can stand on a map: a booth location as the server sends it, or any record with a position. */
export interface MapPlace {
  latitude?: Coordinate
  longitude?: Coordinate
  name?: string
  /** "FCFS" (first come, first served) or "LOTTERY" */
  type?: string
  premium?: boolean
  /** A filter keeps it out of sight. */
  hide?: boolean
  /** Written by `VelMap`: through it the screen highlights the place. */
  mapMarker?: BoothMarker
}

export interface MapProps {
  lat?: Coordinate
  lng?: Coordinate
  markers?: MapPlace | MapPlace[] | null
}

const isNumber = (value: Coordinate) => value != null && value !== '' && Number.isFinite(Number(value))

/** Those of the records that have a position. */
export const placed = (markers: MapProps['markers']): MapPlace[] =>
  [markers ?? []].flat().filter(({ latitude, longitude }) => isNumber(latitude) && isNumber(longitude))

/** The place that is meant, as it was given: the one named, else the first marker that has one. */
export function placeOf({ lat, lng, markers }: MapProps) {
  if (isNumber(lat) && isNumber(lng)) return { lat: String(lat), lng: String(lng) }
  const [first] = placed(markers)
  return first && { lat: String(first.latitude), lng: String(first.longitude) }
}

export interface PictureProps extends MapProps {
  /** Pixels. */
  imageWidth?: number | string
  imageHeight?: number | string
  zoom?: number | string
}

/** What to ask the map service's picture for; nothing without a place. */
export function pictureQuery({ imageWidth, imageHeight, zoom, ...props }: PictureProps): string | undefined {
  const place = placeOf(props)
  if (!place) return
  const { lat, lng } = place
  const all = [props.markers ?? []].flat().length ? placed(props.markers) : undefined
  const markers = all?.map(({ latitude, longitude, type, premium }) =>
    `color:${type === 'LOTTERY' ? 'purple' : 'green'}${premium === true ? '|label:P' : ''}|${latitude},${longitude}`)
  return [
    `center=${lat},${lng}`,
    `zoom=${zoom || 14}`,
    `size=${imageWidth || 640}x${imageHeight || 640}`,
    'scale=2',
    ...(markers ?? [`color:blue|${lat},${lng}`]).map(marker => `markers=${marker}`),
  ].join('&')
}
