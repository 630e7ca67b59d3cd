/*
 * Keeps the times in which troops may ask for or book booths, and runs the lottery. Staff set the
 * windows; any acting user can read them. The draw works through the open requests of all troops,
 * turns each into a win or a denial, and tells the troop. Its wins count for isTaken and hasRoom
 * at once, so each one narrows what the later requests can get.
 */
import dayjs from 'dayjs'
import type { Context } from 'hono'
import type { BoothPreferences, BoothWindow } from '@/components/booths/boothTypes'
import type { Council } from '../council/model'
import { seeded } from '../council/random'
import { staff } from '../council/staff'
import { acting, found, invalid, Refusal, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import { isTaken, tell } from './boothBook'
import { hasRoom } from './boothLimits'

const root = '/webapi/api/booth-preferences'

/** Gives each slot that troops have wished for to one of them, as far as the limits allow. */
function drawLottery(council: Council) {
  const wishes = [...council.reservations.values()].filter(({ status }) => status === 'REQUESTED')
  // With nothing to draw the request is refused, which also keeps lottery_last_run as it was.
  if (!wishes.length) throw new Refusal(400, {})
  // The seed is the number of wishes, so the same wishes in the same order give the same result.
  const { int } = seeded(wishes.length)
  while (wishes.length) {
    // Takes one wish out at random, so each is handled once and the loop ends. With three wishes
    // for one slot, the first one drawn wins if its troop has room, and the other two then find
    // the slot taken.
    const wish = wishes.splice(int(0, wishes.length - 1), 1)[0]!
    const { troop, slot } = wish
    const wins = !isTaken(slot) && hasRoom(council, troop, slot)
    wish.status = wins ? 'WIN' : 'DENIED'
    tell(council, troop, 'Booth lottery', `Your troop has ${wins ? 'won' : 'not won'} ${slot.booth.store_name} on ${slot.date}.`)
  }
}

export const routes: Subject = (app, council) => {
  // This is the council's own object, not a copy. The routes set its fields, so that the booking
  // code, which reads council.boothWindows, sees the change.
  const windows = council.boothWindows
  const asStaff = (c: Context<Env>) => acting(c, ...staff)

  app.on('GET', [root, `${root}/`], (c) => {
    acting(c)
    const hasRequests = (wanted: string) => [...council.reservations.values()].some(({ type }) => type === wanted)
    return c.json<BoothPreferences>({
      id: council.id,
      lottery: windows.lottery && { ...windows.lottery, has_troop_requests: hasRequests('LOTTERY') },
      fcfs: windows.fcfs.map(window => ({ ...window, has_troop_requests: hasRequests('FCFS') })),
    })
  })

  app.on(['POST', 'PUT'], `${root}/`, async (c) => {
    asStaff(c)
    const { lottery, fcfs } = await c.req.json<BoothPreferences>()
    // An empty entry passes. A window that closes at the moment it opens is refused, and so is one
    // that lacks either time, because comparing with undefined is false.
    const isWrong = (window?: BoothWindow | null) => window && !(window.start_timestamp < window.end_timestamp)
    if ([lottery, ...fcfs ?? []].some(isWrong)) invalid('A window must close after it opens.')
    // The time of the last draw is taken from the stored lottery, whatever the form sends, so only
    // a draw can change it.
    windows.lottery = lottery ? { ...lottery, lottery_last_run: windows.lottery?.lottery_last_run } : undefined
    // The list replaces the old one, so a window that is left out is gone. New windows get the
    // next number of the council's counter, the others keep their id.
    windows.fcfs = (fcfs ?? []).map(window => ({ ...window, id: window.id ?? ++council.lastBoothId }))
    return c.body(null, 204)
  })

  app.delete(`${root}/fcfs/:id`, (c) => {
    asStaff(c)
    const window = found(windows.fcfs.find(({ id }) => id === Number(c.req.param('id'))))
    windows.fcfs = windows.fcfs.filter(other => other !== window)
    return c.body(null, 204)
  })

  app.post(`${root}/lottery/generate/`, (c) => {
    asStaff(c)
    const lottery = windows.lottery ?? invalid('Your council has no lottery.')
    drawLottery(council)
    // Set only after the draw has gone through, and by the council's clock, which may stand on a
    // fixed day.
    lottery.lottery_last_run = dayjs(council.now()).format('YYYY-MM-DDTHH:mm:ss')
    return c.body(null, 204)
  })
}
