/*
 * Draws a map as SVG text from a centre, a zoom level and a size in pixels. Places become pixels
 * of the whole world's map first; taking away the view's north-west corner then gives their spot
 * in the picture. Parks and streets follow from the numbers of world-wide grid blocks, so two
 * overlapping views of one zoom show the same ground. Later layers cover earlier ones: parks,
 * streets, town names, then pins.
 */
import { towns } from '../council/data/placeNames'

interface Point { latitude: number, longitude: number }

export interface MapView {
  centre: Point
  zoom: number
  width: number
  height: number
  markers?: (Point & { colour: string, label: string })[]
}

/** Pixels from the map's north-west corner, with the projection that every web map has. */
function pixelOf({ latitude, longitude }: Point, zoom: number) {
  // The world is a square of 256 pixels at zoom 0 and doubles with each level, so it is 1024 wide
  // at zoom 2.
  const size = 256 * 2 ** zoom
  const sine = Math.sin(latitude * Math.PI / 180)
  return { x: size * (longitude + 180) / 360, y: size * (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) }
}

/** A plausible map around a place: streets, some parks, the council's towns, and the markers asked for. */
export function mapPicture({ centre, zoom, width, height, markers = [] }: MapView) {
  const middle = pixelOf(centre, zoom)
  const corner = { x: Math.round(middle.x - width / 2), y: Math.round(middle.y - height / 2) }
  const at = (place: Point) => {
    const { x, y } = pixelOf(place, zoom)
    return { x: Math.round(x - corner.x), y: Math.round(y - corner.y) }
  }
  const block = 96
  // Rounding down starts the grid at or before the edge: a corner at 200 gives column 2, drawn
  // from -8. The extra column and row below make up for what that cuts off at the far side.
  const firstColumn = Math.floor(corner.x / block)
  const firstRow = Math.floor(corner.y / block)
  const columns = Array.from({ length: Math.ceil(width / block) + 1 }, (_, i) => firstColumn + i)
  const rows = Array.from({ length: Math.ceil(height / block) + 1 }, (_, i) => firstRow + i)
  // Every fourth line is a main road, 12 wide.
  const street = (line: number) => (line % 4 ? 5 : 12)

  const parks = columns.flatMap(column => rows
    .filter(row => (column * 73 + row * 151 + column * row) % 11 === 0)
    .map(row => `<rect x="${column * block - corner.x}" y="${row * block - corner.y}" width="${block}" height="${block}" fill="#cfe3c4"/>`))
  const streets = [
    ...columns.map(column => `<path d="M${column * block - corner.x} 0v${height}" stroke-width="${street(column)}"/>`),
    ...rows.map(row => `<path d="M0 ${row * block - corner.y}h${width}" stroke-width="${street(row)}"/>`),
  ]
  const names = towns.map((town) => {
    const { x, y } = at(town)
    return `<text x="${x}" y="${y}" text-anchor="middle" font-size="17" font-weight="700" fill="#5f5648"
      stroke="#f3eee4" stroke-width="4" paint-order="stroke">${town.name}</text>`
  })
  const pins = markers.map(({ colour, label, ...place }) => {
    const { x, y } = at(place)
    return `<path d="M${x} ${y}c-3-12-13-16-13-26a13 13 0 0 1 26 0c0 10-10 14-13 26z" fill="${colour}" stroke="#fff" stroke-width="2"/>
      <text x="${x}" y="${y - 21}" text-anchor="middle" font-size="14" font-weight="700" fill="#fff">${label || '•'}</text>`
  })
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}"
    font-family="sans-serif">
    <rect width="100%" height="100%" fill="#ece5d8"/>${parks.join('')}<g stroke="#fff">${streets.join('')}</g>
    ${names.join('')}${pins.join('')}</svg>`
}
