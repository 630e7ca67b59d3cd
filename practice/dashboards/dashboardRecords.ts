import type { ActivityPlanEntry } from '@/widgets/dashboard/dashboardEntries'
import { day } from '../council/dates'
import type { Council, Girl, Packages, Troop, User } from '../council/model'
import type { Records } from '../council/records'

/** What is written to all girls of a troop, or as a cheer to one of them. */
export interface TroopMessage {
  id: number
  troop: Troop
  girl?: Girl
  writer: User
  subject: string
  /** Plain text. */
  text: string
  date: string
}

export interface Activity extends Omit<ActivityPlanEntry, 'actions'> {
  /** She has thought of it herself. */
  isOwn?: boolean
}

/** What a girl has set out to do, and what she reports herself. */
export interface GirlProgress {
  goal: number
  /** The id of a row of her recognition plan. */
  recognitionGoal?: number
  otherOrders: Packages
  activities: Activity[]
}

declare module '../council/model' {
  interface Council {
    troopMessages: TroopMessage[]
    /** The office's messages that somebody has put away, as "role id:message id". */
    dismissedMessages: Set<string>
    troopGoals: Map<Troop, { goal: number, description: string }>
    girlProgress: Map<Girl, GirlProgress>
  }
}

export const records: Records = {
  troopMessages: firstMessages,
  dismissedMessages: () => new Set(),
  troopGoals: () => new Map(),
  girlProgress: () => new Map(),
}

function firstMessages(council: Council): TroopMessage[] {
  const writer = council.usersByName.get('troop')!
  const troop = writer.role!.troop!
  const written = (daysAgo: number) => ({ troop, writer, date: `${day(council, -daysAgo)}T17:05:00` })
  return [
    { id: 5001, ...written(3), subject: 'Booth on Saturday', text: 'Bring your vest and warm gloves.' },
    { id: 5002, ...written(1), girl: troop.girls[0], subject: '', text: 'What a start. Keep going!' },
  ]
}

export const skills = ['Goal Setting', 'Decision Making', 'People Skills', 'Business Ethics', 'Money Management']

/** Two for each skill. */
const suggestions = [
  'Set a goal and tell your family', 'Draw a chart of your progress',
  'Choose a booth with your troop', 'Help decide what the troop does with its money',
  'Practise what to say to a customer', 'Write a thank-you note',
  'Deliver every order on time', 'Tell customers what is in each cookie',
  'Count change at a booth', 'Make a budget for a trip',
]

const firstGoal = 150
export const goalOfGirl = (council: Council, girl: Girl) => council.girlProgress.get(girl)?.goal ?? firstGoal

export const goalOfTroop = (council: Council, troop: Troop) =>
  council.troopGoals.get(troop) ?? { goal: firstGoal * troop.girls.length, description: 'A weekend at horse camp' }

/** Made when it is first asked for: few of a council's girls ever are. */
export function progressOf({ girlProgress, troops }: Council, girl: Girl): GirlProgress {
  if (!girlProgress.has(girl)) {
    // Only the first troop is under way: a girl who has just come has achieved nothing.
    const hasBegun = girl.troop === troops.values().next().value
    const activities = suggestions.map((description, i) =>
      ({ id: i + 1, skill_id: Math.floor(i / 2) + 1, description, plans: hasBegun && i % 4 === 0, achieved: hasBegun && i === 0 }))
    girlProgress.set(girl, { goal: firstGoal, otherOrders: {}, activities })
  }
  return girlProgress.get(girl)!
}
