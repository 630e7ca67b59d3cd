import { state } from '@/app/state'
import { FormRecord } from '@/forms/form'
import { confirm, type Question } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { act, pleaseWait } from '@/services/requests/act'
import { waitsForChange } from '@/services/requests/unanswered'
import { saveAgain } from '@/services/requests/FirstSave'
import { mayBeSaved } from '@/services/requests/http'
import { Reading } from '@/services/requests/Reading'
import { sessionService } from '@/services/session/sessionService'
import type { Id } from '@/services/vocabulary/id'
import { withProductsOf } from '@/widgets/cookieCard/products'
import { velSearchService } from '@/widgets/search/velSearchService'
import {
  distributedOf, evenShares, remainingOf, saleTotal, savedShares, soldProducts, toGirlRows, totalAcross, trackedColumn,
  type DividerDistribution, type DividerGirlRow, type Girl, type ShareRow, type SoldProduct,
} from './shares'

const ask = (question: Question) => confirm({ ...question, mustAnswer: true })

/** The reply, and a product for everything that it has sold or given. */
async function readSales(request: () => Promise<DividerDistribution | null>) {
  const [offered, answer] = await Promise.all([sessionService.getCookiesAsArray(), request()])
  const reply = answer ?? {}
  const cookies = [reply, ...reply.girls ?? []].flatMap(part => part.cookies ?? [])
  return { reply, products: await withProductsOf(cookies, offered) }
}

/** What a divider says in its own words. */
export interface DivisionTexts {
  /** Asked before the girls of a saved division are changed. */
  editGirls: { title: string, text: string }
  /** Stands under the question before a saved division is replaced. */
  saveAgain: string
  /** Asked before the grid is emptied. Without it there is no "Clear All". */
  clearAll?: { title: string, text?: string }
  /** Warns on entry that the troop's sales are divided as a whole. */
  dividedAsWhole?: string
  /** In the bar when nothing is left. */
  complete?: string
}

/** Divides sold packages among a troop's girls. A divider's controller holds one and `VelDivision` shows it. */
export class Division {
  readonly form = new FormRecord()
  readonly texts: DivisionTexts
  troopId?: Id
  /** What was sold; empty until it is read. */
  cookieCounts: SoldProduct[] = []
  /** Its total as it was last read or saved. */
  sold = saleTotal([])
  /** The chosen girls with their shares; none while there is no grid. */
  rows: ShareRow[] = []
  /** The server holds a division. */
  hasExistingDistribution = false
  /** A save got no answer, so it may hold one. */
  private isPossiblySaved = false
  /** What the open picker works on. Only "Continue" takes it over. */
  choice?: { results: Girl[], selected: Id[] }
  /** Of the sales, and then of the girls. */
  readonly reading = new Reading()
  private girls?: Girl[]

  constructor(texts: DivisionTexts) {
    this.texts = texts
  }

  get isLoaded() { return this.cookieCounts.length > 0 }
  get mayHaveDistribution() { return this.hasExistingDistribution || this.isPossiblySaved }
  get hasGrid() { return this.rows.length > 0 }
  get cookiesDistributed() { return distributedOf(this.cookieCounts, this.rows) }
  get cookiesRemaining() { return remainingOf(this.cookieCounts, this.rows) }
  get totalDistributedQuantity() { return totalAcross(this.cookieCounts, this.cookiesDistributed) }
  get totalDistributedRemaining() { return this.hasGrid ? totalAcross(this.cookieCounts, this.cookiesRemaining) : 0 }

  getRowTotal(row: ShareRow) {
    return totalAcross(this.cookieCounts, row.cells)
  }

  /**
   * Reads the products and the sales, then shows the saved division or asks who takes part. Gives the reply, unless
   * it failed. `troopId` counts where the reply names no troop.
   */
  async load(
    request: () => Promise<DividerDistribution | null>,
    { troopId, withTracked = false, asksForGirls = true }: { troopId?: Id, withTracked?: boolean, asksForGirls?: boolean },
  ) {
    const sales = await this.read(() => readSales(request))
    if (!sales) return
    const { reply, products } = sales
    if (reply.is_globally_distributed && this.texts.dividedAsWhole) toast(this.texts.dividedAsWhole, 'warning', 3000)
    this.troopId = reply.troop_id || troopId
    this.cookieCounts = soldProducts(products, reply.cookies)
    if (withTracked && reply.is_show_track_cshare) this.cookieCounts.push(trackedColumn(reply.tracked_cookie_share))
    this.sold = saleTotal(this.cookieCounts)
    this.hasExistingDistribution = !!reply.girls?.length

    if (reply.girls?.length) void this.mapExistingGirls(reply.girls)
    else if (asksForGirls) void this.chooseGirls()
    return reply
  }

  /** Opens the picker with those who are in the grid. */
  async chooseGirls() {
    const results = this.girls ?? await this.getListOfGirls()
    if (results) this.choice = { results, selected: this.rows.map(row => row.id) }
  }

  onSelectGirls() {
    const { results, selected } = this.choice!
    const chosen = results.filter(girl => selected.includes(girl.id))
    if (!chosen.length) return toast('Please Select at least One Girl', 'warning')
    this.rows = evenShares(this.cookieCounts, chosen)
    this.choice = undefined
    this.form.changed = true
  }

  async onEditListOfGirls() {
    if (waitsForChange()) return
    if (this.mayHaveDistribution && !await ask({ ...this.texts.editGirls, no: 'Cancel', yes: 'Edit Girls' })) return
    await this.chooseGirls()
  }

  async onClearAllDistribution() {
    if (!await ask({ ...this.texts.clearAll!, no: 'Cancel', yes: 'Clear All' })) return
    for (const row of this.rows) row.cells.fill(0)
    this.form.changed = true
  }

  /** Sends the division once every package of every product is given. Tells whether it is saved. */
  async save(send: (girls: DividerGirlRow[]) => Promise<unknown>, done: string) {
    if (this.cookiesRemaining.some(left => left !== 0)) {
      toast('You have not distributed all the packages sold to the girls in your troop.', 'warning')
      return false
    }
    const question = { title: 'Are you sure you want to save your changes?', text: this.texts.saveAgain }
    const agrees = async () => !this.hasExistingDistribution || ask({ ...question, no: 'Cancel', yes: 'Save Changes' })
    const girls = toGirlRows(this.cookieCounts, this.rows)
    const request = () => send(girls).catch((failure: unknown) => {
      this.isPossiblySaved ||= mayBeSaved(failure)
      throw failure
    })
    if (!await act(request, { agrees, text: pleaseWait, done, unanswered: saveAgain })) return false
    this.form.markSubmitted()
    this.hasExistingDistribution = true
    return true
  }

  /** Asks, and then takes the saved division back with `clear`, if there is one. Tells whether to leave the screen. */
  async cancel(text: string, clear?: () => Promise<unknown>) {
    const title = 'Are you sure you want to cancel this sale distribution?'
    if (waitsForChange()) return false
    const { entry } = state
    // After a failure the question stands again.
    while (state.entry === entry && await ask({ title, text, no: 'Go Back', yes: 'Clear Distribution' })) {
      if (clear && !await act(clear)) continue
      this.form.markSubmitted()
      return state.entry === entry
    }
    return false
  }

  /** The counts were saved as they stand, which has ended their division. */
  takeSales() {
    this.form.markSubmitted()
    this.sold = saleTotal(this.cookieCounts)
    this.hasExistingDistribution = this.isPossiblySaved = false
  }

  /** Back to entering the sales. Girls that are still on their way make no grid any more. */
  dropGrid() {
    this.rows = []
    this.sold = saleTotal([])
    this.reading.forget()
  }

  private async mapExistingGirls(saved: DividerGirlRow[]) {
    const girls = await this.getListOfGirls()
    if (girls) this.rows = savedShares(this.cookieCounts, girls, saved)
  }

  private async getListOfGirls() {
    const { troopId } = this
    // Without a troop the search would list girls of other troops.
    if (!troopId) return void this.reading.fail()
    const query = { type: 'GIRL' as const, district: [], cupboard: [], service_unit: [], troop: [troopId], query: '' }
    const girls = await this.read(async () => {
      const found = await velSearchService.postUsersSearch(query) ?? []
      return found.map(({ id, description }) => ({ id, description }))
    })
    if (girls) this.girls = girls
    return girls
  }

  /** Gives nothing when it fails, or when the screen was left meanwhile. */
  private async read<T>(request: () => Promise<T>) {
    const { entry } = state
    const answer = await this.reading.run(request)
    return state.entry === entry ? answer : undefined
  }
}
