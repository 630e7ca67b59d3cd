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
  since: string
  owed: number
  note: string
}

const pick = (list: string[], i: number) => list[i % list.length]!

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

const columns = Object.keys(samples(1)[0]!).map((key): GridColumn<Sample> => ({
  key, caption: key, type: key === 'owed' ? 'money' : key === 'since' ? 'day' : undefined, total: key === 'owed',
}))

/** Milliseconds from the call until the page is drawn. */
async function time(work: () => void) {
  const drawn = () => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve)))
  await drawn()
  const start = performance.now()
  work()
  await drawn()
  return Math.round(performance.now() - start)
}

/** What a long list costs in the grid. */
async function measure(place: HTMLElement, count: number): Promise<Record<string, number>> {
  const rows = samples(count)
  const grid = new DataGrid<Sample>({ ...bvDataGrid.dxGridOptions<Sample>([], columns), rowKey: 'id' })
  const app = createApp(() => h(VelDataGrid as Component, { grid }))
  app.mount(place)
  const steps = {
    load: await time(() => { grid.rows = rows }),
    sort: await time(() => grid.sortBy('email')),
    search: await time(() => { grid.search = 'r' }),
    'search on': await time(() => { grid.search = 'ri' }),
    filter: await time(() => grid.filters.set('district', { values: ['Lakeshore'] })),
    clear: await time(() => grid.filters.clear()),
    'turn a page': await time(() => { grid.pages.current = 7 }),
  }
  app.unmount()
  return steps
}

Object.assign(window, { measure: (count: number) => measure(document.getElementById('app')!, count) })
