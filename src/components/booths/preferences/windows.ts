/*
 * Turns a council's stored preferences into what its form edits and back, and finds the first
 * reason not to save them. Time stamps are cut up and joined as text, without a Date, so the
 * device's time zone can't shift them. A kind that is switched off keeps its values in the form
 * and is dropped only by toPreferences().
 */
import type { Day } from '@/services/tools/days'
import type { BoothPreferences, BoothWindow, LotteryWindow } from '../boothTypes'
import { fromClock, toClock, type ClockTime } from '@/components/booths/parts/clock'

/** A moment at which something opens, closes or is drawn, as the user chooses it. */
export interface Boundary extends ClockTime { date: Day | null }

export type WindowForm = ReturnType<typeof toWindow>
export type LotteryForm = ReturnType<typeof toLottery>

export interface Windows {
  types: { lottery: boolean, fcfs: boolean }
  lottery: LotteryForm
  fcfsReservations: WindowForm[]
}

/**
 * "2026-02-04T17:00:00" gives the date "2026-02-04" and, from "17:00", 05:00 PM. A missing stamp
 * gives no date and no time.
 */
const toBoundary = (stamp?: string | null): Boundary =>
  ({ date: stamp?.slice(0, 10) || null, ...toClock(stamp?.slice(11, 16)) })

/** Without an hour, the day begins. */
const createTimestamp = (boundary: Boundary) => `${boundary.date}T${fromClock(boundary) ?? '00:00'}:00`

/**
 * Called with nothing, it makes an empty window without an id, which is how a window not yet
 * stored is told from a stored one.
 */
export const toWindow = (window: Partial<BoothWindow> = {}) => ({
  id: window.id,
  start: toBoundary(window.start_timestamp),
  end: toBoundary(window.end_timestamp),
  premiumWins: window.premium_wins ?? 0,
  totalWins: window.total_wins ?? 0,
})

const toLottery = (lottery: Partial<LotteryWindow>) => ({
  ...toWindow(lottery),
  generate: toBoundary(lottery.generate_timestamp),
  troopRequests: lottery.troop_requests ?? 0,
})

/**
 * A stored but empty list shows no window at all, while a missing list offers an empty one to fill
 * in. Both leave the kind switched off.
 */
export const toWindows = ({ lottery, fcfs }: BoothPreferences): Windows => ({
  types: { lottery: !!lottery, fcfs: !!fcfs?.length },
  lottery: toLottery(lottery ?? {}),
  fcfsReservations: fcfs ? fcfs.map(window => toWindow(window)) : [toWindow()],
})

export function toPreferences({ types, lottery, fcfsReservations }: Windows): BoothPreferences {
  const span = ({ start, end }: WindowForm) =>
    ({ start_timestamp: createTimestamp(start), end_timestamp: createTimestamp(end) })
  const limits = ({ premiumWins, totalWins }: WindowForm) => ({ premium_wins: premiumWins || 0, total_wins: totalWins || 0 })
  const draw = { generate_timestamp: createTimestamp(lottery.generate), troop_requests: lottery.troopRequests || 0 }
  // A lottery that is off is missing from the body, whereas first-come windows that are off are
  // sent as an empty list.
  return {
    ...(types.lottery && { lottery: { ...span(lottery), ...draw, ...limits(lottery) } }),
    fcfs: types.fcfs ? fcfsReservations.map(window => ({ id: window.id, ...span(window), ...limits(window) })) : [],
  }
}

/** The key of the text for the first reason not to save. The order of the moments counts only while both kinds are on. */
export function faultOf({ types, lottery, fcfsReservations }: Windows) {
  const boundaries = [
    ...(types.lottery ? [lottery.start, lottery.end, lottery.generate] : []),
    ...(types.fcfs ? fcfsReservations.flatMap(({ start, end }) => [start, end]) : []),
  ]
  // Has to come before the comparisons: a missing date would be joined into "nullT00:00:00" and
  // compared as text.
  if (boundaries.some(({ date }) => !date)) return 'missingDay'
  if (!types.lottery || !types.fcfs) return
  // The stamps run from year to minute in fixed widths, so their order as text is their order in
  // time. Equal moments are not after one another.
  const isAfter = (later: Boundary, earlier: Boundary) => createTimestamp(later) > createTimestamp(earlier)
  if (!isAfter(lottery.end, lottery.start)) return 'invalidLotteryEndDate'
  if (!isAfter(lottery.generate, lottery.end)) return 'invalidLotteryGenerationDate'
  if (!fcfsReservations.every(({ start }) => isAfter(start, lottery.generate))) return 'invalidFCFSStartDate'
}
