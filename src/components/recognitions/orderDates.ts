import { dayAt, showDay, type Day } from '@/services/tools/days'
import { enumHelper } from '@/services/vocabulary/enumHelper'

/** The council's two start dates and eight due dates, such as `troopEarlyOrderDueDate`. Each may be missing. */
export type OrderDates = Record<string, string | null | undefined>

interface Role { role?: string, council_id?: number }
type Window = 'Early' | 'Main'

const levels: Record<string, string | undefined> = {
  'TROOP': 'troop',
  'SERVICE UNIT': 'serviceUnit',
  'DISTRICT': 'district',
  'COUNCIL': 'council',
}
const levelOf = (role?: Role) => levels[role?.role?.toUpperCase() ?? '']

const dayOf = (text?: string | null): Day | undefined => dayAt(text) || undefined

const startOf = (dates: OrderDates, window: Window) => dayOf(dates[`${window.toLowerCase()}OrderCreationStartDate`])
const dueOf = (dates: OrderDates, window: Window, level?: string) => dayOf(dates[`${level}${window}OrderDueDate`])
const startsOf = (dates: OrderDates) => [startOf(dates, 'Early'), startOf(dates, 'Main')].filter(day => day !== undefined)

const hasDueDates = (dates: OrderDates) =>
  Object.values(levels).some(level => dueOf(dates, 'Early', level) ?? dueOf(dates, 'Main', level))

/** How messages write a day: "March 05, 2018". */
export const spellDay = (day: Day) => showDay(day, 'MMMM DD, YYYY')

/** When an order of this type is due at the user's level; empty without such a date. Troop orders go with the main ones. */
export function deadlineOf(dates: OrderDates = {}, role: Role | undefined, typeId: unknown) {
  const due = dueOf(dates, enumHelper.isRecognitionOrderTypeEarly(typeId) ? 'Early' : 'Main', levelOf(role))
  return due ? `${showDay(due, 'MMMM D, YYYY')} @ 11:59 PM` : ''
}

/** The day on which the first window opens, as long as that is still ahead. */
export function firstStartAhead(dates: OrderDates = {}, today: Day) {
  const [first] = startsOf(dates).sort()
  return first && first > today ? first : undefined
}

/** Whether the user may create an order today, and the dates to be told: starts that are ahead, a due date gone by. */
export function creationWindow(dates: OrderDates, allowsEarly: boolean, role: Role | undefined, today: Day) {
  const level = enumHelper.isCouncilUser(role?.council_id, role?.role) ? 'council' : levelOf(role)
  const look = (window: Window) => {
    const [start, due] = [startOf(dates, window), dueOf(dates, window, level)]
    // A missing date closes its window only when a sibling of it is set.
    const isAhead = start ? today < start : startsOf(dates).length > 0
    const isPast = due ? today > due : hasDueDates(dates)
    return { isOpen: !isAhead && !isPast, starts: isAhead ? start : undefined, ended: isPast ? due : undefined }
  }
  const early = allowsEarly ? look('Early') : undefined
  const main = look('Main')
  return { isOpen: early?.isOpen || main.isOpen, mainStarts: main.starts, mainEnded: main.ended, earlyStarts: early?.starts }
}
