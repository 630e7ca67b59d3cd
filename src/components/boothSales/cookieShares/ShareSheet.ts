import { state } from '@/app/state'
import { fullName } from '@/filters/fullName'
import { FormRecord } from '@/forms/form'
import { act } from '@/services/requests/act'
import { saveAgain } from '@/services/requests/FirstSave'
import { Reading } from '@/services/requests/Reading'
import { TimeZone } from '@/services/session/TimeZone'
import type { Id } from '@/services/vocabulary/id'
import type { OrderReply } from '@/widgets/orderForm/ordersService'

export interface GirlEntry { id: number, first_name?: string | null, last_name?: string | null }
export interface GirlRow { id: number, name: string }

export const toGirlRow = (girl: GirlEntry): GirlRow => ({ id: girl.id, name: fullName(girl) })

/** What both kinds of cookie share are: the girls of one troop with their donated packages. `ShareFrame` shows it. */
export class ShareSheet<Row extends GirlRow> {
  readonly form = new FormRecord()
  readonly reading = new Reading()
  troopId?: Id
  /** There are rows only once all answers about the troop are in. */
  rows: Row[] = []
  orderNumber = ''
  lastEditor: { name?: string, date?: string } = {}
  readonly timeZone = new TimeZone()
  /** The troop can't be changed. */
  readOnly = false

  destroy() {
    this.reading.forget()
  }

  /** Another troop takes the place of what was typed. */
  mayApply() {
    return state.mayLeave(state.name)
  }

  /** Empties the sheet and reads what is to fill it. Gives nothing when that fails or a newer read has begun. */
  protected read<T>(request: () => Promise<T>) {
    this.rows = []
    this.takeRecord({})
    this.form.markSubmitted()
    return this.reading.run(request)
  }

  /** Gives the reply, unless it fails. */
  protected async save(request: () => Promise<OrderReply | null>, done: string) {
    const saved = await act(request, { done, unanswered: saveAgain, open: () => this.troopId })
    if (!saved || saved.isLeft) return
    const reply = saved.answer ?? {}
    this.takeRecord(reply)
    this.readOnly = true
    this.form.markSubmitted()
    return reply
  }

  protected takeRecord({ order_number, last_edit_user_name: name, last_edit_timestamp: date }: OrderReply) {
    this.orderNumber = order_number ?? ''
    this.lastEditor = date ? { name, date } : {}
  }
}
