import { state } from '@/app/state'
import { navigationService } from '@/services/session/navigationService'
import { sessionService } from '@/services/session/sessionService'
import type { OrderKind } from '@/widgets/orderForm/orderKinds'
import { OrderForm } from '@/widgets/orderForm/OrderForm'
import type { OrderParty, Party } from '@/widgets/pickers/CupboardOrTroopController'
import { orderingParty } from '../orderingParty'

const flowOf = ({ type }: Party) => `${type}_DAMAGED`

const damaged: OrderKind<Party> = {
  path: 'damaged',
  type: 'DAMAGED',
  title: 'Damaged Order',
  name: 'Damaged order',
  fields: { id: 'sent', type: 'sent' },
  unit: units => units.damaged,
}

/** Cookies that a troop or a cupboard reports as damaged. */
export class DamagedOrderController {
  order = new OrderForm(damaged)
  /** The party that is known from the start. */
  organization?: Party
  onlyTroops = false
  flow = ''
  /** It is known how the party is found. */
  isOpen = false
  isPartyRead = false

  constructor(private _session = sessionService, private _navigation = navigationService) {}

  get columnToHide(): Party['type'] | undefined {
    if (this.organization) return this.organization.type === 'TROOP' ? 'CUPBOARD' : 'TROOP'
    return this.onlyTroops ? 'CUPBOARD' : undefined
  }

  get readOnly() { return this.order.isFixed || !!this.organization }

  async init() {
    const opened = await this.order.open(state.params.orderId ? undefined : this.begin())
    if (!opened) return
    const { stored, answer } = opened
    if (stored) this.organization = { id: stored.id, type: stored.type }
    else if (answer) this.order.processActions(answer.actions)
    if (this.organization) this.order.fields = { ...this.organization }
    this.isOpen = true
  }

  /** Finds out for whom a new order is. What may be done with it is known before only for the own party. */
  private async begin() {
    const { own, onlyTroops = false } = orderingParty((await this._session.getMeInfo()).role)
    this.onlyTroops = onlyTroops
    this.organization = own
    if (!own) return
    this.flow = flowOf(own)
    return this._navigation.getInitFlow(this.flow)
  }

  onApplyOrganization({ id, type }: OrderParty) {
    this.order.fields = { id, type }
    this.isPartyRead = true
    this.flow ||= flowOf({ id, type })
  }
}
