import { onTestFinished, vi } from 'vitest'
import type { SheetRequest } from '@/widgets/grid/sheetWriter'
import { press } from './screen'
import { eventually } from './usePractice'

/** Presses what opens another window, and gives the address that it opens. */
export async function addressOpenedBy(name: string) {
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  onTestFinished(() => open.mockRestore())
  await press(name)
  return eventually(() => new URL(open.mock.lastCall![0]!, window.location.href))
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
