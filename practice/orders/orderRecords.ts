import dayjs from 'dayjs'
import type { Context } from 'hono'
import type { OrderActions } from '@/services/session/navigationService'
import type { OrderBody, OrderCookieLine, OrderPath, OrderReply, OrderStatusChange, StoredOrder } from '@/widgets/orderForm/ordersService'
import type { App } from '../server/subject'
import { noteEdit } from '../council/editRecords'
import { acting, found, invalid, mayNot, refuse, type Env } from '../server/guard'
import type { Council, Cupboard, Girl, Packages, Role, Troop, User } from '../council/model'
import type { Records } from '../council/records'
import { may } from '../council/rights'
import { move } from '../council/stock'

/** Between whom an order's packages move; without one side they come from outside or leave the sale. */
export interface Sides { from?: Troop | Girl | Cupboard, to?: Troop | Girl | Cupboard }

export interface OrderRules<Body extends OrderBody> {
  kind: OrderPath
  /** Also refuses what the role may not do. */
  sides: (role: Role, body: Body) => Sides
  /** Moves the packages with each save; there is nothing to submit. */
  movesAtOnce?: boolean
  /** Whether a role that may see an order may change it too. */
  mayChange?: (role: Role, body: Body) => boolean
  /** What the answers to a save tell beside the usual. */
  answers?: (body: Body) => object
}

export interface Order<Body extends OrderBody = OrderBody> {
  id: number
  number: string
  rules: OrderRules<Body>
  body: Body
  status: 'SAVED' | 'SUBMITTED' | 'APPROVED'
  /** What has moved for it so far. */
  moved: Packages
  created: string
  edited: string
  editor: User
}

declare module '../council/model' {
  interface Council {
    orders: Map<number, Order>
    /** The last id that was given away: a deleted order leaves its number to nobody. */
    lastOrderId: number
  }
}

export const records: Records = { orders: () => new Map(), lastOrderId: () => 70_000 }

/** Reads, creates and changes the orders of one kind: `keepOrders(app, council, { kind: 'damaged', sides })` */
export function keepOrders<Body extends OrderBody>(app: App, council: Council, rules: OrderRules<Body>) {
  const url = `/webapi/api/orders/${rules.kind}`
  const one = (c: Context<Env>) => {
    const order = orderOf(c, council, Number(c.req.param('id')))
    return found(order.rules.kind === rules.kind ? order : undefined)
  }

  app.get(`${url}/:id{[0-9]+}`, (c) => {
    const order = one(c)
    return c.json<StoredOrder>({ ...order.body, ...about(order, acting(c)), status: order.status })
  })
  app.post(url, async (c) => {
    const body = await c.req.json<Body>()
    const id = council.lastOrderId + 1
    const order = { id, number: String(id + 4_000_000), rules, status: 'SAVED', moved: {}, created: now(council) } as unknown as Order
    write(council, order, acting(c), body)
    council.orders.set(id, order)
    council.lastOrderId = id
    return c.json<OrderReply>({ id, ...about(order, acting(c)) })
  })
  app.put(`${url}/:id{[0-9]+}`, async (c) => {
    const order = one(c)
    if (!actionsOf(order, acting(c)).saveable) refuse('This order can no longer be changed.')
    write(council, order, acting(c), await c.req.json<Body>())
    return c.json<OrderReply>(about(order, acting(c)))
  })
}

/** An order that who asks has to do with, or 404. */
export function orderOf(c: Context<Env>, council: Council, id: number): Order {
  const order = found(council.orders.get(id))
  order.rules.sides(acting(c), order.body)
  return order
}

export function removeOrder(c: Context<Env>, council: Council, order: Order) {
  if (!actionsOf(order, acting(c)).deletable) refuse('This order can no longer be deleted.')
  settle(council, order, {}, acting(c))
  council.orders.delete(order.id)
}

/** Submits an order or takes that back. */
export function changeStatus(c: Context<Env>, council: Council, order: Order, status: OrderStatusChange['status']) {
  const { submittable, unsubmittable } = actionsOf(order, acting(c))
  if (status === 'SUBMIT' ? !submittable : status !== 'UNSUBMIT' || !unsubmittable) refuse('The status of this order can\'t be changed.')
  settle(council, order, status === 'SUBMIT' ? packagesOf(order.body.cookies) : {}, acting(c))
  order.status = status === 'SUBMIT' ? 'SUBMITTED' : 'SAVED'
  sign(council, order, acting(c).user)
}

/** What a role may do with an order now. */
export function actionsOf({ status, body, rules: { movesAtOnce = false, mayChange } }: Order, role: Role): OrderActions {
  const isOpen = status === 'SAVED' && (!mayChange || mayChange(role, body))
  return {
    saveable: isOpen,
    submittable: isOpen && !movesAtOnce && may(role, 'has_permission_submit_order'),
    unsubmittable: status === 'SUBMITTED' && may(role, 'has_permission_unsubmit_order'),
    deletable: isOpen,
  }
}

const now = (council: Council) => dayjs(council.now()).format('YYYY-MM-DDTHH:mm:ss')

const about = (order: Order, role: Role): OrderReply => ({
  order_number: order.number,
  created_timestamp: order.created,
  last_edit_user_name: `${order.editor.firstName} ${order.editor.lastName}`,
  last_edit_timestamp: order.edited,
  actions: actionsOf(order, role),
  ...order.rules.answers?.(order.body),
})

function write(council: Council, order: Order, role: Role, { action, ...body }: OrderBody) {
  if (body.notes.length > 250) invalid('The notes can have 250 characters at most.')
  const isWrong = ({ id, quantity, booth_quantity: booth = 0 }: OrderCookieLine) =>
    !council.products.some(product => product.id === Number(id)) || [quantity, booth].some(count => !Number.isInteger(count) || count < 0)
  if (body.cookies.some(isWrong)) invalid('The quantities must be whole packages of the council\'s products.')
  const packages = packagesOf(body.cookies)
  if (!Object.values(packages).some(Boolean)) invalid('An order needs at least one package.')
  if (action === 'SUBMIT' && !may(role, 'has_permission_submit_order')) refuse('You don\'t have permission to submit orders.')

  if (order.rules.mayChange?.(role, body) === false) mayNot()

  const isSubmitted = action === 'SUBMIT' && !order.rules.movesAtOnce
  const changed = { ...order, body }
  settle(council, changed, isSubmitted || order.rules.movesAtOnce ? packages : {}, role)
  Object.assign(order, changed, { status: isSubmitted ? 'SUBMITTED' : 'SAVED' })
  sign(council, order, role.user)
}

/** Moves what is missing between what has moved for an order and what should have. */
function settle(council: Council, order: Order, packages: Packages, role: Role) {
  const { from, to } = order.rules.sides(role, order.body)
  move(council, from, to, Object.fromEntries(council.products.map(({ id }) => [id, (packages[id] ?? 0) - (order.moved[id] ?? 0)])))
  order.moved = packages
}

function sign(council: Council, order: Order, user: User) {
  Object.assign(order, { edited: now(council), editor: user })
  noteEdit(council, 'order', Number(order.number), user)
}

const packagesOf = (lines: OrderCookieLine[]): Packages =>
  Object.fromEntries(lines.map(({ id, quantity, booth_quantity: booth = 0 }) => [Number(id), quantity + booth]))
