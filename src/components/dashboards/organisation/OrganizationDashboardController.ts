/*
 * Loads the sections of the organisation's dashboard and keeps them up to date. init() starts them
 * side by side, except for the sale summary, which follows once the role has arrived. The
 * inventory gets its role, id and products through callbacks, so it shares the Loaded objects held
 * here. A refresh reloads the figures and messages but not the role, the products or the
 * shipped-only list.
 */
import { state } from '@/app/state'
import { sessionService, type RoleInfo } from '@/services/session/sessionService'
import { TimeZone } from '@/services/session/TimeZone'
import { Loaded } from '@/services/requests/Loaded'
import { Refresh } from '@/widgets/dashboard/Refresh'
import { Inventory } from './inventory/Inventory'
import { organizationDashboardService as service } from './organizationDashboardService'

/**
 * Keys are in capitals because calculateRole() looks the role up that way. A delivery agent is
 * identified by a cupboard's id.
 */
const idFields: Record<string, keyof RoleInfo & `${string}_id`> = {
  'COUNCIL': 'council_id',
  'SERVICE UNIT': 'serviceunit_id',
  'DISTRICT': 'district_id',
  'CUPBOARD': 'cupboard_id',
  'DELIVERY AGENT': 'cupboard_id',
}

/** The id of a role's organisation. */
function calculateRole(role?: RoleInfo) {
  // A role that is unknown, not listed or without its id gives 0.
  const field = idFields[role?.role?.toUpperCase() ?? '']
  return (field && role?.[field]) ?? 0
}

/** The home of the council, its districts and service units, and of the cupboards. */
export class OrganizationDashboardController {
  /**
   * The callback may name summary although that field is set further down: it runs only after a
   * reply, when construction is over.
   */
  readonly role = new Loaded(async () => (await sessionService.getMeInfo()).role, () => void this.summary.load())
  readonly products = new Loaded(() => sessionService.getCookiesAsArray())
  readonly timeZone = new TimeZone()
  readonly shippedOnly = new Loaded(service.getDSOnlyProductDetails)
  readonly summary = new Loaded(service.getSaleSummary)
  readonly financials = new Loaded(service.getOrganizationFinancials)
  readonly participation = new Loaded(service.getOrganizationParticipation)
  readonly messages = new Loaded(service.getVolunteerMessages)
  readonly actions = new Loaded(service.getVolunteerActionInformation)
  readonly tasks = new Loaded(async () =>
    (await service.getVolunteerTaskInformation()).sort((a, b) => (a.due_date ?? '').localeCompare(b.due_date ?? '')))

  readonly refresh = new Refresh({ reload: () => this.reload() })
  readonly inventory = new Inventory({
    role: () => this.roleCode,
    own: async () => {
      // Products are required, so their failure passes on to the inventory. A failed role is
      // swallowed, and the id is then worked out from whatever role.value holds, 0 if nothing.
      const [products] = await Promise.all([this.products.needed(), this.role.needed().catch(() => {})])
      return { products, id: calculateRole(this.role.value) }
    },
  })

  init() {
    // summary is missing on purpose: loading the role starts it, and listing it here would ask
    // twice.
    const sections = [
      this.shippedOnly, this.refresh, this.role, this.products, this.financials, this.participation,
      this.messages, this.tasks, this.actions, this.inventory.own,
    ]
    for (const section of sections) void section.load()
  }

  destroy() {
    // init() started the refresh, so it has to be stopped when the screen goes.
    this.refresh.stop()
  }

  get title() {
    return this.role.value ? `${this.role.value.role || 'N/A'} Dashboard` : 'Dashboard'
  }

  get roleCode() {
    return this.role.value?.role?.toUpperCase() ?? ''
  }

  get isCupboard() {
    return this.roleCode === 'CUPBOARD' || this.roleCode === 'DELIVERY AGENT'
  }

  get cookieDSOnlyInfo() {
    return this.shippedOnly.value?.map(({ name }) => name) ?? []
  }

  toActions(type: string) {
    return state.go('actions', { type })
  }

  private reload() {
    const { summary, actions, tasks, messages, participation, financials, inventory } = this
    for (const section of [summary, actions, tasks, messages, participation, financials]) void section.load()
    // Besides reading the inventory again, this leads back to the user's own organisation.
    void inventory.startOver()
  }
}
