import dayjs from 'dayjs'
import { state } from '@/app/state'
import { FormRecord } from '@/forms/form'
import { confirm } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { firstMessage } from '@/services/requests/firstMessage'
import { FailedAnswer } from '@/services/requests/http'
import { i18n } from '@/services/vocabulary/i18n'
import type { OrderActions } from '@/services/session/navigationService'
import { ordersService, type OrderBody, type OrderReply, type StoredOrder } from './ordersService'
import { sessionService, type CouncilPreferences } from '@/services/session/sessionService'
import { CookieCounts } from '@/widgets/cookieCard/CookieCounts'
import type { ActionFlags } from '@/widgets/orders/VelActions.vue'
import type { OrderKind } from './kinds'

type Units = NonNullable<CouncilPreferences['uom']>

/** The server's rights behind the buttons. */
const rights = {
  canSave: 'saveable', canSubmit: 'submittable', canApprove: 'approvable', canUnsubmit: 'unsubmittable', canDelete: 'deletable',
} as const satisfies Partial<Record<keyof ActionFlags, keyof OrderActions>>

const said: Record<string, string> = { SAVE: 'saved', SAVED: 'saved', SUBMIT: 'Submitted', SUBMITTED: 'Submitted' }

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
   * What this kind sends beside cookies and notes, by the names on the wire. Loading fills it. What is empty, or not named
   * by the kind, stays at home.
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
  timeZone = ''
  form = new FormRecord()
  /** Why the screen could not be opened. */
  failure = ''

  private units: Partial<Units> = {}
  private running?: Promise<unknown>

  constructor(readonly kind: OrderKind<Fields>, private _orders = ordersService, private _session = sessionService) {}

  get unit() { return this.kind.unit(this.units, this.fields) }
  get hasBooths() { return !!this.kind.hasBooths?.(this.fields) }
  /** What it is and for whom can no longer change: it is stored, or on its way there. */
  get isFixed() { return !!(this.id || this.running) }
  get isEditable() { return !!(this.actions.canSave || this.actions.canSubmit) }
  get title() { return this.number ? `${this.kind.title} : ${this.number}` : this.kind.title }
  get subtitle() { return [this.timeZone, this.subtitleMessage].filter(Boolean).join('\n') }

  /**
   * Opens the order of the address, or a new one, while the screen's own requests run alongside:
   * `const opened = await this.order.open(getTypes()); if (!opened) return`. A failure shows in the form's place.
   */
  async open<T>(alongside?: Promise<T>): Promise<{ stored?: StoredOrder & Fields & More, answer: T } | undefined> {
    const id = String(state.params.orderId ?? '')
    this._session.getLoginUserTimezone().then((text) => { this.timeZone = text }, () => {})
    try {
      const [{ uom }, stored, answer] = await Promise.all([
        this._session.getCouncilPreferences(),
        id ? this._orders.getOrder<StoredOrder & Fields & More>(this.kind.path, id) : undefined,
        alongside as Promise<T>,
      ])
      this.units = uom ?? {}
      if (stored) this.load(id, stored)
      else this.processActions({ saveable: true, submittable: true })
      return { stored, answer }
    } catch (failure) {
      this.failure = firstMessage(failure)
      if (!(failure instanceof FailedAnswer)) console.error(failure)
    }
  }

  /** Takes over what the server has, in place of all that was here. Without an id it is a new order that the server has begun. */
  load(id: string, stored: StoredOrder & Partial<Fields>) {
    Object.assign(this, { id, number: '', createdTimestamp: '', subtitleMessage: '', notes: stored.notes ?? '' })
    for (const name of this.kind.fields) this.fields[name] = stored[name]
    this.cookies = new CookieCounts(stored.cookies?.map(({ booth_quantity: boothQuantity, ...line }) => ({ ...line, boothQuantity })))
    this.stored = this.body()
    this.take(stored)
    this.changeSubtitle(stored.status)
  }

  /** Saves the order, unless `agrees` asks the user and hears no. Gives the answer back, or nothing when it wasn't saved. */
  save(agrees = async () => true) {
    return this.send('SAVE', async () => this.hasPackages() && agrees())
  }

  submit() {
    const { title, message, submit, cancel } = i18n.getResource().common.confirmSubmitPopup
    const question = { title: this.asks(title, message), text: this.kind.submitText, yes: submit, no: cancel }
    return this.send('SUBMIT', async () => await confirm(question) && this.hasPackages())
  }

  async unsubmit() {
    if (!this.id) return
    await this.run(async () => {
      const [result] = await this._orders.patchOrderStatus({ ids: [this.id], status: 'UNSUBMIT' })
      if (result?.status !== 'SUCCESS') return toast(result?.error_code || undefined)
      this.processActions(result.actions)
      toast(`${this.kind.name} successfully Unsubmitted.`, 'success')
    })
  }

  async remove() {
    const { title, message, delete: forever, cancel, confirmDeleteMessage } = i18n.getResource().common.confirmDeletePopup
    if (!this.id) return
    const { entry } = state
    const { path, yes = forever, done = confirmDeleteMessage } = this.kind.deletion ?? {}
    const agrees = () => confirm({ title: this.asks(title, message), yes, no: cancel })
    if (!await this.run(() => this._orders.deleteOrder(this.id, path), { agrees, done })) return
    this.form.overrideUnsavedPrompt = true
    if (state.entry === entry) await state.go('orders', {}, { replace: true })
  }

  /**
   * Every request that changes the order goes through here, one at a time. When the waiting overlay has given up before
   * the answer, a further press only waits on: sent again, a new order would be a second one.
   */
  async run<T>(work: () => Promise<T>, { agrees, done }: { agrees?: () => Promise<boolean>, done?: string } = {}) {
    if (!this.running && agrees && !await agrees()) return
    // Looked up anew: two quick presses get the same answer from the user.
    const { running } = this
    if (running) return void await act(() => running)
    const started = act(work, { done })
    this.running = started
    try {
      return await started
    } finally {
      this.running = undefined
    }
  }

  /** Shows the buttons for what the server allows now. */
  processActions(actions: OrderActions = {}) {
    const { buttons = ['canSave', 'canSubmit', 'canUnsubmit', 'canDelete'] } = this.kind
    this.actions = Object.fromEntries(buttons.map(flag => [flag, actions[rights[flag]] === true]))
  }

  private hasPackages() {
    if (this.cookies.isEmpty) toast('Please enter quantities to complete your order', 'warning')
    return !this.cookies.isEmpty
  }

  private async send(action: 'SAVE' | 'SUBMIT', agrees: () => Promise<boolean>) {
    if (!this.form.valid) {
      this.form.invalidate()
      return void toast('Something is still missing or not right.', 'warning')
    }
    const { entry } = state
    const saved = await this.run(async () => {
      const isNew = !this.id
      const body = this.body()
      const data = this.kind.hasAction === false ? body : { ...body, action }
      const answer = isNew
        ? await this.create(data)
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
    }, { agrees })
    const isNamed = state.params.orderId === this.id
    if (saved && this.id && !isNamed && state.entry === entry) await state.rename({ ...state.params, orderId: this.id })
    return saved?.answer
  }

  /** Without an answer, nobody knows whether a new order has arrived: sent again, it could be a second one. */
  private async create(data: object) {
    const isSent = navigator.onLine
    try {
      return await this._orders.postOrder<OrderReply & Partial<More>>(this.kind.path, data)
    } catch (failure) {
      if (isSent && failure instanceof FailedAnswer && !failure.status) {
        toast('The connection was lost. Before you save again, please look in Manage Orders whether the order is there.', 'warning', 10_000)
      }
      throw failure
    }
  }

  private body() {
    const own = Object.fromEntries(this.kind.fields.map(name => [name, this.fields[name]]).filter(([, value]) => value != null && value !== ''))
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

  private changeSubtitle(status = '') {
    const time = dayjs(this.lastEditor.date || this.createdTimestamp || null)
    if (said[status] && time.isValid()) this.subtitleMessage = `This Order was ${said[status]} on ${time.format('MMMM D, YYYY @ hh:mm a')}`
  }

  private asks(title: string, message: string) {
    return this.number ? `${title} ${this.number}?` : message
  }
}
