import { encode } from 'uqr'
import type { ShareableLinkDetails } from '@/components/online/shareableLinkHandout/ShareableLinkHandoutController'
import { refuse } from '../server/guard'

/** One stroke for each run of dark modules: the picture has to fit into an address. */
function qrPicture(text: string) {
  const { data, size } = encode(text, { border: 4 })
  const strokes = data.flatMap((row, y) => [...row.map(Number).join('').matchAll(/1+/g)]
    .map(run => `M${run.index} ${y}h${run[0].length}`))
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 -.5 ${size} ${size}" shape-rendering="crispEdges">`
    + `<path stroke="#000" d="${strokes.join('')}"/></svg>`
}

/** What a hand-out shows of a link. Nothing is shortened here. */
export function linkDetails(url: string | undefined, LinkType = 0): ShareableLinkDetails {
  if (!url) refuse('There is no link yet.')
  return { ShortUrl: url, QRCodeBase64String: `data:image/svg+xml;base64,${btoa(qrPicture(url))}`, LinkType }
}
