/*
 * Shows and changes recognition orders within the reach of one user. A desk is made for a single
 * request: the constructor settles the role, its level and the troops in its scope, and the
 * lookups search within those. What may be done to an order is worked out in entry and detail, and
 * the changing methods ask these again before they act, so that the buttons shown and the changes
 * accepted follow the same rules. Changes go straight into the council's records and are noted as
 * edits.
 */
import type { Context } from 'hono'
import type { RecognitionOrderDetail, RecognitionOrderInfo } from '@/components/recognitions/recognitionOrder'
import { toDollars } from '@/services/tools/money'
import { day } from '../council/dates'
import { noteEdit } from '../council/editRecords'
import type { Council, Role, RoleName, Troop } from '../council/model'
import { troopName } from '../council/names'
import { may } from '../council/rights'
import { troopsOf } from '../council/scope'
import { planLabels } from '../plans/planEntries'
import { plansOf } from '../plans/troopPlans'
import { acting, found, mayNot, refuse, type Env } from '../server/guard'
import { choicesIn, costOf, detailOf, isComplete, isTroopOrder, sellersOf } from './orderDetails'
import { addRecognitionOrder, type StoredRecognitionOrder as Order } from './recognitionOrderRecords'

/**
 * The height at which a role submits, from 1 to 4. Orders keep this number in submittedAt, with 0
 * for not submitted, so comparing two numbers tells who may still act.
 */
const levelOfRole: Partial<Record<RoleName, number>> = { 'Troop': 1, 'Service Unit': 2, 'District': 3, 'Council': 4, 'Admin': 4 }
const levelNames = ['troop', 'service_unit', 'district', 'council'] as const

/**
 * Types are counted from 1, the labels from 0.
 */
export const typeName = (type: number) => planLabels.recognitionTypes[type - 1]!

/** The recognition orders as the user of one request may see and change them, at the current and the older addresses. */
export class RecognitionDesk {
  readonly role: Role
  readonly level: number
  readonly troops: Troop[]

  constructor(private readonly council: Council, private readonly c: Context<Env>) {
    // The order matters: the level is read from the role, and the lookup relies on acting having
    // admitted just the roles of the table.
    this.role = acting(c, ...Object.keys(levelOfRole) as RoleName[])
    this.level = levelOfRole[this.role.name]!
    this.troops = troopsOf(council, this.role)
  }

  get orders() {
    // Filtered anew at each access, so an order that was just added or removed is taken into
    // account.
    return [...this.council.recognitionOrders.values()].filter(order => this.troops.includes(order.troop))
  }

  order(id: unknown) {
    // An order outside the user's troops is treated like one that doesn't exist.
    return found(this.orders.find(order => order.id === Number(id)))
  }

  troop(id: unknown) {
    return found(this.troops.find(troop => troop.id === Number(id)))
  }

  /** Those under which the troop can order. */
  plans(troop: Troop) {
    // An early plan that the troop still has is left out while the council's preference is off.
    const { early, main, troop: own } = plansOf(this.council, troop)
    return [this.council.preferences.allows_early_recognition_plan ? early : undefined, main, own].filter(plan => !!plan)
  }

  detail(order: Order, id: unknown) {
    const seller = found(sellersOf(order).find(seller => seller.id === Number(id)))
    return { ...detailOf(this.council, order, seller, this.c.req.url), actions: { saveable: this.isOpen(order) } }
  }

  entry(order: Order) {
    const { id, troop, plan, submittedAt } = order
    const details = sellersOf(order).map(seller => ({ id: seller.id, detail: this.detail(order, seller.id) }))
    const rows = details.map(({ id, detail }) => ({
      id,
      first_name: detail.first_name,
      last_name: detail.last_name,
      role: isTroopOrder(order) ? 'Troop Leader' : null,
      total_sales: detail.total_sales,
      read: order.read.has(id),
      is_complete: isComplete(detail),
    }))
    const isWhole = rows.every(row => row.is_complete)
    // A submitted order shows the letter of its level, as S for 2; at 0 the index is -1, and
    // completeness decides instead. Costs are added up in cents and turned into dollars once. An
    // order that the troop submitted at 1 is closed to the troop but still open to a service unit
    // at 2, which can change it, submit it higher or take it back. Deleting needs an order that
    // nobody has submitted.
    return {
      id,
      type_id: plan.type,
      type: typeName(plan.type),
      order_number: `R${id}`,
      order_date: order.date,
      order_status: 'TSDC'[submittedAt - 1] ?? (isWhole ? 'COMPLETE' : 'INCOMPLETE'),
      troop_desc: troop.number,
      service_unit_desc: troop.unit.name,
      district_desc: troop.unit.district.name,
      total_cost: toDollars(details.reduce((cents, { detail }) => cents + costOf(detail), 0)),
      read: rows.every(row => row.read),
      actions: {
        saveable: this.isOpen(order),
        deletable: this.isOpen(order) && !submittedAt,
        submittable: this.isOpen(order) && isWhole && may(this.role, 'has_permission_submit_recognition_order'),
        unsubmittable: submittedAt > 0 && submittedAt <= this.level && may(this.role, 'has_permission_unsubmit_recognition_order'),
      },
      girl_orders: isTroopOrder(order) ? [] : rows,
      troop_orders: isTroopOrder(order) ? rows : [],
    } satisfies RecognitionOrderInfo
  }

  /** A troop has one order of each type: asking for it again gives the one that it has. */
  create(troop: Troop, type: number) {
    if (!may(this.role, 'has_permission_create_recognition_order')) mayNot()
    const plan = this.plans(troop).find(plan => plan.type === type) ?? refuse(`${troopName(troop)} has no such plan.`)
    // Looked up before the due date is checked, so that an existing order can still be reached
    // after it.
    const known = this.orders.find(order => order.troop === troop && order.plan.type === type)
    if (known) return known
    if (this.isPastDue(type)) refuse('The due date for this order has passed.')
    return this.noted(addRecognitionOrder(this.council, troop, plan))
  }

  save(order: Order, detailId: number, detail: RecognitionOrderDetail) {
    if (!this.detail(order, detailId).actions.saveable) refuse('This order can no longer be changed.')
    // Replaces all the choices of this one girl or leader; those of the others stay.
    this.noted(order).choices.set(detailId, choicesIn(detail))
  }

  markRead(order: Order) {
    for (const { id } of sellersOf(order)) order.read.add(id)
  }

  /** False when the order doesn't allow it. */
  setSubmitted(order: Order, submitted: boolean) {
    const { submittable, unsubmittable } = this.entry(order).actions
    if (!(submitted ? submittable : unsubmittable)) return false
    // Submitting stores the user's own level. After a service unit's 2, a troop at 1 can't take
    // the order back, as 2 is above its level.
    this.noted(order).submittedAt = submitted ? this.level : 0
    if (submitted) this.markRead(order)
    return true
  }

  remove(order: Order) {
    const { id, plan, troop } = order
    // Asked before anything is removed, since the answer is worked out from the order as it
    // stands.
    if (!this.entry(order).actions.deletable) refuse('This order can no longer be deleted.')
    this.council.recognitionOrders.delete(id)
    this.council.edits.delete(`recognition ${id}`)
    // Without this the plan would still count as ordered and couldn't be deleted. The troop's id
    // is enough, as create gives a troop one order of each type.
    plan.orderedBy.delete(troop.id)
  }

  isOpen(order: Order) {
    // Strictly below: a user's own submission closes the order to that level too.
    return order.submittedAt < this.level && !this.isPastDue(order.plan.type)
  }

  private isPastDue(type: number) {
    const dates = this.council.preferences.recognition_order_dates
    // Each level has its own dates: a service unit's early order looks up
    // service_unit_early_order_due_date, and all types but 1 use the main date.
    const due = dates[`${levelNames[this.level - 1]!}_${type === 1 ? 'early' : 'main'}_order_due_date`]
    // Without a date nothing is ever past due, and the due day itself still counts as in time.
    return !!due && due < day(this.council)
  }

  /**
   * Gives the order back, so that a change can be written onto the same expression.
   */
  private noted(order: Order) {
    noteEdit(this.council, 'recognition', order.id, this.role.user)
    return order
  }
}
