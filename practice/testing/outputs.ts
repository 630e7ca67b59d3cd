import { expect, onTestFinished, vi } from 'vitest'
import { base64Json } from '@/services/tools/base64Json'
import type { SheetRequest } from '@/widgets/grid/sheetWriter'
import { press } from './screen'
import { eventually } from './usePractice'

/** Presses what opens another window, and gives the address that it opens, be it at once or when the server has answered. */
export async function addressOpenedBy(name: string) {
  const replace = vi.fn<Location['replace']>()
  const open = vi.spyOn(window, 'open').mockReturnValue({ location: { replace }, close() {} } as unknown as Window)
  onTestFinished(() => open.mockRestore())
  await press(name)
  return eventually(() => {
    const address = replace.mock.lastCall?.[0] ?? open.mock.lastCall![0]
    return address ? new URL(address, window.location.href) : expect.fail()
  })
}

/** What a page that is to be printed carries in its address. */
export async function detailsPrintedBy<Details>(name: string) {
  const { hash } = await addressOpenedBy(name)
  return base64Json.decode(new URLSearchParams(hash.split('?')[1]).get('details')!) as Details
}

/** Presses what exports a list, and gives the file's name and its rows, each cell under its caption. */
export async function sheetSavedBy(name: string) {
  const rows: unknown[][] = []
  const plain = (cell: unknown) => (cell as { value?: unknown } | null)?.value ?? cell
  // Without a browser there is no worker to write the file.
  vi.stubGlobal('Worker', class {
    onmessage?: (answer: { data: { file: Blob } }) => void
    terminate() {}
    postMessage(request: SheetRequest) {
      if ('rows' in request) rows.push(...request.rows.map(row => row.map(plain)))
      this.onmessage?.({ data: { file: new Blob() } })
    }
  })
  const save = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue()
  onTestFinished(() => {
    save.mockRestore()
    vi.unstubAllGlobals()
  })
  await press(name)
  const file = await eventually(() => (save.mock.contexts[0] as HTMLAnchorElement).download)
  const [captions = [], ...records] = rows
  return { file, rows: records.map(cells => Object.fromEntries(cells.map((cell, i) => [String(captions[i]), cell]))) }
}
