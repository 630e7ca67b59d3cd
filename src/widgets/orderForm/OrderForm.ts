import dayjs from 'dayjs'
import { state } from '@/app/state'
import { FormRecord } from '@/forms/form'
import { confirm } from '@/platform/dialogs'
import { toast } from '@/platform/messages'
import { act } from '@/services/act'
import { firstMessage } from '@/services/firstMessage'
import { i18n } from '@/services/i18n'
import type { OrderActions } from '@/services/navigationService'
import { ordersService, type OrderBody, type OrderReply, type StoredOrder } from '@/services/ordersService'
import { sessionService, type CouncilPreferences } from '@/services/sessionService'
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
 */
export class OrderForm<Fields extends object = object, Stored extends StoredOrder = StoredOrder & Fields> {
  /** The order's own id; empty until it is stored. */
  id = ''
  number = ''
  /** What this kind sends beside cookies and notes, by the names on the wire. Loading fills it; empty entries stay at home. */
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
  get isEditable() { return !!(this.actions.canSave || this.actions.canSubmit) }
  get title() { return this.number ? `${this.kind.title} : ${this.number}` : this.kind.title }
  get subtitle() { return [this.timeZone, this.subtitleMessage].filter(Boolean).join('\n') }

  /**
   * Opens the order of the address, or a new one, while the screen's own requests run alongside:
   * `const opened = await this.order.open(getTypes()); if (!opened) return`. A failure shows in the form's place.
   */
  async open<T>(alongside?: Promise<T>): Promise<{ stored?: Stored, answer: T } | undefined> {
    const id = String(state.params.orderId ?? '')
    this._session.getLoginUserTimezone().then((text) => { this.timeZone = text }, () => {})
    try {
      const [{ uom }, stored, answer] = await Promise.all([
        this._session.getCouncilPreferences(),
        id ? this._orders.getOrder<Stored>(this.kind.path, id) : undefined,
        alongside as Promise<T>,
      ])
      this.units = uom ?? {}
      if (stored) this.load(id, stored)
      else this.processActions({ saveable: true, submittable: true })
      return { stored, answer }
    } catch (failure) {
      this.failure = firstMessage(failure)
    }
  }

  private load(id: string, stored: Stored) {
    this.id = id
    this.notes = stored.notes ?? ''
    this.fields = Object.fromEntries(this.kind.fields.map(name => [name, stored[name as keyof Stored]])) as Partial<Fields>
    this.cookies = new CookieCounts(stored.cookies?.map(({ booth_quantity: boothQuantity, ...line }) => ({ ...line, boothQuantity })))
    this.stored = this.body()
    this.take(stored)
    this.changeSubtitle(stored.status)
  }

  /** Sends the order; `agrees` may ask the user first. Gives the answer, or nothing when it wasn't saved. */
  save(agrees?: () => Promise<boolean>) {
    return this.send('SAVE', agrees)
  }

  async submit() {
    const { title, message, submit, cancel } = i18n.getResource().common.confirmSubmitPopup
    const agrees = await confirm({ title: this.asks(title, message), text: this.kind.submitText, yes: submit, no: cancel })
    return agrees ? this.send('SUBMIT') : undefined
  }

  async unsubmit() {
    if (!this.id) return
    await this.run(async () => {
      const [result] = await this._orders.patchOrderStatus({ ids: [this.id], status: 'UNSUBMIT' })
      if (result?.status !== 'SUCCESS') return toast(result?.error_code, 'error')
      this.processActions(result.actions)
      toast(`${this.kind.name} successfully Unsubmitted.`, 'success')
    })
  }

  async remove() {
    const { title, message, delete: yes, cancel, confirmDeleteMessage } = i18n.getResource().common.confirmDeletePopup
    if (!this.id || !await confirm({ title: this.asks(title, message), yes, no: cancel })) return
    const { entry } = state
    const removed = await this.run(() => this._orders.deleteOrder(this.id), confirmDeleteMessage)
    if (!removed) return
    this.form.overrideUnsavedPrompt = true
    if (state.entry === entry) await state.go('orders')
  }

  /**
   * Every request that changes the order goes through here, one at a time. When the waiting overlay has given up before
   * the answer, a further press only waits on: sent again, a new order would be a second one.
   */
  async run<T>(work: () => Promise<T>, done?: string): Promise<{ answer: T } | undefined> {
    if (this.running) {
      await act(() => this.running!)
      return
    }
    const running = act(work, { done })
    this.running = running
    try {
      return await running
    } finally {
      this.running = undefined
    }
  }

  /** Shows the buttons for what the server allows now. */
  processActions(actions: OrderActions = {}) {
    const { buttons = ['canSave', 'canSubmit', 'canUnsubmit', 'canDelete'] } = this.kind
    this.actions = Object.fromEntries(buttons.map(flag => [flag, actions[rights[flag]] === true]))
  }

  private async send(action: 'SAVE' | 'SUBMIT', agrees = async () => true) {
    if (this.cookies.isEmpty) return toast('Please enter quantities to complete your order', 'warning')
    if (!await agrees()) return
    const { entry } = state
    const saved = await this.run(async () => {
      const body = this.body()
      const data = this.kind.hasAction === false ? body : { ...body, action }
      const isNew = !this.id
      const reply = isNew ? await this._orders.postOrder(this.kind.path, data) : await this._orders.putOrder(this.kind.path, this.id, data)
      if (isNew) this.id = String(reply.id ?? '')
      this.stored = body
      this.take(reply)
      this.changeSubtitle(action)
      // What was typed meanwhile is still to be saved.
      if (JSON.stringify(this.body()) === JSON.stringify(body)) this.form.markSubmitted()
      if (isNew && this.id && state.entry === entry) await state.rename({ ...state.params, orderId: this.id })
      toast([this.kind.name, this.number, 'successfully', `${action === 'SUBMIT' ? 'submitted' : isNew ? 'saved' : 'updated'}.`]
        .filter(Boolean).join(' '), 'success')
      return reply
    })
    return saved?.answer
  }

  private body() {
    const { notes, cookies, fields } = this
    const own = Object.fromEntries(Object.entries(fields).filter(([, value]) => value != null && value !== ''))
    return {
      ...own as Partial<Fields>,
      notes,
      cookies: cookies.lines().map(({ id, quantity, boothQuantity }) =>
        ({ id, quantity, ...(this.kind.hasBooths && { booth_quantity: boothQuantity }) })),
    }
  }

  private take(reply: OrderReply) {
    this.number = reply.order_number || this.number
    this.createdTimestamp = reply.created_timestamp ?? this.createdTimestamp
    this.lastEditor = { name: reply.last_edit_user_name ?? '', date: reply.last_edit_timestamp ?? '' }
    this.processActions(reply.actions)
  }

  private changeSubtitle(status = '') {
    const time = dayjs(this.lastEditor.date || this.createdTimestamp || null)
    if (said[status] && time.isValid()) this.subtitleMessage = `This Order was ${said[status]} on ${time.format('MMMM D, YYYY @ hh:mm a')}`
  }

  private asks(title: string, message: string) {
    return this.number ? `${title} ${this.number}?` : message
  }
}
