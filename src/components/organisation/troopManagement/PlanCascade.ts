import type { Choice } from '@/services/requests/dataService'
import { Reading } from '@/services/requests/Reading'
import { troopService, type TroopRecord } from './troopService'

const noneSelected: Choice = { text: '(None Selected)', value: '0' }
const noRecognitionPlan: Choice = { text: 'No Recognition Plan', value: '0' }

/**
 * The plans that a troop may take. Its level narrows the proceed plans; the proceed plan decides the main plans and the
 * notes; proceed and main plan together decide the early plan and the troop plans.
 */
export class PlanCascade {
  proceedPlans: Choice[] = []
  offered = { main: [noneSelected], troop: [noneSelected] }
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
    Object.assign(this.troop, { main_recognitionplan_id: 0, troop_recognitionplan_id: 0, early_recognitionplan_id: 0 })
    Object.assign(this.troop.action, { can_edit_main_plan: false, can_edit_troop_plan: false })
    this.offered = { main: [noneSelected], troop: [noneSelected] }
    this.earlyPlanName = ''
    const { main, troop, early, notes } = this.readings
    for (const reading of [main, troop, early, notes]) reading.forget()
    this.loadUnderProceedPlan()
  }

  onMainPlanChanged() {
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
      if (this.troop.main_recognitionplan_id !== before) this.onMainPlanChanged()
    })
    void this.ask('notes', () => this.service.getProceedPlanNotes(proceed), (answer) => {
      this.notes = answer?.notes || 'No Notes Available'
    })
    this.onMainPlanChanged()
  }

  private offer(kind: 'main' | 'troop', plans: Choice[]) {
    const { troop } = this
    const chosen = `${kind}_recognitionplan_id` as const
    const mayChoose = troop.action.can_manage_proceed_plan === true
    const hasNone = !plans.length || (!mayChoose && !troop[chosen])
    this.offered[kind] = hasNone ? [noRecognitionPlan] : [noneSelected, ...plans]
    troop.action[`can_edit_${kind}_plan`] = mayChoose && !hasNone
    if (hasNone) troop[chosen] = 0
    else if (!troop.id && plans.length === 1) troop[chosen] = Number(plans[0]!.value)
  }

  private ask<Answer>(question: keyof typeof this.readings, request: () => Promise<Answer>, take: (answer: Answer) => void) {
    return this.readings[question].read(request().then(answer => ({ answer })), ({ answer }) => take(answer))
  }
}
