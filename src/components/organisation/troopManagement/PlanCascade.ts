import { FilledIn } from '@/forms/FilledIn'
import { PerChoice } from '@/forms/PerChoice'
import type { Choice } from '@/services/requests/dataService'
import { Reading } from '@/services/requests/Reading'
import { troopService, type TroopPlanAssignment, type TroopRecord } from './troopService'

const noneSelected: Choice = { text: '(None Selected)', value: '0' }
const noRecognitionPlan: Choice = { text: 'No Recognition Plan', value: '0' }

/** What hangs on a proceed plan: the recognition plans that the troop has, and those that it may take. */
interface UnderProceedPlan {
  chosen: Omit<TroopPlanAssignment, 'proceedplan_id'>
  offered: Record<'main' | 'troop', Choice[]>
}

const nothingYet = (): UnderProceedPlan => ({
  chosen: { main_recognitionplan_id: 0, troop_recognitionplan_id: 0, early_recognitionplan_id: 0 },
  offered: { main: [noneSelected], troop: [noneSelected] },
})

/**
 * The plans that a troop may take. Its level narrows the proceed plans; the proceed plan decides the main plans and the
 * notes; proceed and main plan together decide the early plan and the troop plans.
 */
export class PlanCascade {
  proceedPlans: Choice[] = []
  offered = nothingYet().offered
  earlyPlanName = ''
  notes = ''
  private readonly readings = {
    proceed: new Reading(),
    main: new Reading(),
    troop: new Reading(),
    early: new Reading(),
    notes: new Reading(),
  }

  private troop!: TroopRecord
  private perProceedPlan?: PerChoice<UnderProceedPlan>
  /** What isn't offered under another choice. */
  private readonly cleared = new FilledIn()

  constructor(private readonly service = troopService) {}

  /** The troop's plans may still change by themselves. */
  get isWaiting() {
    const { main, troop, early } = this.readings
    return [main, troop, early].some(reading => reading.loading)
  }

  get failed() {
    return Object.values(this.readings).some(reading => reading.failed)
  }

  /** While there is no troop yet. */
  loadAllProceedPlans() {
    return this.ask('proceed', () => this.service.getProceedPlans(0), (plans) => { this.proceedPlans = plans ?? [] })
  }

  /** Asks for all that hangs on a troop's choices, and keeps the choices meanwhile. */
  loadFor(troop: TroopRecord) {
    this.troop = troop
    this.perProceedPlan ??= new PerChoice(troop.proceedplan_id)
    this.loadUnderProceedPlan()
    if (troop.trooplevel_id !== undefined) this.onLevelChanged()
  }

  /** The chosen proceed plan stays, also where the new level doesn't offer it. */
  onLevelChanged() {
    void this.ask('proceed', () => this.service.getProceedPlans(this.troop.trooplevel_id ?? null), (plans) => {
      this.proceedPlans = [noneSelected, ...plans ?? []]
    })
  }

  onProceedPlanChanged() {
    this.cleared.takeBack()
    const { proceedplan_id: proceed, main_recognitionplan_id, troop_recognitionplan_id, early_recognitionplan_id } = this.troop
    const left = { chosen: { main_recognitionplan_id, troop_recognitionplan_id, early_recognitionplan_id }, offered: this.offered }
    const { chosen, offered } = this.perProceedPlan!.turnTo(proceed, left) ?? nothingYet()
    this.offered = offered
    Object.assign(this.troop, chosen)
    Object.assign(this.troop.action, { can_edit_main_plan: false, can_edit_troop_plan: false })
    this.earlyPlanName = ''
    const { main, troop, early, notes } = this.readings
    for (const reading of [main, troop, early, notes]) reading.forget()
    this.loadUnderProceedPlan()
  }

  onMainPlanChanged() {
    this.cleared.takeBack()
    this.loadUnderMainPlan()
  }

  private loadUnderMainPlan() {
    const { proceedplan_id: proceed, main_recognitionplan_id: main } = this.troop
    if (!proceed) return
    void this.ask('troop', () => this.service.getTroopRecognitionPlans(proceed, main), (plans) => {
      this.offer('troop', plans ?? [])
    })
    void this.ask('early', () => this.service.getEarlyRecognitionPlan(proceed, main), (plan) => {
      this.troop.early_recognitionplan_id = Number(plan?.value ?? 0)
      this.earlyPlanName = (plan ?? noRecognitionPlan).text
    })
  }

  private loadUnderProceedPlan() {
    const { proceedplan_id: proceed } = this.troop
    if (!proceed) return
    void this.ask('main', () => this.service.getMainRecognitionPlans(proceed), (plans) => {
      const before = this.troop.main_recognitionplan_id
      this.offer('main', plans ?? [])
      if (this.troop.main_recognitionplan_id !== before) this.loadUnderMainPlan()
    })
    void this.ask('notes', () => this.service.getProceedPlanNotes(proceed), (answer) => {
      this.notes = answer?.notes || 'No Notes Available'
    })
    this.loadUnderMainPlan()
  }

  private offer(kind: 'main' | 'troop', plans: Choice[]) {
    const { troop } = this
    const chosen = `${kind}_recognitionplan_id` as const
    const mayChoose = troop.action.can_manage_proceed_plan === true
    const hasNone = !plans.length || (!mayChoose && !troop[chosen])
    const [only, another] = plans
    const wasOffered = this.offered[kind].some(({ value }) => value === only?.value)
    this.offered[kind] = hasNone ? [noRecognitionPlan] : [noneSelected, ...plans]
    troop.action[`can_edit_${kind}_plan`] = mayChoose && !hasNone
    if (hasNone) this.cleared.fill(troop, { [chosen]: 0 })
    // One that was offered before, and isn't chosen, was declined.
    else if (!troop.id && only && !another && !wasOffered) troop[chosen] = Number(only.value)
  }

  private ask<Answer>(question: keyof typeof this.readings, request: () => Promise<Answer>, take: (answer: Answer) => void) {
    return this.readings[question].read(request().then(answer => ({ answer })), ({ answer }) => take(answer))
  }
}
