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

  private storedTroop?: number | null
  private _plansReading?: Promise<void>
  private readonly _rights = new ActionBits(() => dataService.get('/ported/girl/permission'))

  /** 0 for a new girl. */
  constructor(private readonly girlId: number, private readonly _troopGirlService = troopGirlService) {}

  get mayManage() {
    return this._rights.allow(PERMISSION_MANAGE_GIRLS)
  }

  /** What the user can't change doesn't hold her up. But no girl is made without her names and her troop. */
  get checksAllFields() {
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
    await Promise.all([girl, lists.troops.load(service.getTroops)])
    const { record } = this.draft
    const [only, another] = lists.troops.entries
    if (record && !this.girlId && only && !another) record.troop_id = Number(only.value)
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
    const girl = this.draft.record!
    const isOffered = plans.entries.some(({ value }) => Number(value) === girl.recognitionplan_id)
    if (isRead && !isOffered && this.takesPlanAlong) girl.recognitionplan_id = null
  }

  /** She keeps her plan in another troop only if that has it too. */
  private get takesPlanAlong() {
    const { troop_id, recognitionplan_id, recognitionplan_enabled } = this.draft.record!
    return troop_id !== this.storedTroop && Boolean(recognitionplan_id && recognitionplan_enabled)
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
      if (this.takesPlanAlong) await this._plansReading
      return this._troopGirlService.saveTroopGirl(girl)
    })
    if (!sent) return false
    if (isDone(sent.answer)) return true
    const { StatusCode, Message } = sent.answer ?? {}
    if (StatusCode !== -1) return tellFailure(firstMessage(sent.answer))
    const agrees = () => confirm({ title: 'Create Girl', text: Message ?? '' })
    return Boolean(await act(() => this._troopGirlService.createTroopGirlForced(girl), { agrees, failed: tellFailure }))
  }

  private async read(): Promise<TroopGirl> {
    const isNew = !this.girlId
    const girl = await (isNew ? this._troopGirlService.createTroopGirl() : this._troopGirlService.getTroopGirl(this.girlId))
    this.storedTroop = girl.troop_id
    const parent = { ...girl.parent, required: false }
    if (isNew) return { ...girl, parent, clothsizes: {}, troop_id: girl.troop_id || null }
    return { ...girl, parent, clothsizes: girl.clothsizes ?? {}, create_account: girl.user_exists }
  }
}
