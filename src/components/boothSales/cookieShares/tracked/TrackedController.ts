/*
 * Fills a sheet with one troop's girls, their packages and their recipients, and saves it as a
 * whole. Choosing a troop reads the stored share and then the recipients, and the rows made from
 * them are what the user edits and `onSave` sends. Adding or deleting a recipient goes to the
 * server at once, whereas giving one to the girls changes just the rows until the next save.
 * `troopId` ties it together: answers that come after it has changed must not touch the lists.
 */
import { watch } from 'vue'
import { mayLeaveUnfinished } from '@/forms/unfinished'
import { toast } from '@/platform/messages'
import { act, unseenChanges } from '@/services/requests/act'
import { FirstSave } from '@/services/requests/FirstSave'
import { Deletions, idOf } from '@/services/requests/Deletions'
import type { Id } from '@/services/vocabulary/id'
import { ShareSheet, toGirlRow } from '../ShareSheet'
import { trackedService, type CookieShareRecipient, type TrackedCookieShareOrder } from './trackedService'
import { calculateKpi, quantityOf, type TrackedKpi, type TrackedShareRow } from './trackedTotals'

type SharingGirl = NonNullable<TrackedCookieShareOrder['girls']>[number]

const toRow = (girl: SharingGirl): TrackedShareRow => ({
  ...toGirlRow(girl),
  recipient: girl.program_id,
  initial: girl.quantity?.initial ?? 0,
  booth: girl.quantity?.booth ?? 0,
  other: girl.quantity?.other ?? 0,
})

export const noGirls = 'This Troop contains no registered Girls'

/** Which donated packages count for which girl, and who gets them. */
export class TrackedController extends ShareSheet<TrackedShareRow> {
  recipients: CookieShareRecipient[] = []
  /** As they were last read or saved. */
  kpi?: TrackedKpi
  managesRecipients = false
  /**
   * Chooses between creating and updating. It becomes true when a share with an id is read, when
   * an unanswered first save turns out to be stored, and after each save that gave a reply.
   */
  private isStored = false
  private firstSave = new FirstSave()
  private readonly deletions = new Deletions(() => this.readRecipients())

  constructor(private readonly _service = trackedService) {
    super()
  }

  init() {
    watch(unseenChanges, this.readRecipients)
  }

  get title() {
    return ['Tracked Cookie Share', this.orderNumber].filter(Boolean).join(': ')
  }

  /** Those that aren't being deleted. */
  get listedRecipients() {
    return this.deletions.without(this.recipients, idOf)
  }

  get recipientChoices() {
    return this.recipients.map(({ id, program_name }) => ({ code: id, value: program_name }))
  }

  async onApplyContact(troopId?: Id) {
    if (!troopId) return
    this.troopId = troopId
    // What is still open about the former troop's first save must not be settled against this one.
    this.firstSave = new FirstSave()
    const answers = await this.read(async () => {
      // An empty answer becomes an object, so that it leads to the message about missing girls and
      // isn't taken for a failed read.
      const record = await this._service.getTrackedCookieShare(troopId) ?? {}
      const recipients = record.girls?.length ? await this._service.getTrackedCookieShareRecipients(troopId) : []
      return { record, recipients: recipients ?? [] }
    })
    if (!answers) return
    const { record, recipients } = answers
    if (!record.girls?.length) return toast(noGirls)

    this.takeRecord(record)
    this.isStored = !!record.id
    this.recipients = recipients
    this.rows = record.girls.map(toRow)
    this.kpi = calculateKpi(this.rows, this.recipients)
  }

  /** A troop has one share at most. */
  async findStored() {
    const record = await this._service.getTrackedCookieShare(this.troopId!)
    return record?.id ? [{ stored: record }] : []
  }

  async onSave() {
    // Kept here because choosing another troop during the wait puts a new one in the field.
    const { firstSave } = this
    if (!await firstSave.settle(this.findStored, () => { this.isStored = true })) return
    const troop_id = this.troopId!
    const girls = this.rows.map(row => ({ id: row.id, program_id: row.recipient, quantity: quantityOf(row) }))
    const body = { troop_id, girls }
    // Worked out before the request, so that the totals show what was sent even if a row changes
    // meanwhile.
    const kpi = calculateKpi(this.rows, this.recipients)
    // `isStored` is read after settling, which may just have set it; a share found that way is
    // updated and not created twice.
    const reply = this.isStored
      ? await this.save(() => this._service.putTrackedCookieShare(body, troop_id), 'Tracked order successfully updated.')
      : await this.save(() => firstSave.send(body, () => this._service.postTrackedCookieShare(body)), 'Tracked order successfully saved.')
    if (!reply) return
    this.isStored = true
    this.kpi = kpi
  }

  /** Nothing shows as chosen where the girl's recipient is none of the troop's. */
  recipientOf(row: TrackedShareRow) {
    // A deleted recipient leaves an empty text in the row, which equals no id and so gives null.
    return this.recipients.find(({ id }) => id === row.recipient)?.id ?? null
  }

  /** One may have been added or deleted without an answer. */
  async readRecipients() {
    const { troopId } = this
    const recipients = troopId && await this._service.getTrackedCookieShareRecipients(troopId).catch(() => null)
    // A failed read or a troop changed during the wait leaves the list as it was.
    const isCurrent = !!recipients && troopId === this.troopId
    if (isCurrent) this.recipients = recipients
    return isCurrent
  }

  /** Tells whether it was added. */
  async onAddRecipient(program_name: string) {
    const add = () => this._service.postAddRecipient({ troop_id: this.troopId!, program_name })
    const added = await act(add, { holdsNothing: true, open: () => this.troopId })
    // An addition answered after the troop was left isn't put in the list on screen, but still
    // counts as added.
    if (added && !added.isLeft) this.recipients.push({ id: added.answer.id, program_name })
    return !!added
  }

  async onDeleteRecipient(id: number) {
    const deleted = await act(() => this.deletions.run([id], () => this._service.deleteRecipient(id)))
    // Girls who had this recipient are left with an empty text, which the next save sends.
    if (deleted) this.give('', this.rows.filter(row => row.recipient === id))
  }

  /** The recipient that was chosen in the dialog becomes every girl's. */
  async onDoneRecipients(chosen?: number | null) {
    if (!await mayLeaveUnfinished()) return
    this.managesRecipients = false
    // With nothing chosen, or a choice that is no longer in the list, the girls keep what they
    // have.
    if (this.recipients.some(({ id }) => id === chosen)) this.give(chosen!, this.rows)
  }

  private give(recipient: number | '', rows: TrackedShareRow[]) {
    for (const row of rows) row.recipient = recipient
    // Deleting a recipient that no girl has leaves nothing to save.
    if (rows.length) this.form.changed = true
  }
}
