import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import { all, type Cascade } from './dropDowns'

/** The server keeps a user's last criteria in a cookie, as "troopDdl=1001&Initial=I". */
export function readSavedCriteria(cookies: string, name: string): Map<string, string> {
  const saved = cookies.split(/;\s*/).find(cookie => cookie.startsWith(`${name}=`))?.slice(name.length + 1)
  const pairs = saved ? saved.split('&').map(pair => pair.split('=')) : []
  return new Map(pairs.map(([key, value]) => [key!, value ?? '']))
}

/** Fields that take one type: the keys that name the types, and the value for a type that was chosen alone. */
const typeRules: { fields: string[], keys: string[], values: Record<string, number> }[] = [
  { fields: ['12', '42'], keys: ['Initial', 'Reorder', 'Damage', 'Planned', 'Transfer'], values: { I: 1, R: 2, T: 3, D: 4 } },
  {
    fields: ['44'],
    keys: ['C2C', 'C2T', 'G2G', 'G2T', 'T2C', 'T2G', 'T2T'],
    values: { T2T: 0, C2C: 1, T2C: 2, C2T: 3, T2G: 4, G2T: 5, G2G: 6 },
  },
]

/** Given a value that it doesn't offer, a drop-down would stand empty and be left out of the run. */
const takes = (field: HTMLInputElement | HTMLSelectElement, value: string) =>
  !(field instanceof HTMLSelectElement) || [...field.options].some(option => option.value === value)

/** From the top of the council down, so that each list is narrowed before it is chosen from. */
export async function restorePageFilters(page: ServerPage, cascade: Cascade, saved: Map<string, string>) {
  if (!saved.size) return
  const named = (typeName: string) => page.all<HTMLSelectElement>(`[data-type-name="${typeName}"]`)

  async function restoreChoice(typeName: string, key: string) {
    const [select] = named(typeName)
    const value = saved.get(key)
    if (!select || select.disabled || !value || value === '0' || value === all || !takes(select, value)) return
    select.value = value
    await cascade.filterDropDowns(select, value, { inTurn: true })
  }

  await restoreChoice('District', 'districtDdl')
  await restoreChoice('ServiceUnit', 'serviceUnitDdl')
  await restoreChoice('Troop', 'troopDdl')
  await restoreChoice('Girls', 'girlsDdl')
  const girlName = saved.get('girlName') ?? ''
  for (const field of named('Girl Name')) if (takes(field, girlName)) field.value = girlName
  await restoreChoice('Cupboard', 'cupboardDdl')

  for (const { fields, keys, values } of typeRules) {
    const value = String(values[keys.map(key => saved.get(key) ?? '').join('')])
    for (const select of page.all<HTMLSelectElement>('select').filter(({ id }) => fields.includes(id))) {
      select.value = takes(select, value) ? value : all
    }
  }
}
