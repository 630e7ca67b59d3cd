/** How the fields look inside the card processor's frames, where the app's own style doesn't reach. */
const picture = (drawing: string) =>
  `url("data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 58 36" width="58" height="36">${drawing}</svg>`,
  )}")`

/**
 * With one argument the edge takes the fill's colour and the card looks solid; a second one gives
 * it an outline. The rectangle keeps 1 unit from the picture's border, so the outer half of its
 * stroke isn't cut off.
 */
const sheet = (fill: string, line = fill) => `<rect x="1" y="1" width="56" height="34" rx="4" fill="${fill}" stroke="${line}"/>`
/**
 * Centred at 29, half the picture's width, and stretched or squeezed to 46 units: VISA and
 * MASTERCARD both reach from 6 to 52. The text enters the markup unescaped, so it must hold no "<"
 * or "&".
 */
const word = (text: string, fill: string) =>
  `<text x="29" y="23" text-anchor="middle" textLength="46" lengthAdjust="spacingAndGlyphs" `
  + `font-family="sans-serif" font-size="14" font-weight="700" fill="${fill}">${text}</text>`

/**
 * For the number field while no brand is known. A brand's selector has two classes against one
 * attribute here, so its picture wins wherever it stands in the sheet.
 */
const blank = picture(sheet('#f3eee4', '#867b69')
  + '<rect x="7" y="9" width="10" height="8" rx="1" fill="#ddd4c5"/>'
  + '<path d="M7 26h44" stroke="#867b69" stroke-width="3" stroke-dasharray="9 3"/>')
/**
 * The red ring marks where on the card's back the code stands.
 */
const back = picture(sheet('#f3eee4', '#867b69')
  + '<path d="M1 10h56" stroke="#5f5648" stroke-width="7"/>'
  + '<rect x="34" y="18" width="18" height="11" rx="5" fill="#fff" stroke="#b3261e" stroke-width="2"/>'
  + '<path d="M38 23.5h10" stroke="#241f18" stroke-width="3" stroke-dasharray="2 2"/>')

/**
 * Each key becomes part of a selector, as visa does in ".card-type-visa.valid", and must match the
 * class that the field gets. A brand missing here keeps the blank card. White letters stand on the
 * colour, so it has to be dark.
 */
const brands = {
  visa: ['VISA', '#1a1f71'],
  discover: ['DISCOVER', '#a34700'],
  amex: ['AMEX', '#00629f'],
  mastercard: ['MASTERCARD', '#9d1620'],
  jcb: ['JCB', '#0b6e36'],
} as const

/** A recognised card is drawn in outline until its number is complete. */
const brandPictures = Object.fromEntries(Object.entries(brands).flatMap(([brand, [name, colour]]) => [
  [`#heartland-field.card-type-${brand}.invalid`, { 'background-image': picture(sheet('#fff', colour) + word(name, colour)) }],
  [`#heartland-field.card-type-${brand}.valid`, { 'background-image': picture(sheet(colour) + word(name, '#fff')) }],
]))

/** A style sheet as the processor takes it: selectors, each with its declarations. */
export const cardFieldStyle: Record<string, Record<string, string>> = {
  '#heartland-field': {
    'display': 'block',
    'box-sizing': 'border-box',
    'width': '100%',
    'height': '50px',
    'padding': '6px 12px',
    'border': '1px solid #867b69',
    'border-radius': '6px',
    'background': '#fff no-repeat right 8px center',
    'box-shadow': 'inset 0 1px 2px rgb(0 0 0 / 8%)',
    'color': '#241f18',
    'font': '16px system-ui, sans-serif',
    'letter-spacing': '0.08em',
    'outline': 'none',
  },
  '#heartland-field:focus': { 'border-color': '#22578f', 'box-shadow': '0 0 0 1px #22578f' },
  '#heartland-field::placeholder': { color: '#5f5648' },
  '#heartland-field[name=cardNumber]': { 'background-image': blank },
  '#heartland-field[name=cardCvv]': { 'background-image': back },
  ...brandPictures,
}
