/*
 * Holds the office's messages and tasks and picks those that a role finds on its dashboard. Both
 * kinds share the fields of a notice and pass the same test, `reaches`, on being active and on
 * roles. Messages must also have been sent and not be due for removal, while a task may borrow its
 * due date from another. The records at the bottom of the data path live in two maps on the
 * council.
 */
import type { Day } from '@/services/tools/days'
import { day } from '../council/dates'
import type { Council, Role, RoleName } from '../council/model'
import type { Records } from '../council/records'

export const priorities = ['High', 'Normal', 'Low']
/**
 * The roles that a notice can be addressed to; other roles read along through `standsFor`. Saving
 * filters this list, so a notice's roles keep this order.
 */
export const tiers: RoleName[] = ['Council', 'District', 'Service Unit', 'Troop', 'Girl', 'Cupboard']

/** What the office tells some roles. */
export interface Notice {
  id: number
  /**
   * An inactive notice stays stored but reaches nobody.
   */
  active: boolean
  priority: string
  roles: RoleName[]
  title: string
  /** Markup, as its writer made it. */
  body: string
}

export interface OfficeMessage extends Notice {
  sender: string
  /** Absent in a draft. */
  sentOn?: Day
  /**
   * The first day on which the message is no longer shown: one with today's date is already gone.
   */
  removeOn?: Day
}

export interface OfficeTask extends Notice {
  /**
   * Absent in a tied task; `dueDayOf` finds the day that counts.
   */
  due?: Day
  /** The task whose due date it shares. */
  tiedTo?: number
}

declare module '../council/model' {
  interface Council {
    officeMessages: Map<number, OfficeMessage>
    officeTasks: Map<number, OfficeTask>
  }
}

const volunteers: RoleName[] = ['Council', 'District', 'Service Unit', 'Troop']

/**
 * Ids follow the position, and the map's key equals the id: the third of a list starting at 201 is
 * 203. A notice's own fields come last and so replace the defaults.
 */
const numbered = <Own>(first: number, notices: Own[]) => new Map(notices.map((own, i) =>
  [first + i, { id: first + i, active: true, priority: 'Normal', roles: volunteers, ...own }]))

export const records: Records = {
  officeMessages: council => numbered(201, [
    { title: 'Welcome to the sale', body: '<p><b>Have a sweet season!</b></p>', sentOn: day(council, -20), roles: tiers },
    {
      title: 'Snow on the pass',
      body: '<p>Cupboards open an hour later on Saturday.</p>',
      sentOn: day(council, -2),
      removeOn: day(council, 12),
      priority: 'High',
    },
    { title: 'End of season party', body: '<p>Save the date.</p>', priority: 'Low' },
  ].map(message => ({ ...message, sender: 'Denise Okafor' }))),
  // The second task refers to 301, the id that the first gets by its place, so moving or inserting
  // entries before it breaks the tie.
  officeTasks: council => numbered(301, [
    { title: 'Place the initial order', body: '<p>Count the girls\' order cards first.</p>', due: day(council, 14), priority: 'High' },
    { title: 'Choose a delivery time', body: '<p>Bring a car with an empty trunk.</p>', tiedTo: 301 },
    { title: 'Make the first deposit', body: '<p>Keep the bank\'s slip.</p>', due: day(council, 28) },
  ]),
}

const standsFor: Partial<Record<RoleName, RoleName>> = { 'Admin': 'Council', 'Sales Rep': 'Council', 'Delivery Agent': 'Cupboard' }
/**
 * A role outside `tiers` is replaced by the one it stands for: a Sales Rep sees what is addressed
 * to Council.
 */
const reaches = ({ active, roles }: Notice, { name }: Role) => active && roles.includes(standsFor[name] ?? name)

/** The office's messages that a role finds on its dashboard, the newest first. */
export const messagesFor = (council: Council, role: Role) => [...council.officeMessages.values()]
  .filter(message => reaches(message, role) && message.sentOn)
  .filter(({ removeOn }) => !removeOn || removeOn > day(council))
  .sort((a, b) => b.sentOn!.localeCompare(a.sentOn!) || b.id - a.id)
  .map(({ id, title, body, sentOn, sender }) => ({ id, subject: title, message: body, date: `${sentOn}T09:00:00`, sender, image_url: '' }))

/**
 * Looks one step only: 302 gets the day of 301. If the other task were tied itself, there would be
 * no day to find.
 */
export const dueDayOf = (council: Council, { due, tiedTo }: OfficeTask) => (tiedTo ? council.officeTasks.get(tiedTo)?.due : due)

/** The tasks that a role finds on its dashboard, the most pressing first. */
export const tasksFor = (council: Council, role: Role) => [...council.officeTasks.values()]
  .filter(task => reaches(task, role))
  .map(task => ({ id: task.id, title: task.title, description: task.body, due_date: dueDayOf(council, task) ?? '' }))
  .sort((a, b) => a.due_date.localeCompare(b.due_date))
