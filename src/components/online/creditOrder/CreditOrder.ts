/*
 * Lets an order that is to be credited be read, described and sent on, as the common base of the
 * girl and troop controllers. The route gives the order number and the kind of order, and the kind
 * picks the service and the page to return to. init reads the user first, then the header, whose
 * council goes through onCouncil, the hook that subclasses override. A subclass then hands its own
 * request to creditDirectShip, which asks, sends and leaves the page when that is done.
 */
import { state } from '@/app/state'
import { Reading } from '@/services/requests/Reading'
import { sessionService } from '@/services/session/sessionService'
import type { Id } from '@/services/vocabulary/id'
import { askAndSend } from '../askAndSend'
import { failedImportService, getCouncils, troopOrderService, type DirectShipOrderHeader } from './creditServices'

export const noCouncil = '0'

/** The order that is to be credited: a failed import, or one of a troop's. `CreditFrame` shows it. */
export class CreditOrder {
  /**
   * Only the ending of the route's name decides: search-girl-reassign gives false, search-girl
   * gives true.
   */
  readonly isFailedImport = !state.name.endsWith('-reassign')
  readonly orderNumber = String(state.params.orderId ?? '')
  header: DirectShipOrderHeader = {}
  /** Where the girl or the troop is looked for. */
  councilId = noCouncil
  councils: { code: string, value: string }[] = []
  isUserAdminOfCouncil = false
  /** The header has answered or failed. */
  isOpen = false
  /** Of the user and the header. */
  readonly reading = new Reading()
  /**
   * Fields are set from top to bottom, so isFailedImport has to stand above this one.
   */
  protected readonly _service = this.isFailedImport ? failedImportService : troopOrderService

  constructor(private readonly _session = sessionService) {}

  async init() {
    await this.reading.run(async () => {
      const { role } = await this._session.getMeInfo()
      this.isUserAdminOfCouncil = role?.role_level === 1
      // Not awaited, so a slow list of councils doesn't hold back the header.
      if (this.isFailedImport) void this.listCouncils()
      await this.readHeader().finally(() => { this.isOpen = true })
    })
  }

  /** An administrator can credit an order without seeing it. */
  get noAccess() { return this.isOpen && this.reading.failed && !this.isUserAdminOfCouncil }
  get title() { return `Import DirectShip Order # ${this.header.order_number ?? ''}` }

  get facts() {
    const { order_date: date, council_desc: council, cust_name: customer } = this.header
    return [date && `Order Date: ${date}`, council && `Council: ${council}`, `Customer Name: ${customer ?? ''}`].filter(Boolean)
  }

  onCouncil(id: Id | null) {
    this.councilId = String(id ?? noCouncil)
  }

  onGoToOrders() {
    return state.go(this.isFailedImport ? 'directShipImportFailed' : 'troopDirectShipOrder')
  }

  protected async creditDirectShip(to: { asked: string, told: string, name?: string }, send: () => Promise<unknown>) {
    const isDone = await askAndSend({
      title: `Are you sure you want to credit order  ${this.orderNumber} to ${to.asked}?`,
      text: to.name,
      yes: 'Credit',
      send,
      done: answer => `DirectShip Order ${String(answer ?? '')} successfully credited to ${to.told}.`,
    })
    if (isDone) await this.onGoToOrders()
  }

  private async readHeader() {
    if (!this.orderNumber) return
    this.header = await this._service.getHeader(this.orderNumber) ?? {}
    // Goes through onCouncil so that the overrides run too. An id of 0, null or none leaves
    // councilId as it is.
    if (Number(this.header.council_id) > 0) this.onCouncil(this.header.council_id!)
  }

  private async listCouncils() {
    // A list that fails ends up empty instead of failing the page.
    const councils = await getCouncils().catch(() => null) ?? []
    this.councils = councils.map(({ id, name }) => ({ code: String(id), value: name ?? '' }))
      .sort((a, b) => a.value.localeCompare(b.value))
  }
}
