/*
 * Draws a round cookie pixel by pixel and packs it as a PNG, with zlib for the compression and the
 * checksums.
 */
import { crc32, deflateSync } from 'node:zlib'

const size = 192
/**
 * The centres of the chips, in pixels from the left and the top.
 */
const chips = [[64, 60], [112, 46], [140, 92], [94, 98], [52, 112], [84, 146], [130, 136]] as const
const dough = [232, 190, 128]

/** How much of a pixel a disc covers, from 0 to 1. */
const covered = (x: number, y: number, [left, top]: readonly [number, number], radius: number) =>
  Math.min(1, Math.max(0, radius - Math.hypot(x - left, y - top)))

/**
 * The length counts the data alone, but the checksum covers the type as well; a PNG reader rejects
 * the chunk otherwise.
 */
function chunk(type: string, data: Buffer) {
  const body = Buffer.concat([Buffer.from(type), data])
  return Buffer.concat([inFourBytes(data.length), body, inFourBytes(crc32(body))])
}

/**
 * Eight hex digits keep the highest byte first, as PNG wants: 192 becomes 000000c0.
 */
const inFourBytes = (number: number) => Buffer.from(number.toString(16).padStart(8, '0'), 'hex')

/** A cookie with chips of a colour such as "#2f6b4f", as a PNG in Base64. */
export function cookiePng(color: string) {
  const chip = Buffer.from(color.slice(1).padEnd(6, '0'), 'hex')
  const pixel = (x: number, y: number) => {
    // The nearest chip decides, so overlapping edges don't add up to more than 1. At a share of
    // 0.5, dough red 232 and chip red 47 give 139.5, which the buffer stores as 139.
    const share = Math.max(...chips.map(place => covered(x, y, place, 11)))
    return [...dough.map((part, i) => part + (chip[i]! - part) * share), 255 * covered(x, y, [96, 96], 92)]
  }
  const places = [...Array(size).keys()]
  // PNG wants a filter byte before each row, and 0 means unfiltered. A row is thus 1 + 192 × 4 =
  // 769 bytes.
  const lines = places.flatMap(y => [0, ...places.flatMap(x => pixel(x, y))])
  return Buffer.concat([
    Buffer.from('89504e470d0a1a0a', 'hex'),
    chunk('IHDR', Buffer.concat([inFourBytes(size), inFourBytes(size), Buffer.from([8, 6, 0, 0, 0])])),
    chunk('IDAT', deflateSync(Buffer.from(lines))),
    chunk('IEND', Buffer.alloc(0)),
  ]).toString('base64')
}
