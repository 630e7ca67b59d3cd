import { GLOBAL_IMAGES } from '@/app/images'
import { atServer } from '@/services/requests/serverAddress'
import type { ActivityPlanEntry, GirlSkill } from '../dashboardEntries'

/** The built-in patches of the skills 1 to 5. */
const patches = (['goal_setting', 'decision_making', 'people_skills', 'business_ethics', 'money_management'] as const)
  .map(key => GLOBAL_IMAGES.images[key])

export function skillOf(id: number, skills: readonly GirlSkill[] = []) {
  const skill = skills.find(known => known.id === id)
  return { name: skill?.name ?? '', picture: atServer(skill?.image_url ?? '') || patches[id - 1] }
}

/** The ids of the skills whose patch is earned: one of their activities is both planned and achieved. */
export const calculateVirtualBadges = (activities: readonly ActivityPlanEntry[]) =>
  [...new Set(activities.filter(({ plans, achieved }) => plans === true && achieved === true).map(({ skill_id }) => skill_id))]

const wordsOf = ({ description }: ActivityPlanEntry) => (description ?? '').toLowerCase()

/** By skill, then by description. */
export const sortActivities = (activities: readonly ActivityPlanEntry[]) =>
  [...activities].sort((a, b) => a.skill_id - b.skill_id || wordsOf(a).localeCompare(wordsOf(b)))
