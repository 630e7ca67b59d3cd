/*
 * Keeps the data behind the girl's dashboard in separate `Loaded` values and derives the texts of
 * the bar from them. `init` starts the sections and then the figures, without waiting for one
 * before asking for the next. The getters read whatever has arrived and give a blank, an empty
 * list or undefined until then. `destroy` must be called at the end to stop the refresh.
 */
import { watch } from 'vue'
import { state } from '@/app/state'
import { narrow } from '@/elements/narrow'
import { velPhoneFilter } from '@/filters/phone'
import { sessionService } from '@/services/session/sessionService'
import { notAvailable } from '@/widgets/dashboard/figures'
import { Loaded } from '@/services/requests/Loaded'
import { Refresh } from '@/widgets/dashboard/Refresh'
import { girlDashboardService } from './girlDashboardService'
import { GirlGoals } from './goals/GirlGoals'
import { ActivityPlans } from './skills/ActivityPlans'

const TOPGIRLS = 4

/** Serves the bar on top and all three pages below it. Each section loads by itself. */
export class GirlDashboardController {
  readonly me = new Loaded(sessionService.getMeInfo)
  readonly girl = new Loaded(() => this._service.getGirlInformation())
  readonly products = new Loaded(() => sessionService.getCookiesAsArray())
  readonly shippedOnly = new Loaded(() => this._service.getDSOnlyProductDetails())
  readonly troopGoal = new Loaded(() => this._service.getTroopGoals())
  readonly troopGirls = new Loaded(() => this._service.getTroopGirlsList())
  readonly topSellers = new Loaded(() => this._service.getTroopGirlsTopSellers(TOPGIRLS))
  readonly cheersAndMessages = new Loaded(() => this._service.getMessages())
  readonly leaderMessage = new Loaded(() => this._service.getLatestTroopMessage())
  /**
   * Passed as a function because the id is unknown until `me` has loaded; the goals ask for it at
   * each save.
   */
  readonly goals = new GirlGoals(() => this.girlId)
  readonly plans = new ActivityPlans()
  readonly refresh = new Refresh({ serverDecides: true, reload: () => this.loadFigures() })

  constructor(private readonly _service = girlDashboardService) {}

  init() {
    // Runs at once as well, since the bar divides by its page size when it works out which page to
    // open.
    watch(narrow, isNarrow => this.goals.bar.fit(isNarrow), { immediate: true })
    watch(() => state.name, this.reloadFor)
    // Sales, troop goal and top sellers are not in this list because `loadFigures` starts them;
    // adding them here would ask twice.
    const sections = [
      this.shippedOnly, this.refresh, this.plans.skills, this.products, this.me, this.girl, this.plans.activities,
      this.troopGirls, this.cheersAndMessages, this.leaderMessage,
    ]
    for (const section of sections) void section.load()
    this.loadFigures()
  }

  destroy() {
    this.refresh.stop()
  }

  /** What the server counts anew at a refresh. */
  private loadFigures() {
    // The first answer to this also leads on to the recognition plan and then its documents.
    void this.goals.loadGirlSales()
    void this.troopGoal.load()
    void this.topSellers.load()
  }

  private reloadFor(page: string) {
    if (page === 'girl-dashboard.girl' || page === 'girl-dashboard.my-skills') void this.plans.activities.load()
    if (page === 'girl-dashboard.girl') void this.troopGoal.load()
  }

  get girlId(): number | undefined {
    return this.me.value?.role?.girl_id
  }

  get girlName() {
    const me = this.me.value
    // Blank means still loading, while `notAvailable` means that she has loaded without a name.
    return me ? [me.firstName, me.lastName].filter(Boolean).join(' ') || notAvailable : ''
  }

  get councilAndTroop() {
    if (!this.me.value) return ''
    const { council_name, troop_name } = this.me.value.role ?? {}
    // The prefix is cut off before it is written again: "Troop 1234" gives "Troop 1234", not
    // "Troop Troop 1234".
    return `${council_name || notAvailable} | Troop ${troop_name?.replace(/^Troop /, '') || notAvailable}`
  }

  get barSubtitle() {
    const { girl_troop_cont_name, girl_troop_email, girl_troop_phone } = this.girl.value ?? {}
    const phone = velPhoneFilter(girl_troop_phone)
    const parts = [this.councilAndTroop, girl_troop_cont_name, girl_troop_email, phone].filter(Boolean)
    return parts.join(narrow.value ? '\n' : ' | ')
  }

  get unreadMessages() {
    // Undefined until the messages have arrived, which differs from a count of 0.
    return this.cheersAndMessages.value?.filter(({ status }) => status === 'UNREAD').length
  }

  get cookieDSOnlyInfo() {
    return (this.shippedOnly.value ?? []).map(({ name }) => name)
  }

  toDashboard() {
    void state.go('girl-dashboard.girl')
  }

  toMyTroop() {
    void state.go('girl-dashboard.my-troop')
  }

  toMySkills() {
    void state.go('girl-dashboard.my-skills')
  }
}
