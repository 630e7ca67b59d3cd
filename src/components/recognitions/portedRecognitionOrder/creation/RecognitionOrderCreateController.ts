import { state } from '@/app/state'
import { FormRecord } from '@/forms/form'
import { PerChoice } from '@/forms/PerChoice'
import { act } from '@/services/requests/act'
import { toItems } from '@/services/requests/dataService'
import { FailedAnswer } from '@/services/requests/http'
import { latest } from '@/services/requests/latest'
import { Reading } from '@/services/requests/Reading'
import { optionsOf, type Options } from '../../optionsOf'
import { openOrderDetails } from '../details/openOrderDetails'
import type { RecognitionOrder } from '../portedOrder'
import { recognitionOrderService, type PlanTypeLookup } from '../recognitionOrderService'
import { tell } from '../tell'

const scope = ['district_id', 'serviceunit_id', 'troop_id'] as const
/** What is chosen next, within each of them. */
const within = { district_id: 'serviceunit_id', serviceunit_id: 'troop_id', troop_id: 'selectedPlanType' } as const
type Chosen = RecognitionOrder['selectedPlanType']
const isChosen = (id: unknown) => Number(id) > 0
const isOffered = (items: Options, id: unknown) => items.some(({ code }) => String(code) === String(id))
const onlyOf = (items: Options) => (items.length === 1 ? items[0] : undefined)

/** The older way to a new order: a troop, by district and service unit or by its number, and one of its plan types. */
export class RecognitionOrderCreateController {
  readonly form = new FormRecord()
  order?: RecognitionOrder
  readonly reading = new Reading()
  districts: Options = []
  serviceUnits: Options = []
  troops: Options = []
  planTypes = { byFilter: [] as Options, byNumber: [] as Options }
  /** There is one troop to choose from, so its number shows beside the filter. */
  hasOneTroop = false
  serverError = ''

  private readonly _newest
  private readonly chosenWithin: Partial<Record<typeof scope[number], PerChoice<Chosen>>> = {}
  private readonly planTypeOf = new PerChoice<Chosen>(false)

  constructor(private readonly _service = recognitionOrderService) {
    this._newest = {
      serviceUnits: latest(_service.getServiceUnits),
      troops: latest(_service.getTroops),
      byFilter: latest(_service.getPlanTypes),
      byNumber: latest(_service.getPlanTypesOnTroopDesc),
    }
  }

  async init() {
    const [order, districts] = await this.reading.run(() => Promise.all([
      this._service.newRecognitionOrder(),
      this._service.getDistricts().then(toItems, () => undefined),
    ])) ?? []
    // A troop's own volunteer needs no districts, and may not be given them.
    const isOwnTroop = isChosen(order?.troop_id)
    if (!order || (!districts && !isOwnTroop)) return this.reading.fail()
    for (const field of scope) {
      if (isChosen(order[field])) order[field] = String(order[field])
      this.chosenWithin[field] = new PerChoice(order[field])
    }
    this.order = isOwnTroop ? { ...order, is_barpatch: true, is_TroopUser: true } : order
    this.districts = districts ?? []
    await (isOwnTroop ? this.loadPlanTypesByNumber() : this.chooseWhereThereIsNoChoice())
  }

  get errors() {
    const order = this.order!
    const given = order.is_TroopUser
      ? { 'Troop': order.troop_desc, 'Plan Type': order.selectedPlanType }
      : {
          'District': isOffered(this.districts, order.district_id),
          'Service Unit': isOffered(this.serviceUnits, order.serviceunit_id),
          'Troop': isOffered(this.troops, order.troop_id),
          'Plan Type': isOffered(this.planTypes.byFilter, order.selectedPlanType),
        }
    const missing = Object.entries(given).filter(([, value]) => !value && !order.is_barpatch)
    return [...missing.map(([name]) => `Recognition Order ${name} is required.`), this.serverError].filter(Boolean)
  }

  /** The plan type belongs to the other mode's troop. */
  setMode(byNumber: boolean) {
    const order = this.order!
    order.selectedPlanType = this.planTypeOf.turnTo(byNumber, order.selectedPlanType)
    order.is_TroopUser = byNumber
  }

  async onDistrictChanged() {
    // The units of an only district are there before it is chosen, and what was chosen among them still holds.
    if (onlyOf(this.districts) && this.serviceUnits.length) return
    this.turnTo('district_id')
    this.serviceUnits = await optionsOf(this._newest.serviceUnits(this.order!.district_id!))
    await this.loadTroops()
  }

  async onServiceUnitChanged() {
    this.turnTo('serviceunit_id')
    await this.loadTroops()
  }

  async onTroopChanged() {
    this.turnTo('troop_id')
    await this.loadPlanTypes()
  }

  async loadPlanTypes() {
    const { troop_id } = this.order!
    if (isChosen(troop_id)) await this.fillPlanTypes('byFilter', this._newest.byFilter(troop_id!))
  }

  async loadPlanTypesByNumber() {
    const { troop_desc } = this.order!
    if (troop_desc != null) await this.fillPlanTypes('byNumber', this._newest.byNumber(troop_desc))
  }

  async save() {
    const order = this.order!
    this.serverError = ''
    if (this.errors.length) return
    if (!order.selectedPlanType) return tell('Please select the plan type')

    // A typed number stands alone: no troop of the hidden filter travels along.
    const isTyped = order.is_TroopUser && !order.is_barpatch
    const body = isTyped ? { ...order, district_id: undefined, serviceunit_id: undefined, troop_id: undefined } : order
    const send = () => this._service.save(body).catch((failure: unknown) => {
      const reply = failure instanceof FailedAnswer ? failure.data : undefined
      // The markup of an error page would tell the user nothing.
      if (typeof reply === 'string' && !/^\s*</.test(reply)) this.serverError = reply
      throw failure
    })
    const saved = await act(send, { failed: (message) => { this.serverError ||= message } })
    if (!saved || saved.isLeft) return
    const { entry } = state
    if (saved.answer) await openOrderDetails(saved.answer)
    if (state.entry === entry) await state.go('recognitionorders')
  }

  private async chooseWhereThereIsNoChoice() {
    const district = onlyOf(this.districts)
    if (!district) return
    this.serviceUnits = await optionsOf(this._newest.serviceUnits(district.code))
    const unit = onlyOf(this.serviceUnits)
    if (!unit) return
    Object.assign(this.order!, { district_id: String(district.code), serviceunit_id: String(unit.code) })
    await this.onServiceUnitChanged()
    const troop = onlyOf(this.troops)
    if (!troop) return
    this.order!.troop_desc = troop.value
    this.hasOneTroop = true
  }

  private async loadTroops() {
    const { serviceunit_id } = this.order!
    if (!isChosen(serviceunit_id)) return
    this.troops = await optionsOf(this._newest.troops(serviceunit_id!))
    const troop = onlyOf(this.troops)
    if (troop) {
      this.order!.troop_id = String(troop.code)
      this.turnTo('troop_id')
    }
    await this.loadPlanTypes()
  }

  /** District, service unit, troop, plan type: a change of one ends the lists below it, and brings back what was chosen in it. */
  private turnTo(changed: typeof scope[number]) {
    const order = this.order!
    const { selectedPlanType } = order
    for (const field of scope.slice(scope.indexOf(changed))) {
      order[within[field]] = this.chosenWithin[field]!.turnTo(order[field], order[within[field]])
    }
    // Another troop may offer the same.
    order.selectedPlanType ??= selectedPlanType
    if (changed === 'district_id') this.serviceUnits = []
    if (changed !== 'troop_id') this.troops = []
    this.planTypes.byFilter = []
    this._newest.troops.cancel()
    this._newest.byFilter.cancel()
  }

  private async fillPlanTypes(list: keyof typeof this.planTypes, request: Promise<PlanTypeLookup | null>) {
    const answer = await request.catch(() => undefined)
    if (!answer) return
    const names = (answer.PlanTypes ?? []).map(({ text }) => text)
    this.planTypes[list] = names.map(name => ({ code: name, value: name }))
    if (!names.includes(String(this.order!.selectedPlanType))) this.order!.selectedPlanType = undefined
    if (!names.length) tell(answer.TroopValidationErrorMessage ?? '')
  }
}
