/*
 * Draws cookies as SVG text, without any image files. A product's code picks an entry from a table
 * of drawings, and cookiePicture lays a shadow, a dark rim, the dough and the topping over each
 * other, with outline giving the shape of rim and dough. banner nests several of these pictures in
 * one wider SVG. The result depends on nothing but the arguments and the constants here.
 */
import type { Product } from './productRange'

interface Drawing {
  /** The dough: its light and its baked side. */
  dough: [light: string, dark: string]
  /** A cookie with a wavy edge has so many waves. */
  waves?: number
  /** What is on it, drawn on a ground of 200 by 200 with the cookie's middle at 100, 100. */
  topping: string
}

/**
 * Joined without a separator, because the pieces are markup. The turn is in degrees, as SVG's
 * rotate takes it.
 */
const at = (places: [number, number, number][], shape: (x: number, y: number, turn: number) => string) =>
  places.map(([x, y, turn]) => shape(x, y, turn)).join('')

/**
 * CC and OR share these nine spots, so moving one changes both. OR also draws a second ellipse 13
 * further right and down: for the last spot that is 157, 147, about 76 from the dough's middle,
 * which almost reaches the edge at 82.
 */
const spread: [number, number, number][] = [
  [64, 62, 20], [103, 46, -30], [142, 70, 55], [52, 104, 80], [92, 92, -15], [128, 106, 35], [72, 142, -50], [112, 152, 10], [144, 134, 70],
]

/**
 * The keys are product codes. SB has to stay, since cookiePicture falls back on it. With string as
 * the key type the compiler doesn't notice when an entry is missing.
 */
const drawings: Record<string, Drawing> = {
  TM: {
    dough: ['#5b3a2a', '#3b2419'],
    topping: `<path d="M100 148C58 128 56 78 100 48c44 30 42 80 0 100Z" fill="#4fa37a"/>
      <path d="M100 152V66m0 62 22-18m-22 18-22-18m22-4 18-16m-18 16-18-16"
        fill="none" stroke="#d9f2e3" stroke-width="5" stroke-linecap="round"/>`,
  },
  CC: {
    dough: ['#e0a65a', '#b87431'],
    topping: `<path d="M42 84c20-26 34 22 54 0s34 22 62-6M38 112c22-24 38 24 60 0s36 22 64-8M50 140c20-22 32 20 50 0s30 16 50-6"
      fill="none" stroke="#8a3f12" stroke-width="9" stroke-linecap="round"/>
      ${at(spread, (x, y, turn) => `<rect x="${x - 7}" y="${y - 2}" width="14" height="4" rx="2"
        fill="#fff3dc" transform="rotate(${turn} ${x} ${y})"/>`)}`,
  },
  PB: {
    dough: ['#e2b06a', '#bd7f38'],
    topping: `<g fill="#7a431a"><path d="M100 98c20 0 36 20 36 36 0 13-12 17-20 13-10-5-22-5-32 0-8 4-20 0-20-13 0-16 16-36 36-36Z"/>
      <ellipse cx="60" cy="96" rx="11" ry="15" transform="rotate(-24 60 96)"/>
      <ellipse cx="84" cy="70" rx="11" ry="16" transform="rotate(-8 84 70)"/>
      <ellipse cx="116" cy="70" rx="11" ry="16" transform="rotate(8 116 70)"/>
      <ellipse cx="140" cy="96" rx="11" ry="15" transform="rotate(24 140 96)"/></g>`,
  },
  LS: {
    dough: ['#f3d38a', '#dca744'],
    topping: `<circle cx="100" cy="100" r="58" fill="#fff6cf"/><circle cx="100" cy="100" r="50" fill="#ffd94a"/>
      <path d="M100 54v92M54 100h92M67 67l66 66M133 67l-66 66" stroke="#fff6cf" stroke-width="6"/>
      <circle cx="100" cy="100" r="8" fill="#fff6cf"/>`,
  },
  SB: {
    dough: ['#f4dba5', '#d9ad62'],
    waves: 18,
    topping: `<circle cx="100" cy="100" r="54" fill="none" stroke="#c6954a" stroke-width="5"/>
      <path d="m100 62 11.500 24.200 26.500 3.500-19.400 18.400 4.900 26.300L100 121.500
        l-23.500 12.900 4.900-26.300L62 89.700l26.500-3.500Z" fill="#3d6fa8"/>`,
  },
  CM: {
    dough: ['#6b4130', '#44271b'],
    topping: `<path d="M122 52a52 52 0 1 0 26 74 44 44 0 0 1-26-74Z" fill="#f6e6cc"/>
      <g fill="#f6e6cc"><circle cx="136" cy="84" r="5"/><circle cx="122" cy="106" r="3.500"/><circle cx="148" cy="104" r="3"/></g>`,
  },
  OR: {
    dough: ['#d5a06a', '#a96f3e'],
    topping: at(spread, (x, y, turn) => `<ellipse cx="${x}" cy="${y}" rx="13" ry="8" fill="#f3ddb8" transform="rotate(${turn} ${x} ${y})"/>
      <ellipse cx="${x + 13}" cy="${y + 13}" rx="6" ry="5" fill="#4b2436"/>`),
  },
  GF: {
    dough: ['#efcf7c', '#cf9a35'],
    topping: `<path d="M100 156V78" stroke="#6f7c22" stroke-width="6" stroke-linecap="round"/><g fill="#7c8a2c">
      <ellipse cx="100" cy="58" rx="9" ry="17"/>
      ${[82, 106, 130].map(y => `<ellipse cx="82" cy="${y - 4}" rx="8" ry="17" transform="rotate(-38 82 ${y - 4})"/>
      <ellipse cx="118" cy="${y - 4}" rx="8" ry="17" transform="rotate(38 118 ${y - 4})"/>`).join('')}</g>`,
  },
  CS: {
    dough: ['#f0cfa0', '#d2a05c'],
    topping: `<path d="M100 148C60 120 48 100 52 82c4-20 34-26 48-2 14-24 44-18 48 2 4 18-8 38-48 66Z" fill="#6d2a5b"/>
      <path d="M68 84c2-9 12-12 19-8" fill="none" stroke="#e9c3dc" stroke-width="6" stroke-linecap="round"/>`,
  },
}

/** A round cookie as an SVG picture, lit from above. */
export function cookiePicture(product: Pick<Product, 'code'>): string {
  // What the office adds looks like shortbread.
  const code = Object.hasOwn(drawings, product.code) ? product.code : 'SB'
  // The code is by now a key of the table, hence the "!". Object.hasOwn keeps a code such as
  // "constructor" from finding an inherited member.
  const { dough: [light, dark], waves = 0, topping } = drawings[code]!
  // The outline is painted twice, first in the dark colour and 5 lower, so that a rim shows
  // beneath the dough. The gradient's id carries the code because ids count for a whole page, and
  // cookies of different colours may stand on one.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200">
<defs><radialGradient id="dough-${code}" cx=".38" cy=".3" r=".85">
  <stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/>
</radialGradient></defs>
<ellipse cx="100" cy="186" rx="66" ry="7" fill="#241f18" opacity=".14"/>
<path d="${outline(waves)}" fill="${dark}" transform="translate(0 5)"/>
<path d="${outline(waves)}" fill="url(#dough-${code})"/>
${topping}
</svg>`
}

/** A circle, or one that swings in and out. */
function outline(waves: number) {
  // So many short straight lines look round. With 18 waves about 13 points fall on each; many more
  // waves would need more points.
  const points = Array.from({ length: 240 }, (_, i) => {
    const turn = i / 240 * 2 * Math.PI
    // A plain cookie has a radius of 82, a wavy one swings between 79 and 85. The number of waves
    // must be whole, or the edge jumps where the end meets the start.
    const radius = 82 + (waves ? 3 * Math.cos(turn * waves) : 0)
    return `${(100 + radius * Math.cos(turn)).toFixed(1)} ${(97 + radius * Math.sin(turn)).toFixed(1)}`
  })
  // Z draws the last line back to the start, so the first point isn't repeated.
  return `M${points.join('L')}Z`
}

/** Cookies in a row on the council's green. */
export function banner(products: Product[], width: number, height: number): string {
  const size = height * 0.7
  // At least one cookie, even where none fits. A banner of 1000 by 200 has cookies of 140, so 7
  // fit, and the gap is (1000 - 980) / 8 = 2.5.
  const count = Math.max(1, Math.floor(width / size))
  // One gap more than cookies, for the margins at both ends. It follows from the count that fits,
  // so with fewer products the right end stays empty.
  const gap = (width - count * size) / (count + 1)
  // Given a string, replace changes the first match only, which is the picture's outer tag. That
  // tag gets a place and a size, and its own viewBox scales the drawing to them.
  const cookies = products.slice(0, count).map((product, i) =>
    cookiePicture(product).replace('<svg', `<svg x="${gap + i * (size + gap)}" y="${height * 0.15}" width="${size}" height="${size}"`))
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">
<rect width="${width}" height="${height}" fill="#e3f0e6"/>${cookies.join('')}</svg>`
}
