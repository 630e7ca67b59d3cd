/**
 * Draws the pictures of the catalogue's first items as SVG text. Small helpers each return the
 * markup of one element, the drawings join these strings, and itemPicture wraps the chosen one in
 * an svg element. Later elements cover earlier ones, so the order within a drawing is its
 * layering, from the ground up to the details. The seven colours are taken from the list by
 * position, so the names and the values have to stay in the same order.
 */
const [green, plum, gold, coral, sky, cream, ink] =
  ['#2f7d56', '#7b3f87', '#f2b544', '#e8705a', '#4d9fd6', '#fff8ea', '#33292b']

/**
 * The fill is switched off, since SVG would otherwise fill even an open path. One path can hold
 * several strokes, each begun by a move.
 */
const line = (d: string, colour: string, width = 6) =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`
const shape = (d: string, colour: string) => `<path d="${d}" fill="${colour}"/>`
const dot = (x: number, y: number, r: number, colour: string) => `<circle cx="${x}" cy="${y}" r="${r}" fill="${colour}"/>`
/**
 * A round of 0 gives square corners, as for the bands on the bottle.
 */
const box = (x: number, y: number, width: number, height: number, round: number, colour: string) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${round}" fill="${colour}"/>`
/**
 * The path is drawn around the origin, then scaled and last moved, so x and y place its middle
 * whatever the size. The star on the shirt, at 100 with size 1.1, has its tip at 100 - 22 = 78.
 */
const star = (x: number, y: number, size: number, colour: string) =>
  `<path transform="translate(${x} ${y}) scale(${size})" d="m0-20 6 13 14 2-10 10 2 14L0 12l-12 7 2-14-10-10 14-2Z" fill="${colour}"/>`

/**
 * A disc with a dashed ring like stitching; the ring's radius of 67 keeps it inside the disc's 78.
 * The sign comes last, to lie on top of both.
 */
const patch = (colour: string, sign: string) => dot(100, 100, 78, colour)
  + `<circle cx="100" cy="100" r="67" fill="none" stroke="${cream}" stroke-width="3" stroke-dasharray="7 6"/>${sign}`

/**
 * The stitching lies 9 inside the bar on each side, so its width is 172 - 18 = 154 and its height
 * 64 - 18 = 46. The number gets a plus sign: 50 is shown as 50+.
 */
const bar = (colour: string, packages: number) => box(14, 68, 172, 64, 16, colour)
  + `<rect x="23" y="77" width="154" height="46" rx="10" fill="none" stroke="${cream}" stroke-width="3" stroke-dasharray="7 6"/>`
  + `<text x="100" y="112" text-anchor="middle" font-family="sans-serif" font-weight="700" font-size="34" `
  + `fill="${cream}">${packages}+</text>`

/** Drawn on a ground of 200 by 200. */
const drawings = {
  shirt: shape('M70 32 20 62l18 34 20-9v83h84V87l20 9 18-34-50-30c-8 20-52 20-60 0Z', green) + star(100, 100, 1.1, gold),
  hoodie: shape('M68 48 34 66l-16 86 24 5 16-58v75h84V99l16 58 24-5-16-86-34-18Z', plum)
    + shape('M66 52c0-42 68-42 68 0l-34 22Z', '#5d2b68') + line('M92 72v24m16-24v24', cream, 4) + box(74, 132, 52, 26, 8, '#5d2b68'),
  socks: shape('M84 24h54v92l-56 54c-24 18-50-12-30-32l32-34Z', coral) + box(84, 24, 54, 18, 0, cream)
    + line('M87 62h48M87 82h48', gold, 7) + shape('M52 138c-20 20 6 50 30 32l8-8-31-32Z', plum),
  bottle: box(68, 56, 64, 124, 18, sky) + box(80, 32, 40, 26, 6, ink) + line('M88 34c0-22 24-22 24 0', ink, 5)
    + box(68, 96, 64, 46, 0, cream) + star(100, 119, 0.8, green),
  journal: box(48, 26, 110, 148, 10, plum) + line('M40 52h20M40 84h20M40 116h20M40 148h20', gold) + box(80, 58, 58, 30, 5, cream)
    + star(109, 130, 0.9, gold),
  wren: shape('m62 112-36-66 22-4 36 52Z', '#8a5a35') + dot(100, 118, 46, '#b57a48') + dot(134, 78, 29, '#b57a48')
    + shape('m160 70 24 10-24 8Z', gold) + dot(142, 73, 5, ink) + shape('M72 108c22-14 46-2 44 22-16 14-38 4-44-22Z', '#8a5a35')
    + line('M92 163v17m20-17v17', ink, 5),
  backpack: line('M82 44c0-26 36-26 36 0', ink) + box(46, 42, 108, 134, 34, green) + box(64, 112, 72, 48, 10, gold)
    + line('M72 126h56', ink, 4) + line('M66 84h68', cream, 4),
  lantern: line('M74 52c0-40 52-40 52 0', ink) + box(68, 66, 64, 88, 8, '#ffe9a8') + box(60, 48, 80, 22, 8, coral)
    + box(56, 150, 88, 26, 8, coral) + shape('M100 84c20 24 20 50 0 50s-20-26 0-50Z', gold),
  blanket: box(28, 58, 144, 88, 14, coral) + line('M62 61v82m38-82v82m38-82v82M31 86h138M31 118h138', cream, 5)
    + line('M44 146v14m22-14v14m22-14v14m24-14v14m22-14v14m22-14v14', coral, 5),
  tent: shape('M100 36 18 164h164Z', green) + shape('M100 88 70 164h60Z', ink) + line('M100 36V16', ink, 4)
    + shape('m102 14 26 8-26 8Z', coral) + dot(160, 48, 15, gold),
  starPatch: patch(plum, star(100, 102, 2.1, gold)),
  boothPatch: patch(green, box(64, 108, 72, 28, 3, cream) + shape('m68 64-12 26h88l-12-26Z', gold) + line('M68 92v16m64-16v16', cream, 4)),
  heartPatch: patch(coral, shape('M100 140C36 98 72 48 100 82c28-34 64 16 0 58Z', cream)),
  leafPatch: patch(gold, shape('M100 142C60 122 62 78 100 54c38 24 40 68 0 88Z', green) + line('M100 148V80', cream, 4)),
  parcelPatch: patch(sky, box(64, 70, 72, 62, 6, cream) + box(92, 70, 16, 62, 0, gold)),
  bar50: bar(green, 50),
  bar100: bar(sky, 100),
  bar200: bar(plum, 200),
  bar500: bar(coral, 500),
}

/**
 * Taken from the keys, so a new drawing can be named as soon as it is added, and a misspelt name
 * fails the type check.
 */
export type Drawing = keyof typeof drawings

/** The picture of one of the items that the council begins with. */
export const itemPicture = (name: Drawing) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200" width="200" height="200">${drawings[name]}</svg>`
