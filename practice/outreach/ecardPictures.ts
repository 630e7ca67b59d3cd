/**
 * Draws the e-card pictures as SVG text. The drawings are fragments made for a field of 135 by
 * 100, and cookie is a shared piece that is moved to its place in the van and the letter.
 * ecardPicture picks a fragment by the file's name and fits it into a picture of the size asked
 * for.
 */
const cookie = (x: number, y: number) => `<g transform="translate(${x} ${y})">
<circle r="10" fill="#e9b872" stroke="#b9813c" stroke-width="2"/>
<path d="M-4-3h0M3-4h0M4 3h0M-2 4h0" stroke="#5b3417" stroke-width="3" stroke-linecap="round"/></g>`

const door = `<path d="M66 88V44h52v44Z" fill="#fff"/><path d="m58 46 34-28 34 28Z" fill="#6d2a5b"/>
<path d="M82 88V62a10 10 0 0 1 20 0v26Z" fill="#1d5c3f"/><circle cx="97" cy="72" r="2" fill="#e9b872"/>
<circle cx="33" cy="43" r="11" fill="#5b3417"/><circle cx="35" cy="46" r="8" fill="#e9b872"/>
<path d="m22 78 7-22h11l7 22Z" fill="#1d5c3f"/><path d="M30 78v10m9-10v10" stroke="#8a5a35" stroke-width="4"/>
<rect x="41" y="58" width="17" height="13" rx="2" fill="#d98a1f"/>
<path d="M10 89h116" stroke="#1d5c3f" stroke-width="3" stroke-linecap="round"/>`

const van = `<rect x="28" y="30" width="58" height="44" rx="4" fill="#6d2a5b"/>${cookie(57, 50)}
<path d="M88 42h18l13 16v16H88Z" fill="#1d5c3f"/><path d="M94 47h10l8 11H94Z" fill="#fff"/>
<g fill="#fff" stroke="#241f18" stroke-width="5"><circle cx="46" cy="77" r="7"/><circle cx="102" cy="77" r="7"/></g>
<path d="M10 42h11M6 52h15m-9 10h9" stroke="#d98a1f" stroke-width="3" stroke-linecap="round"/>`

const letter = `<path d="m32 44 36-26 36 26Z" fill="#511d43"/><path d="M41 22h54v44H41Z" fill="#fff"/>${cookie(68, 40)}
<path d="m32 44 36 22 36-22v40H32Z" fill="#6d2a5b"/>
<path d="M18 24v12m-6-6h12m94-14v10m-5-5h10m-5 41v8m-4-4h8" stroke="#d98a1f" stroke-width="3" stroke-linecap="round"/>`

/**
 * The keys are beginnings of file names, tried in this order.
 */
const drawings = { 'door-': door, 'direct': van, 'sent-': letter }

/** A picture of the e-cards, by how its file's name begins. */
export function ecardPicture(file: string, width: number, height: number) {
  // If no beginning fits, the empty list leaves drawing undefined, and the function returns that
  // instead of a picture.
  const [, drawing] = Object.entries(drawings).find(([name]) => file.startsWith(name)) ?? []
  // The inner viewBox scales the drawing to fit without distortion and centres it. At 270 by 100
  // the height sets the scale to 1, so the drawing is 135 wide with 67.5 of background on either
  // side.
  return drawing && `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"
viewBox="0 0 ${width} ${height}"><rect width="100%" height="100%" fill="#e3f0e6"/>
<svg viewBox="0 0 135 100">${drawing}</svg></svg>`
}
