/*
 * Fills the app's own grid with made-up rows and times what a user does in it. The two
 * measurements are put on `window`, to be called with a row count by whatever drives the browser.
 * Each mounts a fresh, empty grid through `withList`, works on it and returns milliseconds by
 * step. Steps run in order on the same grid, so each one starts from what the last has left.
 */
import { createApp, h, type Component } from 'vue'
import { bvDataGrid, type GridColumn } from '@/widgets/grid/bvDataGrid'
import { DataGrid } from '@/widgets/grid/DataGrid'
import VelDataGrid from '@/widgets/grid/VelDataGrid.vue'
import '@/styles/tokens.css'
import '@/styles/base.css'

interface Sample {
  id: number
  active: boolean
  district: string
  unit: string
  troop: string
  first: string
  last: string
  email: string
  city: string
  /**
   * A day as text, from 2010 to 2024; row 0 has 2010-01-10.
   */
  since: string
  owed: number
  note: string
}

const pick = (list: string[], i: number) => list[i % list.length]!

/**
 * Everything follows from the index, so every run measures the same rows. The factor 7919 scatters
 * the values to give a sort real work: of 10,000 rows, row 1 gets volunteer.7919 and row 2
 * volunteer.5838.
 */
const samples = (count: number): Sample[] => Array.from({ length: count }, (_, i) => ({
  id: i,
  active: i % 7 > 0,
  district: pick(['Lakeshore', 'North Valley', 'Old Town', 'West Ridge'], i),
  unit: `Unit ${i % 23}`,
  troop: String(1000 + (i * 7919) % 9000),
  first: pick(['Ada', 'Grace', 'Ida', 'Joan', 'Mary', 'Rosa'], i),
  last: pick(['Marsh', 'Rivera', 'Stone'], i),
  email: `volunteer.${(i * 7919) % count}@example.org`,
  city: `Town ${i % 300}`,
  since: `20${10 + (i % 15)}-0${1 + (i % 9)}-1${i % 9}`,
  owed: ((i * 7919) % 500_000) / 100,
  note: i % 3 ? '' : 'Paid in cash',
}))

/**
 * The columns come from the keys of one sample, so a property added there becomes a column too and
 * makes the list wider.
 */
const columns = Object.keys(samples(1)[0]!).map((key): GridColumn<Sample> => ({
  key, caption: key, type: key === 'owed' ? 'money' : key === 'since' ? 'day' : undefined, total: key === 'owed',
}))

/** Milliseconds from the call until the page is drawn. */
async function time(work: () => void) {
  // A frame callback runs before the browser paints. The timeout set within it runs afterwards, so
  // the drawing is counted.
  const drawn = () => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve)))
  // Lets earlier changes be drawn first, so that their cost isn't charged to this step.
  await drawn()
  const start = performance.now()
  work()
  await drawn()
  return Math.round(performance.now() - start)
}

/** Shows an empty list for as long as the work takes. */
async function withList(work: (grid: DataGrid<Sample>) => Promise<Record<string, number>>) {
  const grid = new DataGrid<Sample>({ ...bvDataGrid.dxGridOptions<Sample>(null, columns), rowKey: 'id' })
  const app = createApp(() => h(VelDataGrid as Component, { grid }))
  app.mount('#app')
  // Unmounts also after a failure, which leaves the place free for the next run.
  return work(grid).finally(() => app.unmount())
}

/** What a long list costs in the grid. */
const measure = (count: number) => withList(async (grid) => {
  // Made before the first timing, so that `load` counts the grid's work alone. The search for "ri"
  // stays on while the filter is set and cleared.
  const rows = samples(count)
  return {
    'load': await time(() => { grid.rows = rows }),
    'sort': await time(() => grid.sortBy('email')),
    'search': await time(() => { grid.search = 'r' }),
    'search on': await time(() => { grid.search = 'ri' }),
    'filter': await time(() => grid.filters.set('district', { values: ['Lakeshore'] })),
    'clear': await time(() => grid.filters.clear()),
    'turn a page': await time(() => { grid.pages.current = 7 }),
  }
})

/** The longest time for which the page can't answer while this work is done. */
async function longestBlock(work: () => Promise<void>) {
  let longest = 0
  let last = performance.now()
  // The interval beats as often as the browser lets it, so a long gap between two beats is time in
  // which nothing else could run.
  const beat = () => {
    longest = Math.max(longest, performance.now() - last)
    last = performance.now()
  }
  const pulse = setInterval(beat)
  await work()
  clearInterval(pulse)
  // Counts the stretch since the last beat too, in case the work ended with a block.
  beat()
  return Math.round(longest)
}

/** An export beside a sort of the same list, so that a busy machine slows both. */
const measureExport = (count: number) => withList(async (grid) => {
  grid.rows = samples(count)
  const sort = await time(() => grid.sortBy('email'))
  const block = await longestBlock(async () => {
    // A failed export might end early and pass for a quick one, so it stops the measurement.
    if (!await grid.exportToExcel()) throw new Error('The export has failed')
  })
  return { sort, block }
})

// A module's names aren't global, so the measurements must be put on `window` to be found by name.
Object.assign(window, { measure, measureExport })
