import type { RecognitionGoalLevel, RecognitionGoals } from '@/widgets/dashboard/dashboardEntries'

/** A level's first reward, in whichever form the server has written them. */
function firstReward({ items, items_list }: RecognitionGoalLevel) {
  const grouped = items_list?.flat()[0]
  return items?.[0] ?? (grouped && { name: grouped.item_name, url: grouped.image_url })
}

/** One card for each level; nothing for a plan without a type, or whose first level has no reward. */
export function planCards(goals: RecognitionGoals | null) {
  const levels = goals?.plan ?? []
  if (!goals?.type || !levels[0] || !firstReward(levels[0])) return
  const isRange = goals.type === 'RANGE'
  return levels.map(level => ({
    heading: isRange ? `Sell ${level.min ?? ''} - ${level.max ?? ''}` : level.name,
    subheading: isRange ? 'Packages' : '',
    reward: firstReward(level),
  }))
}
