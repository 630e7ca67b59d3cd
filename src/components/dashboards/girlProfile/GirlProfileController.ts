/*
 * Loads and shapes what the profile of one girl shows, and sends back the activities ticked as
 * achieved. Each section is a Loaded of its own, started by init(), and the getters derive texts
 * and lists from whatever has arrived so far. Ticks are kept apart from the loaded activities
 * until they are saved; a successful save loads the activities again, which renews both ticks and
 * badges.
 */
import { reactive } from 'vue'
import { state } from '@/app/state'
import { fullName } from '@/filters/fullName'
import { velPhoneFilter } from '@/filters/phone'
import { toast } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { sessionService } from '@/services/session/sessionService'
import type { GirlDetails } from '@/widgets/dashboard/dashboardEntries'
import { notAvailable } from '@/widgets/dashboard/figures'
import { totalsOf } from '@/widgets/dashboard/girlSales/girlSalesFigures'
import { Loaded } from '@/services/requests/Loaded'
import { deleteMessage } from '@/widgets/dashboard/dashboardMessages'
import { calculateVirtualBadges, sortActivities } from '@/widgets/dashboard/skills/skills'
import { girlProfileService as service } from './girlProfileService'

/**
 * Missing parts are dropped before joining, so a city without a state gets no stray comma. N/A
 * stands in only when nothing is left.
 */
const joined = (parts: (string | null | undefined)[], between = '') => parts.filter(Boolean).join(between) || notAvailable

/**
 * The street is replaced by N/A before it is joined, so a suite without a street reads "N/A, " and
 * the suite, and the address keeps its three lines.
 */
const factsOf = ({ status, parent, phone_number, email, address }: GirlDetails) => ({
  'Status:': status || notAvailable,
  'Parent/Guardian:': fullName(parent) || notAvailable,
  'Phone:': velPhoneFilter(phone_number) || notAvailable,
  'Email:': email || notAvailable,
  'Address:': [
    joined([address?.street || notAvailable, address?.suite], ', '),
    joined([address?.city, address?.state], ', '),
    address?.zip || notAvailable,
  ].join('\n'),
})

/** One girl, as her troop's volunteers see her. */
export class GirlProfileController {
  readonly girlId = String(state.params.girlId ?? '')
  /** The ticks by activity. The patches follow only what the server has. */
  readonly achieved = reactive<Record<number, boolean | null>>({})

  readonly products = new Loaded(() => sessionService.getCookiesAsArray())
  readonly details = new Loaded(() => service.getGirlInformation(this.girlId))
  readonly sales = new Loaded(() => service.getGirlSales(this.girlId))
  readonly skills = new Loaded(service.getGirlSkills)
  readonly cheers = new Loaded(() => service.getGirlCheers(this.girlId))
  /**
   * Each load overwrites the ticks of the activities it returns, so unsaved changes to those are
   * lost.
   */
  readonly activities = new Loaded(() => service.getGirlActivityPlan(this.girlId), (activities) => {
    for (const { id, achieved } of activities) this.achieved[id] = achieved
  })

  init() {
    // Without an id no section is loaded at all.
    if (!this.girlId) return toast('Cannot pass a Girl ID of null.')
    for (const section of [this.products, this.sales, this.details, this.skills, this.activities, this.cheers]) void section.load()
  }

  get firstName() {
    // A dash means that the record isn't there yet, N/A that it came without a first name.
    return this.details.value ? this.details.value.first_name || notAvailable : '-'
  }

  get name() {
    return `${this.firstName} ${this.details.value ? this.details.value.last_name || notAvailable : '-'}`
  }

  get facts() {
    return this.details.value && factsOf(this.details.value)
  }

  /** "120/300" */
  get goalLine() {
    // A goal of 0 counts as none: 23 credited packages then read "23/N/A".
    const sales = this.sales.value
    return sales ? `${totalsOf(sales).credited}/${sales.sales_goal || notAvailable}` : '-'
  }

  get planned() {
    // filter() makes a new array, so sorting can't disturb the order of the loaded one.
    return sortActivities(this.activities.value?.filter(({ plans }) => plans === true) ?? [])
  }

  get girlVirtualBadges() {
    return calculateVirtualBadges(this.activities.value ?? [])
  }

  toEditGirlProfile() {
    return state.go('edit-girl', { girlId: this.girlId, originState: 'girl-profile', originStateParams: state.params })
  }

  toManageMyTroop() {
    return state.go('troop-dashboard.manage-troop')
  }

  onDeleteGirlCheers(id: number) {
    return deleteMessage(this.cheers, id, 'Cheer has been delete.')
  }

  async updateGirlAchievedClicked() {
    // Sends all loaded activities, changed or not. A tick that is null or undefined goes out as
    // false.
    const body = (this.activities.value ?? []).map(({ id }) => ({ id, girl_id: this.girlId, achieved: this.achieved[id] ?? false }))
    const done = 'Virtual badges achieved has been updated.'
    // The badges are worked out from the loaded activities, not from the ticks, so they change
    // only with this reload. After a failed save the ticks stay as the user left them.
    if (await act(() => service.patchGirlActivityPlanAchieved(body), { done })) await this.activities.load()
  }
}
