import dayjs from 'dayjs'
import { dayAt, fromDay, type Day } from '@/services/tools/days'
import type { EventBody, EventRecord } from './eventService'

/** By `ownerId`, from 1 on. */
export const eventKinds = [
  { label: 'Events', color: '#cb6bb2' },
  { label: 'Initial Order', color: '#56ca85' },
  { label: 'End Early Recognition Order', color: '#1e90ff' },
  { label: 'End Recognition Order', color: '#ff9747' },
  { label: 'End Sales Season', color: '#119747' },
]

/** What the form holds. It is a copy: the event itself changes only with a save. */
export interface EventEntry { text: string, start: Day, end: Day, description: string }

export const entryOf = ({ text, startDate, endDate, description }: EventRecord): EventEntry =>
  ({ text, start: dayAt(startDate), end: dayAt(endDate ?? startDate), description: description ?? '' })

/** An event ends with the last millisecond of its last day, however often it is saved. */
export function bodyOf({ text, start, end, description }: EventEntry, stored?: EventRecord): EventBody {
  const keepsStart = stored && dayAt(stored.startDate) === start
  return {
    ...(stored && { ID: stored.ID }),
    text,
    startDate: dayjs(keepsStart ? stored.startDate : fromDay(start)).valueOf(),
    endDate: dayjs(fromDay(end)).endOf('day').valueOf(),
    description,
  }
}

/** Why the user can't change it, if she can't. */
export function lockOf({ is_automated, can_edit }: EventRecord) {
  if (is_automated) return 'Unable to edit automated calendar events.'
  if (can_edit === false) return 'Only Council users and Admins can edit calendar events.'
}

/**
 * As the calendar draws it. What begins at midnight fills whole days, and ends before the day that is named.
 * It has no id there: automated dates share theirs with other events.
 */
export function drawn(event: EventRecord) {
  const [start, end] = [dayjs(event.startDate), dayjs(event.endDate ?? event.startDate)]
  const allDay = start.isSame(start.startOf('day'))
  return {
    title: event.text ?? '',
    allDay,
    start: start.toDate(),
    end: (allDay ? end.startOf('day').add(1, 'day') : end).toDate(),
    color: (eventKinds[event.ownerId - 1] ?? eventKinds[0]!).color,
    extendedProps: { event },
  }
}
