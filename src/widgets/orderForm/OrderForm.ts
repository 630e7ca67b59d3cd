import dayjs from 'dayjs'
import { state } from '@/app/state'
import { FormRecord } from '@/forms/form'
import { toast } from '@/platform/messages'
import { FirstSave, saveAgain } from '@/services/requests/FirstSave'
import { Reading } from '@/services/requests/Reading'
import type { OrderActions } from '@/services/session/navigationService'
import { TimeZone } from '@/services/session/TimeZone'
import { findOrders, type StoredAs } from './findOrders'
import { ordersService, type OrderBody, type OrderReply, type StoredOrder } from './ordersService'
import { sessionService, type CouncilPreferences } from '@/services/session/sessionService'
import { CookieCounts, type CookieProduct } from '@/widgets/cookieCard/CookieCounts'
import { loadProducts, offeredIn } from '@/widgets/cookieCard/products'
import type { ActionFlags } from '@/widgets/orders/VelActions.vue'
import type { OrderKind } from './orderKinds'
import { confirmSubmit, noQuantities, OrderChanges } from './OrderChanges'

/** The server's rights behind the buttons. */
const rights = {
  canSave: 'saveable', canSubmit: 'submittable', canApprove: 'approvable', canUnsubmit: 'unsubmittable', canDelete: 'deletable',
} as const satisfies Partial<Record<keyof ActionFlags, keyof OrderActions>>

const statusWords: Record<string, string> = { SAVE: 'saved', SAVED: 'saved', SUBMIT: 'Submitted', SUBMITTED: 'Submitted' }

/**
 * The order on a screen. A controller holds it, `order = new OrderForm<{ from_id: number }>(transfer)`, opens it in `init()` with
 * `await this.order.open()` and writes its own part of the order into `order.fields`; `<VelOrderForm :order="vm.order">` shows it.
 * `More` is what the server's answers tell of this kind only.
 */
export class OrderForm<Fields extends object = object, More extends object = object> {
  /** The order's own id; empty until it is stored. */
  id = ''
  number = ''
  /**
   * What this kind sends beside cookies and notes, by the names on the wire. Loading fills it. What is empty, or
   * "local" in the kind, stays at home.
   */
  fields: Partial<Fields> = {}
  cookies = new CookieCounts()
  notes = ''
  /** As the server has it: the last body that was loaded or saved. */
  stored?: OrderBody & Partial<Fields>
  actions: ActionFlags = {}
  lastEditor = { name: '', date: '' }
  createdTimestamp = ''
  /** "This Order was saved on …" */
  subtitleMessage = ''
  readonly timeZone = new TimeZone()
  form = new FormRecord()
  /** Of all that the screen needs to open. */
  readonly reading = new Reading()
  changes = new OrderChanges()
  preferences: Partial<CouncilPreferences> = {}
  products: CookieProduct[] = []
  private readonly firstSave = new FirstSave<OrderBody & Partial<Fields>, StoredAs<StoredOrder>>()

  constructor(readonly kind: OrderKind<Fields>, private _orders = ordersService, private _session = sessionService) {}

  get unit() { return this.kind.unit(this.preferences.uom ?? {}, this.fields) }
  get hasBooths() { return !!this.kind.hasBooths?.(this.fields) }
  /** What it is and for whom can no longer change: it is stored, or may be. */
  get isFixed() { return !!(this.id || this.changes.busy || this.firstSave.isOpen) }
  get isEditable() { return !!(this.actions.canSave || this.actions.canSubmit) }
  get hasProducts() {
    return !this.cookies.isEmpty || this.products.some(product => offeredIn(this.kind.products)(product, false))
  }

  get title() { return [this.kind.title, this.number].filter(Boolean).join(this.kind.beforeNumber ?? ' : ') }
  get subtitle() { return this.timeZone.above(this.subtitleMessage) }

  /**
   * Opens the order of the address, or a new one, while the screen's own requests run alongside:
   * `const opened = await this.order.open(getTypes()); if (!opened) return`. A failure shows in the form's place.
   */
  open<T>(alongside?: Promise<T>): Promise<{ stored?: StoredOrder & Fields & More, answer: T } | undefined> {
    const id = String(state.params.orderId ?? '')
    return this.reading.run(async () => {
      const [preferences, products, stored, answer] = await Promise.all([
        this._session.getCouncilPreferences(),
        loadProducts(this.kind.products),
        id ? this._orders.getOrder<StoredOrder & Fields & More>(this.kind.path, id) : undefined,
        alongside as Promise<T>,
      ])
      Object.assign(this, { preferences, products })
      if (stored) this.load(id, stored)
      else this.processActions({ saveable: true, submittable: true })
      return { stored, answer }
    })
  }

  /** Takes over what the server has, in place of all that was here. Without an id it is a new order that the server has begun. */
  load(id: string, stored: StoredOrder & Partial<Fields>) {
    Object.assign(this, { id, number: '', createdTimestamp: '', subtitleMessage: '', notes: stored.notes ?? '' })
    for (const name of this.sentFields) this.fields[name] = stored[name]
    this.cookies = new CookieCounts(stored.cookies?.map(({ booth_quantity: boothQuantity, ...line }) => ({ ...line, boothQuantity })))
    this.stored = this.body()
    this.form.markSubmitted()
    this.take(stored)
    this.changeSubtitle(stored.status ?? '')
  }

  /** Saves the order, unless `agrees` asks the user and hears no. Gives the answer back, or nothing when it wasn't saved. */
  save(agrees = async () => true) {
    return this.send('SAVE', async () => this.hasPackages() && agrees())
  }

  submit() {
    return this.send('SUBMIT', async () => await confirmSubmit(this.number, this.kind.submitText) && this.hasPackages())
  }

  async unsubmit() {
    if (!this.id) return
    const { name, unsubmitted = `${name} successfully Unsubmitted.` } = this.kind
    const result = await this.changes.unsubmit(this.id, unsubmitted)
    if (result) this.processActions(result.actions)
  }

  async remove() {
    if (this.id) await this.changes.remove(this, this.kind.deletion)
  }

  /** Shows the buttons for what the server allows now. */
  processActions(actions?: OrderActions | null) {
    const { buttons = ['canSave', 'canSubmit', 'canUnsubmit', 'canDelete'] } = this.kind
    this.actions = Object.fromEntries(buttons.map(flag => [flag, actions?.[rights[flag]] === true]))
  }

  private get sentFields() {
    const { fields } = this.kind
    return (Object.keys(fields) as (keyof Fields & string)[]).filter(name => fields[name] === 'sent')
  }

  private hasPackages() {
    return !this.cookies.isEmpty || this.changes.refuse(noQuantities)
  }

  private async send(action: 'SAVE' | 'SUBMIT', agrees: () => Promise<boolean>) {
    if (!this.form.valid) {
      this.form.invalidate()
      return void this.changes.refuse('Something is still missing or not right.')
    }
    if (this.firstSave.isOpen && !await this.findStored()) return
    const saved = await this.changes.run(async () => {
      const isNew = !this.id
      const body = this.body()
      const data = this.kind.toWire?.(body, this.id) ?? { ...body, action }
      const answer = isNew
        ? await this.firstSave.send(body, () => this._orders.postOrder<OrderReply & Partial<More>>(this.kind.path, data))
        : await this._orders.putOrder<OrderReply & Partial<More>>(this.kind.path, this.id, data)
      if (isNew) this.id = String(answer.id ?? '')
      this.stored = body
      this.take(answer)
      this.changeSubtitle(action)
      // What was typed meanwhile is still to be saved.
      if (JSON.stringify(this.body()) === JSON.stringify(body)) this.form.markSubmitted()
      const done = `successfully ${action === 'SUBMIT' ? 'submitted' : isNew ? 'saved' : 'updated'}.`
      toast([this.kind.name, this.number, this.kind.saved ?? done].filter(Boolean).join(' '), 'success')
      return answer
    }, { agrees, unanswered: saveAgain })
    if (saved) await this.nameAddress()
    return saved?.answer
  }

  /** Finds out what became of a first save without an answer. Tells whether there is something to save now. */
  private async findStored() {
    const { kind } = this
    const isKnown = await this.firstSave.settle(
      sent => kind.findOnly?.(sent) ?? findOrders(kind.type, sent, id => this._orders.getOrder(kind.path, id)),
      ({ id, order }, sent) => {
        Object.assign(this, { id, stored: sent })
        this.take(order)
      },
    )
    await this.nameAddress()
    if (!isKnown || !this.id || this.isEditable) return isKnown
    await this.changes.reopen(`${kind.name} ${this.number}`)
    return false
  }

  private async nameAddress() {
    if (this.id && state.params.orderId !== this.id) await state.rename({ ...state.params, orderId: this.id })
  }

  private body() {
    const entries = this.sentFields.map(name => [name, this.fields[name]])
    const own = Object.fromEntries(entries.filter(([, value]) => value != null && value !== ''))
    return {
      ...own as Partial<Fields>,
      notes: this.notes,
      cookies: this.cookies.lines().map(({ id, quantity, boothQuantity }) =>
        ({ id, quantity, ...((this.hasBooths || boothQuantity) && { booth_quantity: boothQuantity }) })),
    }
  }

  private take(answer: OrderReply) {
    this.number = answer.order_number || this.number
    this.createdTimestamp = answer.created_timestamp ?? this.createdTimestamp
    this.lastEditor = { name: answer.last_edit_user_name ?? '', date: answer.last_edit_timestamp ?? '' }
    this.processActions(answer.actions)
  }

  private changeSubtitle(status: string) {
    if (status.startsWith('SUBMIT') && this.kind.buttons?.includes('canSubmit') === false) return
    const time = dayjs(this.lastEditor.date || this.createdTimestamp || null)
    if (!statusWords[status] || !time.isValid()) return
    this.subtitleMessage = `This Order was ${statusWords[status]} on ${time.format('MMMM D, YYYY @ hh:mm a')}`
  }
}
