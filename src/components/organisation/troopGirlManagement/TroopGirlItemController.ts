/*
 * Holds the state behind the form for one girl, from reading her record and the choices to saving
 * her. init() reads the girl and the lists side by side, and the recognition plans follow once her
 * troop is known. A change of troop asks for the plans again and swaps or drops a plan that the
 * new troop lacks. submit() checks the draft, pads the member id, waits for such a swap and sends
 * the record, with a second request if the server asks back.
 */
import { PerChoice } from '@/forms/PerChoice'
import { confirm, notify } from '@/platform/dialogs'
import { act } from '@/services/requests/act'
import { dataService } from '@/services/requests/dataService'
import { firstMessage } from '@/services/requests/firstMessage'
import { inTime } from '@/services/requests/inTime'
import { LoadedList } from '@/services/requests/LoadedList'
import { ActionBits } from '@/widgets/serverPages/ActionBits'
import { Draft } from '../Draft'
import { formatWFNAID } from './formatWFNAID'
import { isDone, PERMISSION_MANAGE_GIRLS, troopGirlService, type TroopGirl } from './troopGirlService'

const tellFailure = (text: string) => notify(text, 'error', 5000)

export class TroopGirlItemController {
  draft = new Draft<TroopGirl>()
  lists = {
    troops: new LoadedList(),
    plans: new LoadedList(),
    grades: new LoadedList(),
    apparel: new LoadedList(),
    socks: new LoadedList(),
  }

  /**
   * The girl as the server sent her. The draft gets a shallow copy, so a troop or plan chosen in
   * the form doesn't change these fields, and isPlanHere can compare with them.
   */
  private _stored?: TroopGirl
  private _plansByTroop?: PerChoice<TroopGirl['recognitionplan_id']>
  /** The plan that she had in this troop before another troop was chosen. */
  private _formerPlan?: number | null
  private _plansReading?: Promise<void>
  private readonly _rights = new ActionBits(() => dataService.get('/ported/girl/permission'))

  /** 0 for a new girl. */
  constructor(private readonly girlId: number, private readonly _troopGirlService = troopGirlService) {}

  get mayManage() {
    return this._rights.allow(PERMISSION_MANAGE_GIRLS)
  }

  /** What the user can't change doesn't hold her up. But no girl is made without her names and her troop. */
  get checksAllFields() {
    // A new girl has the id 0, so she is checked in full even while the rights are unknown or
    // couldn't be read.
    return this.mayManage || !this.girlId
  }

  get parentHasAccount() {
    return this.girlId > 0 && this.draft.record?.user_exists === true
  }

  get lacksChoices() {
    return this._rights.failed || Object.values(this.lists).some(list => list.failed)
  }

  async init() {
    await this.loadChoices(this.draft.load(() => this.read()))
  }

  /** A user's only troop is chosen for a new girl, whichever of the two answers comes first. */
  async loadChoices(girl?: Promise<unknown>) {
    const { lists, _troopGirlService: service } = this
    void this._rights.load()
    void lists.grades.load(service.getGirlGradeLevel)
    void lists.apparel.load(() => service.getClothSizes(1))
    void lists.socks.load(() => service.getClothSizes(2))
    // The only troop can be filled in once both the girl and the troops are there, so these two
    // are awaited together. The other lists fill in their own time. Without a girl's promise, the
    // record already in the draft is used.
    await Promise.all([girl, lists.troops.load(service.getTroops)])
    const { record } = this.draft
    const [only, another] = lists.troops.entries
    if (record && !this.girlId && only && !another) record.troop_id = Number(only.value)
    this.loadRecognitionPlans()
  }

  /**
   * Must run after the new troop is in the record and before the plan is touched, since the plan
   * found there is put down to the troop just left.
   */
  changeTroop() {
    const girl = this.draft.record!
    this._formerPlan = this._plansByTroop!.turnTo(girl.troop_id, girl.recognitionplan_id)
    // A plan she brings along stays for now; only an empty one is replaced at once. If she had 72
    // here and took 80 elsewhere, 80 stays until this troop's plans have come, and then gives way
    // to 72 if it isn't among them.
    girl.recognitionplan_id ||= this._formerPlan ?? null
    this.loadRecognitionPlans()
  }

  loadRecognitionPlans() {
    const troopId = this.draft.record?.troop_id
    if (troopId) this._plansReading = this.readPlansOf(troopId)
  }

  private async readPlansOf(troopId: number) {
    const { plans } = this.lists
    // Should no answer come, the plans of the troop before must not be chosen for this one.
    const isRead = await plans.loadAfresh(() => inTime(this._troopGirlService.getMainRecognitionPlans(troopId)))
    if (!isRead || !this.hasForeignPlan) return
    this.draft.record!.recognitionplan_id = this.isPlanHere(this._formerPlan) ? this._formerPlan : null
  }

  /** She takes her plan along into another troop only if that has it too. */
  private get hasForeignPlan() {
    const { recognitionplan_id: plan, recognitionplan_enabled } = this.draft.record!
    return Boolean(plan && recognitionplan_enabled) && !this.isPlanHere(plan)
  }

  /** Offered by her troop, or stored there. */
  private isPlanHere(plan?: number | null) {
    const { _stored: stored, lists } = this
    // Choices may carry their values as text, hence Number. A stored plan counts in its stored
    // troop even when the list no longer offers it, so opening a girl doesn't lose it.
    return lists.plans.entries.some(({ value }) => Number(value) === plan)
      || (plan === stored?.recognitionplan_id && this.draft.record!.troop_id === stored?.troop_id)
  }

  formatMemberId() {
    const girl = this.draft.record!
    girl.wfna_id = formatWFNAID(girl.wfna_id)
  }

  /** True when she is saved. */
  async submit() {
    if (!this.draft.passes()) return false
    this.formatMemberId()
    return this.save(this.draft.record!)
  }

  private async save(girl: TroopGirl) {
    const sent = await this.draft.send(async () => {
      // readPlansOf changes the very record that is sent below. Without the wait, a save pressed
      // right after a change of troop could send a plan that the new troop doesn't have.
      if (this.hasForeignPlan) await this._plansReading
      return this._troopGirlService.saveTroopGirl(girl)
    })
    if (!sent) return false
    if (isDone(sent.answer)) return true
    const { StatusCode, Message } = sent.answer ?? {}
    // A status above 0 has returned already, and -1 goes on to the question. Anything else is told
    // as a failure, also 0 or an empty answer.
    if (StatusCode !== -1) return tellFailure(firstMessage(sent.answer))
    const agrees = () => confirm({ title: 'Create Girl', text: Message ?? '' })
    return Boolean(await act(() => this._troopGirlService.createTroopGirlForced(girl), { agrees, failed: tellFailure }))
  }

  private async read(): Promise<TroopGirl> {
    const isNew = !this.girlId
    const girl = await (isNew ? this._troopGirlService.createTroopGirl() : this._troopGirlService.getTroopGirl(this.girlId))
    this._stored = girl
    this._plansByTroop = new PerChoice(girl.troop_id)
    const parent = { ...girl.parent, required: false }
    // A troop id of 0 becomes null, meaning that no troop is chosen. Spreading a parent of null
    // above gives an object with just the required flag.
    if (isNew) return { ...girl, parent, clothsizes: {}, troop_id: girl.troop_id || null }
    return { ...girl, parent, clothsizes: girl.clothsizes ?? {}, create_account: girl.user_exists }
  }
}
