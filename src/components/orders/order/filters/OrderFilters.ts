/*
 * Holds what a search is narrowed by and turns it into the query that is sent. The ticked kinds
 * sit in one config object, which the click handlers replace with a new one, and the chosen
 * parties sit in the party lists. Building a query or clearing the filters also writes both to
 * storage, together with the role's id. The constructor reads them back when that id still
 * matches.
 */
import { toast } from '@/platform/messages'
import { readMimic } from '@/services/session/mimic'
import type { RoleInfo } from '@/services/session/sessionService'
import { store, stored } from '@/services/session/storage'
import type { OrderSearchQuery } from '../orderService'
import {
  chooseTransaction, everyKind, kindsQuery, selectsOf, turnKind, turnTransfer,
  type Kind, type MenuConfig, type TransactionFlag, type TransferFlag,
} from './menuConfig'
import { PartyLists, type ChosenParties } from './PartyLists'

/**
 * Troops and girls are counted apart: 1200 of each may pass, while 1201 of either stops the
 * search.
 */
const MAX_ENTITY_FILTER_LENGTH = 1200

/** All orders behind one of the key figures, whatever the filters say. */
export const quickQuery = (category: string): OrderSearchQuery => ({
  ...kindsQuery(everyKind()),
  types: [category],
  organization: { district: [], cupboard: [], service_unit: [], troop: [] },
  user: { girl: [] },
})

/** What a search asks for. The last one is remembered for the role that made it. */
export class OrderFilters {
  menuConfig = everyKind()
  readonly parties: PartyLists
  isRefining = false

  constructor(readonly role: RoleInfo | undefined, hasDistricts: boolean) {
    this.parties = new PartyLists(role, hasDistricts, readMimic().userId !== null)
    const saved = stored<Partial<MenuConfig>>('manageOrderMenuConfig')
    // Choices stored under another role's id are left alone, and the defaults set above stay.
    if (!saved || stored('manageOrderRoleId') !== role?.id) return
    // Spread over the defaults, so that a top-level flag absent from the stored config still has a
    // value.
    this.menuConfig = { ...this.menuConfig, ...saved }
    this.parties.restore(stored<ChosenParties>('manageOrderSelectedUsers') ?? {})
  }

  /** Only the council's own role tells troops' orders from cupboards'. */
  get isCouncilUser() { return this.role?.role === 'Council' }
  get selects() { return selectsOf(this.menuConfig) }

  /** True when all kinds are on now. */
  turnAll() {
    this.menuConfig = everyKind(!this.menuConfig.all)
    return this.menuConfig.all
  }

  onMenuOptionClick(kind: Kind) { this.menuConfig = turnKind(this.menuConfig, kind) }
  onTransferOptionClick(flag: TransferFlag) { this.menuConfig = turnTransfer(this.menuConfig, flag) }
  onTransactionOptionClick(flag: TransactionFlag) { this.menuConfig = chooseTransaction(this.menuConfig, flag) }

  /**
   * A select names one choice, so this starts from all kinds off instead of adding to the present
   * config. That also sets the transaction choice back to all.
   */
  onOrderTypeSelect(kind: Kind | 'transfer') {
    this.menuConfig = kind === 'transfer' ? turnTransfer(everyKind(), 'all') : turnKind(everyKind(), kind)
  }

  onTransferOrderTypeSelection(flag: TransferFlag) { this.menuConfig = turnTransfer(everyKind(), flag) }

  openRefineMenu() {
    this.isRefining = !this.isRefining
    if (this.isRefining) this.parties.fill()
  }

  closeRefineMenu() { this.isRefining = false }

  /** Nothing when too many are chosen. */
  query(): OrderSearchQuery | undefined {
    const { districts, cupboards, serviceUnits, troops, girls } = this.parties.lists
    if (Math.max(troops.selected.length, girls.selected.length) > MAX_ENTITY_FILTER_LENGTH) {
      return void toast('Too many Troops / Girls selected. Please select less than 1200 Troops/Girls to continue...')
    }
    // Comes after the size check, so a choice that was refused is not stored.
    this.remember()
    // Copies, so that a query which is kept for later reloads does not change with the ticks in
    // the lists.
    const ids = ({ selected }: typeof troops) => [...selected]
    return {
      ...kindsQuery(this.menuConfig),
      organization: { district: ids(districts), cupboard: ids(cupboards), service_unit: ids(serviceUnits), troop: ids(troops) },
      user: { girl: ids(girls) },
    }
  }

  clear() {
    this.menuConfig = everyKind()
    this.isRefining = false
    this.parties.clear()
    // The cleared state is stored too, or the old choices would be back the next time.
    this.remember()
  }

  private remember() {
    store('manageOrderRoleId', this.role?.id ?? null)
    store('manageOrderMenuConfig', this.menuConfig)
    store('manageOrderSelectedUsers', this.parties.chosen)
  }
}
