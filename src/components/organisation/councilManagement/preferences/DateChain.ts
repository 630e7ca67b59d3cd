import dayjs from 'dayjs'
import { toDay, type Day } from '@/services/tools/days'

/** The date boxes of the page, by the ids of their fields. An empty day is none. Setting one runs that box's own rule too. */
interface DateBoxes { get(id: string): { value: Day } | undefined }

const levels = ['Troop', 'ServiceUnit', 'District', 'Council']
const byLevel = (prefix: string) => levels.map(level => prefix + level)

const dueDates = [...byLevel('InitialOrderDueby'), 'InitialOrderDuebyCupboard']
const saleEnds = byLevel('SalesSeasonEnd')
export const earlyDates = ['BeginEarlyRecognition', ...byLevel('EndEarlyRecognitionOrderby')]
const mainDates = ['BeginRecognitionOrder', ...byLevel('EndRecognitionOrderby')]

/** The troop's date first, then those that follow it by so many days. */
const cascades = [dueDates, saleEnds, earlyDates.slice(1), mainDates.slice(1)]
const distances = [2, 4, 6, 6]

/** A box's date is the earliest or the latest that these others offer. */
const bounds: Record<string, { min?: string[], max?: string[] }> = {
  SalesSeasonBegin: { min: [...dueDates, ...saleEnds, 'BeginCookieDeliveryStations', 'EndCookieDeliveryStations'] },
  InitialOrderDuebyTroop: { min: ['SalesSeasonEndTroop'] },
  InitialOrderDuebyServiceUnit: { min: ['SalesSeasonEndServiceUnit'] },
  InitialOrderDuebyDistrict: { min: ['SalesSeasonEndDistrict'] },
  InitialOrderDuebyCouncil: { min: ['SalesSeasonEndCouncil'] },
  SalesSeasonEndTroop: { max: ['InitialOrderDuebyTroop', 'SalesSeasonBegin', 'OnlineMarketingEnd'] },
  SalesSeasonEndServiceUnit: { max: ['InitialOrderDuebyServiceUnit'] },
  SalesSeasonEndDistrict: { max: ['InitialOrderDuebyDistrict'] },
  SalesSeasonEndCouncil: { max: ['InitialOrderDuebyCupboard', 'InitialOrderDuebyCouncil'] },
  OnlineMarketingStart: { min: ['OnlineMarketingEnd'] },
  OnlineMarketingEnd: { max: ['OnlineMarketingStart'] },
  BeginCookieDeliveryStations: { min: ['EndCookieDeliveryStations'] },
  EndCookieDeliveryStations: { max: ['BeginCookieDeliveryStations'] },
  BeginEarlyRecognition: { min: earlyDates.slice(1) },
  BeginRecognitionOrder: { min: mainDates.slice(1) },
}

const after = (day: Day | undefined, days: number) => (day ? toDay(dayjs(day).add(days, 'day').toDate()) : '')

/** The dates of the higher levels follow the troop's, but for those set by hand since the troop had that date first. */
class Cascade {
  /** The troop's dates, each where it had it first. Typing one passes through others. */
  private readonly days: Day[]
  private readonly followers

  constructor(boxes: DateBoxes, troop: string, higher: string[]) {
    this.days = [boxes.get(troop)?.value ?? '']
    this.followers = higher.flatMap((id, level) => {
      const box = boxes.get(id)
      return box ? { box, distance: distances[level]!, shown: box.value, byHand: { day: box.value, at: 0 } } : []
    })
  }

  follow(day: Day) {
    const { days } = this
    const latest = days.length - 1
    let first = days.indexOf(day)
    // A date that is emptied leaves the others as they are.
    if (first < 0 && !day) return
    if (first < 0) first = days.push(day) - 1
    for (const follower of this.followers) {
      const { box, distance, shown } = follower
      if (box.value !== shown) follower.byHand = { day: box.value, at: latest }
      follower.shown = follower.byHand.at >= first ? follower.byHand.day : after(day, distance)
      box.value = follower.shown
    }
  }
}

/** Keeps the dates of the season in step. A bound limits what a box offers and never changes what it holds. */
export class DateChain {
  private readonly cascades: Map<string, Cascade>

  /** The boxes hold what is stored. */
  constructor(
    private readonly boxes: DateBoxes,
    private readonly bound: (id: string, end: 'min' | 'max', day: Day) => void,
  ) {
    this.cascades = new Map(cascades.map(([troop, ...higher]) => [troop!, new Cascade(boxes, troop!, higher)]))
  }

  changed(id: string, day: Day) {
    for (const end of ['min', 'max'] as const) {
      for (const other of bounds[id]?.[end] ?? []) this.bound(other, end, day)
    }
    this.cascades.get(id)?.follow(day)
    this.keepWindowsApart(id)
  }

  /** The early recognition orders end before the main ones begin. */
  private keepWindowsApart(id: string) {
    if (earlyDates.includes(id)) {
      const first = after(this.daysOf(earlyDates).at(-1), 1)
      for (const main of mainDates) this.bound(main, 'min', first)
    } else if (mainDates.includes(id)) {
      const last = after(this.daysOf(mainDates)[0], -1)
      for (const early of earlyDates) this.bound(early, 'max', last)
    }
  }

  private daysOf(ids: string[]) {
    return ids.map(id => this.boxes.get(id)?.value).filter(Boolean).sort()
  }
}
