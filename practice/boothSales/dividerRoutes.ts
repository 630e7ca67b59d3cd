/*
 * Serves the routes that divide booth sales among a troop's girls, either for one reservation or
 * for all the troop's booths that aren't virtual. A request is first turned into a Sales by
 * ofTroop or ofBooth, which also check the user's right to the troop. That value then goes to
 * distribution for reading or to save for changing, and both leave the reckoning to the divisions
 * module.
 */
import type { Context } from 'hono'
import type { BoothDividerSales, DividerBody } from '@/components/boothSales/dividers/dividerServices'
import type { DividerDistribution } from '@/widgets/division/shares'
import { isConfirmed, isVirtual, reservationFor, troopFor } from '../booths/boothBook'
import { girlName } from '../council/names'
import { volunteers } from '../orders/orderRights'
import { countOf, linesOf, readLines } from '../orders/packageCounts'
import { acting, found, refuse, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import { divide, divisionOf, divisionsOf, divisionsTouching, salesAt, soldIn, undivide, type Sales } from './divisions'

const booths = '/webapi/api/troops/reservations/tovrin-booth-divider'
const virtualBooth = '/webapi/api/troops/virtual_booth/tovrin-divider/:id{[0-9]+}'

export const routes: Subject = (app, council) => {
  // Without a reservation the result stands for all booths. The export passes its path id in place
  // of the query's troop_id.
  const ofTroop = (c: Context<Env>, id: unknown = c.req.query('troop_id')): Sales =>
    ({ troop: troopFor(council, acting(c, ...volunteers), id) })

  function ofBooth(c: Context<Env>, id: unknown, { virtual = false } = {}) {
    const reservation = reservationFor(council, acting(c, ...volunteers), id)
    // The path has to fit the kind: a virtual reservation on the plain path gives true !== false
    // and is refused, and so is a plain one on the virtual path.
    if (!isConfirmed(reservation) || isVirtual(reservation) !== virtual) refuse('Sales of this booth can\'t be divided here.')
    return salesAt(reservation)
  }

  function distribution(sales: Sales): DividerDistribution {
    const { packages, tracked } = soldIn(council, sales)
    // A division of the whole troop touches a single booth's sales too, so is_globally_distributed
    // can be true while girls is empty, as divisionOf wants exactly these sales.
    const divisions = divisionsTouching(council, sales)
    return {
      troop_id: sales.troop.id,
      is_globally_distributed: divisions.some(({ reservation }) => !reservation),
      is_tovrin_booth_divider: divisions.some(({ reservation }) => reservation),
      is_show_track_cshare: council.preferences.cookie_share.has_tracked,
      tracked_cookie_share: tracked,
      cookies: linesOf(packages).filter(line => line.quantity),
      girls: (divisionOf(council, sales)?.shares ?? []).map(share =>
        ({ id: share.girl.id, cookies: linesOf(share.packages), tracked_cookie_share: share.tracked })),
    }
  }

  async function save(c: Context<Env>, sales: Sales) {
    const { girls = [], cookies, tracked_cookie_share = 0 } = await c.req.json<DividerBody>()
    const { troop, reservation } = sales
    // With girls, the body's cookies and its own tracked count are ignored, because divide checks
    // the shares against what is already stored as sold.
    if (girls.length) {
      divide(council, sales, girls.map(row => ({
        girl: troop.girls.find(({ id }) => id === row.id) ?? refuse('This girl is not in the troop.'),
        packages: readLines(council, row.cookies ?? []),
        tracked: row.tracked_cookie_share ?? 0,
      })), acting(c).user)
    } else {
      // Read before undivide, so that an exception from readLines leaves the divisions as they
      // were.
      const sold = readLines(council, cookies)
      undivide(council, sales)
      if (reservation && !isVirtual(reservation)) Object.assign(reservation, { sold, tracked: tracked_cookie_share })
    }
    return c.body(null, 204)
  }

  app.on('GET', [booths, `${booths}/`], c => c.json(distribution(ofTroop(c))))
  app.put(booths, c => save(c, ofTroop(c)))
  // The body is read here for the id and again in save, which works because Hono keeps a parsed
  // body for later reads.
  app.post(`${booths}/`, async c => save(c, ofBooth(c, (await c.req.json<BoothDividerSales>()).id)))
  app.get(`${booths}/:id{[0-9]+}`, c => c.json(distribution(ofBooth(c, c.req.param('id')))))
  app.put(`${booths}/:id{[0-9]+}`, c => save(c, ofBooth(c, c.req.param('id'))))
  app.get(virtualBooth, c => c.json(distribution(ofBooth(c, c.req.param('id'), { virtual: true }))))
  app.on(['POST', 'PUT'], virtualBooth, c => save(c, ofBooth(c, c.req.param('id'), { virtual: true })))

  app.get(`${booths}/reservation-detail`, (c) => {
    const { troop, reservation } = found(council.divisions.get(Number(c.req.query('tovrinBoothDividerId'))))
    // Called only for its check of the troop; the result isn't needed.
    ofTroop(c, troop.id)
    return c.json({ id: reservation?.id ?? null, troop_id: troop.id, is_virtual: !!reservation && isVirtual(reservation) })
  })

  app.get(`${booths}/export/:id{[0-9]+}`, (c) => {
    const lines = divisionsOf(council, ofTroop(c, c.req.param('id')).troop).flatMap(({ reservation, shares }) =>
      shares.map(({ girl, packages, tracked }) => [
        reservation?.slot.booth.store_name ?? 'All booths', reservation?.slot.date ?? '', girlName(girl), countOf(packages), tracked,
      ]))
    // A spreadsheet must not take a name for a formula.
    const cell = (value: unknown) => `"${String(value).replace(/^[=+\-@]/, '\'$&').replaceAll('"', '""')}"`
    // Each cell is quoted, so a comma in a store's name doesn't split the column.
    const file = [['Booth', 'Date', 'Girl', 'Packages', 'Tracked Cookie Share'], ...lines].map(line => line.map(cell).join(','))
    return c.body(file.join('\r\n'), 200, {
      'content-type': 'text/csv; charset=utf-8',
      'content-disposition': 'attachment; filename="BoothDivider.csv"',
    })
  })
}
