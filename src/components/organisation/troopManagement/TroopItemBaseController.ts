import type { ActOptions } from '@/services/requests/action'
import { LoadedList } from '@/services/requests/LoadedList'
import { askAt, markQuestion } from '@/services/requests/moments'
import { soon } from '@/services/requests/soon'
import { sessionService } from '@/services/session/sessionService'
import { Draft } from '../Draft'
import { PlanCascade } from './PlanCascade'
import type { Editable } from './troopRights'
import { troopService, type TroopRecord } from './troopService'

const owingQuestions: Record<number, string> = { 1: 'Warning for funds owing?', 2: 'Blocking for funds owing?' }

/** What the troop's dialog and its own page share: the record, the lists of their choices, and the plans. */
export abstract class TroopItemBaseController {
  draft = new Draft<TroopRecord>()
  troopLevels = new LoadedList()
  serviceUnits = new LoadedList()
  plans: PlanCascade
  allowsEarlyPlan = false
  owingQuestion = ''
  role = ''

  constructor(protected readonly _troopService = troopService, private readonly _sessionService = sessionService) {
    this.plans = new PlanCascade(_troopService)
  }

  abstract get editable(): Editable
  protected abstract read(): Promise<TroopRecord>
  /** Readies the record, which has all of its parts by now, for the form. */
  protected abstract prepare(troop: TroopRecord): void

  get lacksChoices() {
    return this.troopLevels.failed || this.serviceUnits.failed || this.plans.failed
  }

  async init() {
    this.loadChoices()
    // They decide which fields there are.
    const beside = soon(Promise.all([this.loadRole(), this.loadPreferences()]))
    const troop = await this.draft.load(async () => setTroopInfoDefaultValues(await this.read().finally(() => beside)))
    if (!troop) return
    this.prepare(troop)
    this.plans.loadFor(troop)
  }

  loadChoices() {
    void this.troopLevels.load(this._troopService.getTroopLevels)
    void this.serviceUnits.load(this._troopService.getServiceUnits)
    if (this.draft.record) this.plans.loadFor(this.draft.record)
    else void this.plans.loadAllProceedPlans()
  }

  /** Whoever is being looked up for a contact belongs to what is saved. */
  protected send(request: () => Promise<unknown>, options?: Pick<ActOptions, 'agrees'>) {
    const { draft } = this
    return draft.send(async () => {
      const pressedAt = markQuestion()
      await Promise.all([...draft.form.lookUps].map(lookUp => lookUp()))
      // What she enters meanwhile is still unsaved.
      return askAt(pressedAt, request)
    }, options)
  }

  private async loadRole() {
    const me = await this._sessionService.getMeInfo().catch(() => undefined)
    this.role = me?.role?.role ?? ''
  }

  /** Without them there is no early plan to show, and the form works all the same. */
  private async loadPreferences() {
    const preferences = await this._sessionService.getCouncilPreferences().catch(() => undefined)
    this.allowsEarlyPlan = preferences?.allowsEarlyRecognitionPlan === true
    this.owingQuestion = owingQuestions[preferences?.fundowingdisplaywarning ?? 0] ?? ''
  }
}

const setTroopInfoDefaultValues = (troop: TroopRecord): TroopRecord => ({
  ...troop,
  proceedplan_id: troop.proceedplan_id || 0,
  main_recognitionplan_id: troop.main_recognitionplan_id || 0,
  troop_recognitionplan_id: troop.troop_recognitionplan_id || 0,
  primary_contact: troop.primary_contact ?? {},
  alternate_contact: troop.alternate_contact ?? {},
  action: troop.action ?? {},
})
