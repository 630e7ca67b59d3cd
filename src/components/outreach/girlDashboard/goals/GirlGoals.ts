import { reactive } from 'vue'
import { toast } from '@/platform/messages'
import { act } from '@/services/requests/act'
import type { GirlSales, RecognitionGoals } from '@/widgets/dashboard/dashboardEntries'
import { recognitionPlanDocument } from '@/widgets/dashboard/dashboardService'
import { totalsOf } from '@/widgets/dashboard/girlSales/girlSalesFigures'
import { Loaded } from '@/services/requests/Loaded'
import { girlDashboardService } from '../girlDashboardService'
import { LevelBar } from './LevelBar'

/** A girl's sales and her two goals: a number of packages, and a level of her recognition plan. */
export class GirlGoals {
  readonly bar = reactive(new LevelBar()) as LevelBar
  /** `saved` is what the server holds, `typed` what stands in the box "My Goal". */
  readonly salesGoal = reactive({ saved: 0, typed: null as number | null | undefined })

  // Each of these three is asked for once the one before has answered.
  readonly sales: Loaded<GirlSales> = new Loaded(
    async () => await this._service.getGirlSales() ?? this.sales.value ?? {},
    sales => this.takeSales(sales),
  )

  readonly plan = new Loaded(() => this._service.getRecognitionPlan(), plan => this.takePlan(plan))
  private readonly documents = new Loaded(() => this._service.getDocumentsInfo(recognitionPlanDocument))

  /** The dialog for her other orders reloads the sales too, and leaves goals and levels as they are. */
  private isDue = true

  constructor(private readonly _girlId: () => number | undefined, private readonly _service = girlDashboardService) {}

  get girlSalesTotal() {
    return totalsOf(this.sales.value).credited
  }

  get recognitionPlanPdfId() {
    const [first] = this.documents.value ?? []
    return first?.id == null ? '' : first.docguid ?? ''
  }

  async loadGirlSales() {
    this.isDue = true
    await this.sales.load()
  }

  private takeSales({ sales_goal }: GirlSales) {
    if (!this.isDue) return
    this.isDue = false
    Object.assign(this.salesGoal, { saved: sales_goal ?? 0, typed: sales_goal })
    void this.plan.load()
  }

  private takePlan(plan: RecognitionGoals) {
    this.bar.build(plan, this.sales.value)
    void this.documents.load()
  }

  /** Saves a sales goal, and with it the level that is named or else the one that it falls into. */
  async onUpdateGirlGoalClick(goal?: number | null, levelId?: number) {
    if (goal && goal < 0) return toast('Goal cannot be a negative number.', 'error')
    await this.save('Goal has been updated.', async (girl_id) => {
      await this.levelsRead()
      levelId ??= this.bar.levelFor(goal ?? 0)?.id
      await this._service.patchGirlSales({ girl_id, sales_goal: goal ?? '' })
      Object.assign(this.salesGoal, { saved: goal ?? 0, typed: goal })
      // A number of packages says nothing about a level that goes by name: she keeps the one that she has chosen.
      if (levelId !== undefined || this.bar.type === 'RANGE') await this.saveLevel(girl_id, levelId)
    })
  }

  async recognitionLevelSelectGoal() {
    const { id, min } = this.bar.viewed!
    if (this.bar.type === 'LEVEL') {
      await this.save('Recognition goal has been updated.', girl_id => this.saveLevel(girl_id, id))
    } else if (this.bar.type === 'RANGE') {
      await this.onUpdateGirlGoalClick(min ?? 0, id)
    }
  }

  /** Without her levels, saving would take away the one that she has chosen. Not every girl has a plan. */
  private async levelsRead() {
    await this.sales.needed()
    await this.plan.needed().catch((failure) => { if (!this.plan.isRead) throw failure })
  }

  private async saveLevel(girl_id: number, id?: number) {
    await this._service.patchGirlRecognition({ girl_id, recognition_goal: id })
    this.bar.goalId = id ?? this.bar.goalId
  }

  private async save(done: string, send: (girlId: number) => Promise<unknown>) {
    const girlId = this._girlId()
    if (girlId) await act(() => send(girlId), { done })
    else toast()
  }
}
