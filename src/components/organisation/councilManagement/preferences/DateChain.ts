import dayjs from 'dayjs'
import { FilledIn } from '@/forms/FilledIn'
import { PerChoice } from '@/forms/PerChoice'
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

/** Lets the dates of the higher levels follow the troop's. What is set by hand after the troop's date stays with that date. */
function makeCascade(boxes: DateBoxes, [troop, ...higher]: string[]) {
  const first = boxes.get(troop!)?.value ?? ''
  const moved = new FilledIn()
  const earlier = new PerChoice<() => void>(first)

  return (day: Day) => {
    // A date that is emptied leaves the others as they are.
    if (!day && first) return
    const moveAgain = earlier.turnTo(day, moved.takeBack())
    if (moveAgain) return moveAgain()
    higher.forEach((id, level) => {
      const box = boxes.get(id)
      if (box) moved.fill(box, { value: after(day, distances[level]!) })
    })
  }
}

/** Keeps the dates of the season in step. A bound limits what a box offers and never changes what it holds. */
export class DateChain {
  private readonly cascades: Map<string, (day: Day) => void>

  /** The boxes hold what is stored. */
  constructor(
    private readonly boxes: DateBoxes,
    private readonly bound: (id: string, end: 'min' | 'max', day: Day) => void,
  ) {
    this.cascades = new Map(cascades.map(ids => [ids[0]!, makeCascade(boxes, ids)]))
  }

  changed(id: string, day: Day) {
    for (const end of ['min', 'max'] as const) {
      for (const other of bounds[id]?.[end] ?? []) this.bound(other, end, day)
    }
    this.cascades.get(id)?.(day)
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
