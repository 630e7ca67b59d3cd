/*
 * Records the names that districts, service units and troops had in the three seasons before, and
 * exports them as CSV. `recordsOf` settles by type and role which records a request may touch, and
 * the form, the saving and the export all start from it. Links are stored under type and id
 * together, with a field such as `Season2024` for each year.
 */
import type { Context } from 'hono'
import { troopName } from '../council/names'
import { troopsOf } from '../council/scope'
import { isStaff, staff } from '../council/staff'
import { acting, found, type Env } from '../server/guard'
import { done, formPage, refused } from '../server/ported'
import type { Subject } from '../server/subject'
import { faults, readPosted } from './formParts'

/** A cell that no spreadsheet takes for a formula. */
const cell = (text: string) => `"${text.replace(/^[=+\-@]/, '\'$&').replaceAll('"', '""')}"`

/** Ties a district, a service unit or a troop to what it was called in earlier seasons. */
export const routes: Subject = (app, council) => {
  // Reckoned from the council's clock on each call: in 2025 it gives 2024, 2023 and 2022.
  const seasons = () => [1, 2, 3].map(back => String(council.now().getFullYear() - back))

  function recordsOf(c: Context<Env>): { id: number, name: string }[] {
    const type = c.req.query('type')
    const role = acting(c, ...staff, 'District', 'Service Unit')
    // Type 4 is open to the three kinds of roles above, each with the troops in its scope. For
    // other types, roles outside the staff get an empty list and not a refusal.
    if (type === '4') return troopsOf(council, role).map(troop => ({ id: troop.id, name: troopName(troop) }))
    return isStaff(role) ? [...(type === '2' ? council.districts : council.units).values()] : []
  }
  // Searches only what the role may see, so an id outside its scope counts as not found.
  const recordOf = (c: Context<Env>) => found(recordsOf(c).find(({ id }) => id === Number(c.req.query('id'))))
  // Ids may repeat between types, so the type belongs in the key: `2 5` and `4 5` are different
  // records.
  const keyOf = (c: Context<Env>, id: number) => `${c.req.query('type')} ${id}`

  app.get('/ported/ArchiveLinks/manage', (c) => {
    const { id, name } = recordOf(c)
    const links = council.archiveLinks.get(keyOf(c, id))
    return c.html(formPage({
      title: `Archive Links of ${name}`,
      alias: 'archives',
      action: `/ported/ArchiveLinks/manage?type=${Number(c.req.query('type'))}&id=${id}`,
      fields: seasons().map(year => ({ id: `Season${year}`, label: `Name in ${year}`, value: links?.[`Season${year}`] })),
    }))
  })

  app.post('/ported/ArchiveLinks/manage', async (c) => {
    const { id, name } = recordOf(c)
    const links = await readPosted(c) as Record<string, string>
    // Goes through all the posted fields, so each name that is too long gives its own reason.
    const reasons = Object.entries(links)
      .flatMap(([field, text]) => faults({ [field]: text.length > 50 && 'A name has 50 characters at most.' }))
    if (reasons.length) return c.json(refused(...reasons))
    // Replaces the whole set of names, so a season that isn't posted is lost.
    council.archiveLinks.set(keyOf(c, id), links)
    return c.json(done(`The archive links of ${name} have been saved.`))
  })

  app.get('/ported/ArchiveLinks/Export', (c) => {
    const lines = recordsOf(c).map(({ id, name }) =>
      [name, ...seasons().map(year => council.archiveLinks.get(keyOf(c, id))?.[`Season${year}`] ?? '')])
    // Every cell is quoted, the heading too: `Troop "A"` becomes `"Troop ""A"""`, and `=1` becomes
    // `"'=1"`.
    return c.body([['Name', ...seasons()], ...lines].map(line => line.map(cell).join()).join('\r\n'), 200, {
      'Content-Type': 'text/csv; charset=utf-8',
      'Content-Disposition': 'attachment; filename="ArchiveLinks.csv"',
    })
  })
}
