/*
 * Holds a girl's skills and her activities as read from the server, derives the lists for a view
 * from them, and sends her changes back. The getters give empty lists until something is loaded. A
 * change of the plan flag is made on the row first and then sent, while creating and editing go
 * through one dialog record and read the activities again afterwards.
 */
import { toast } from '@/platform/messages'
import { act } from '@/services/requests/act'
import type { ActivityPlanEntry } from '@/widgets/dashboard/dashboardEntries'
import { Loaded } from '@/services/requests/Loaded'
import { calculateVirtualBadges, sortActivities } from '@/widgets/dashboard/skills/skills'
import { girlDashboardService } from '../girlDashboardService'

/** The activities by which a girl earns the patches of the five skills: those on offer, and her own. */
export class ActivityPlans {
  readonly skills = new Loaded(() => this._service.getGirlSkills())
  readonly activities = new Loaded(() => this._service.getGirlActivityPlan())
  /** What stands in the dialog. A new activity has no id. */
  activityModal?: { id?: number, skill: number | null, activityDescription: string }

  constructor(private readonly _service = girlDashboardService) {}

  get girlSkillsList() {
    return (this.skills.value ?? []).map(({ id, name }) => ({ code: id, value: name }))
  }

  get skillIds() {
    return this.girlSkillsList.map(({ code }) => code)
  }

  get girlActivityList() {
    return sortActivities(this.activities.value ?? [])
  }

  get girlVirtualBadges() {
    return calculateVirtualBadges(this.activities.value ?? [])
  }

  async onPlansChange(activity: ActivityPlanEntry, plans: boolean) {
    const done = `The activity has been successfully ${plans ? 'added to' : 'removed from'} your plan.`
    // The flag is set before the request, so the row changes at once. A falsy result from act
    // turns it back: a failed plans = true ends as false.
    activity.plans = plans
    const { id } = activity
    const saved = await act(() => this._service.patchGirlActivityPlanPlans({ id, plans }), { done })
    if (!saved) activity.plans = !plans
  }

  addCustomActivity() {
    this.activityModal = { skill: null, activityDescription: '' }
  }

  editCustomActivity({ id, skill_id, description }: ActivityPlanEntry) {
    this.activityModal = { id, skill: skill_id, activityDescription: description ?? '' }
  }

  close() {
    this.activityModal = undefined
  }

  async saveCustomActivity() {
    const { id, skill, activityDescription: description } = this.activityModal!
    // Only null or undefined counts as no skill, so a code of 0 would pass.
    if (skill == null || !description) return toast('Skill/Description cannot be empty.', 'error')
    const activity = { skill_id: skill, description }
    // The missing id marks a new activity.
    const saved = id === undefined
      ? await act(() => this._service.postGirlActivityPlan(activity), { done: 'Activity has been created.' })
      : await act(() => this._service.putGirlActivityPlan(id, activity), { done: 'Activity has been updated.' })
    // Without a result the dialog stays open with what she typed, and the list is not read again.
    if (!saved) return
    // A result with isLeft also keeps the dialog open, but the list is still read again.
    if (!saved.isLeft) this.close()
    await this.activities.load()
  }

  deleteCustomActivity({ id }: ActivityPlanEntry) {
    const deletion = () => this.activities.deleteEntry(id, () => this._service.deleteGirlActivityPlan(id))
    return act(deletion, { done: 'Activity has been deleted.' })
  }
}
