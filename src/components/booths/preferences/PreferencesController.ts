/*
 * Drives the screen on which a council sets its lottery and first-come windows and draws the
 * lottery. What the server sent is kept in `stored`, while the user edits `windows`, a copy in the
 * form's shape; comparing the two tells whether anything is unsaved. init() has to fill both
 * first, and it runs again after each successful save. A draw takes two steps:
 * generateLotteryAction() opens the question, and onGenerateLotteryNow() saves where needed and
 * then draws.
 */
import dayjs from 'dayjs'
import { FormRecord } from '@/forms/form'
import { toast } from '@/platform/messages'
import { act, waitFor } from '@/services/requests/act'
import { waitsForChange } from '@/services/requests/unanswered'
import { inTime } from '@/services/requests/inTime'
import { Reading } from '@/services/requests/Reading'
import { i18n } from '@/services/vocabulary/i18n'
import type { BoothPreferences } from '../boothTypes'
import { confirmDeletion } from '@/components/booths/parts/confirmDeletion'
import { lastRunNote, lotteryQuestion } from './lotteryQuestion'
import { preferencesService } from './preferencesService'
import strings from './strings'
import { faultOf, toPreferences, toWindow, toWindows, type WindowForm, type Windows } from './windows'

type Kind = keyof Windows['types']

export class PreferencesController {
  readonly texts = i18n.getResource(strings)
  readonly form = new FormRecord()
  readonly reading = new Reading()
  windows = toWindows({})
  /** The kind that was switched off although troops have used it; the user is being asked about it. */
  deactivating?: Kind
  /** Shown while the user is asked whether to draw the lottery now, and while it is drawn. */
  question?: ReturnType<typeof lotteryQuestion>
  note = ''
  isLotteryRunning = false
  /**
   * What the server sent last. Use by troops, the choice between POST and PUT and unsaved edits
   * are judged by it.
   */
  private stored: BoothPreferences = {}

  constructor(private readonly _service = preferencesService) {}

  init() {
    return this.reading.read(this._service.getBoothPreferences(), (stored) => {
      this.stored = stored
      this.windows = toWindows(stored)
      this.form.markSubmitted()
    })
  }

  get calcPremiumWins() {
    return this.sumOf('premiumWins')
  }

  get calcTotalWins() {
    return this.sumOf('totalWins')
  }

  private sumOf(limit: 'premiumWins' | 'totalWins') {
    // A cleared field counts as 0, so limits of 2, nothing and 3 add up to 5.
    return this.windows.fcfsReservations.reduce((sum, window) => sum + (window[limit] || 0), 0)
  }

  checkboxAction(kind: Kind) {
    // `lottery` is one window and `fcfs` a list; wrapping and flattening lets one check serve
    // both, and a kind that was never stored gives an empty list.
    const isUsed = [this.stored[kind] ?? []].flat().some(window => window.has_troop_requests)
    if (isUsed && !this.windows.types[kind]) this.deactivating = kind
  }

  undoDeactivation() {
    // The switch is set back before the kind is forgotten; afterwards nothing would tell which one
    // to restore.
    if (this.deactivating) this.windows.types[this.deactivating] = true
    this.keepDeactivation()
  }

  keepDeactivation() {
    // The switch is off already, so only the question ends here. The server learns of it with the
    // next save.
    this.deactivating = undefined
  }

  onAddReservation() {
    this.windows.fcfsReservations.push(toWindow())
    this.form.changed = true
  }

  /** A saved window is deleted at once, not with the next save. */
  async onRemoveReservation(window: WindowForm) {
    const { id } = window
    const name = `Reservation ${this.windows.fcfsReservations.indexOf(window) + 1}`
    const agrees = () => confirmDeletion('Are you sure you want to delete this FCFS reservation', name)
    const texts = { done: this.texts.success.delete, failed: this.texts.error.delete }
    // Only a window with an id exists on the server. One without needs no request, just the user's
    // consent.
    const isDeleted = id ? await act(() => this._service.deleteBoothPreferences(id), { agrees, ...texts }) : await agrees()
    if (!isDeleted) return
    // Compared as objects, not by id: new windows all have an undefined id and would vanish
    // together.
    this.windows.fcfsReservations = this.windows.fcfsReservations.filter(other => other !== window)
  }

  /** Tells whether it was saved. */
  async onSavePreferences() {
    const fault = faultOf(this.windows)
    if (fault) {
      if (fault === 'missingDay') this.form.invalidate()
      toast(this.texts.error[fault])
      return false
    }
    return !!await act(() => this.store(), { done: this.texts.success.save })
  }

  private async store() {
    const { postBoothPreferences, putBoothPreferences } = this._service
    // An id of 0 marks a council that has saved no preferences yet, so they are posted; otherwise
    // they replace the stored ones.
    await (this.stored.id === 0 ? postBoothPreferences : putBoothPreferences)(toPreferences(this.windows))
    // From here on the save counts as done: a re-read that fails or takes too long is caught below
    // and marks only the reading as failed.
    this.form.markSubmitted()
    // New windows have ids now. Without them, the next save would add them once more.
    await inTime(this.init()).catch(() => this.reading.fail())
  }

  async generateLotteryAction() {
    // Read just for the time of the last draw. Neither `stored` nor `windows` is replaced, so the
    // user's edits survive.
    const fresh = await waitFor(this._service.getBoothPreferences)
    if (!fresh) return
    this.note = lastRunNote(fresh.answer?.lottery?.lottery_last_run) || this.note
    this.question = lotteryQuestion({ closing: this.comingClose, isUnchanged: this.isUnchanged })
  }

  async onGenerateLotteryNow() {
    if (waitsForChange()) return
    this.isLotteryRunning = true
    const texts = { done: this.texts.success.generate, failed: this.texts.error.generate }
    // The request to draw carries no settings, so edits have to be stored before it. If that
    // fails, nothing is drawn, but the question closes all the same.
    const isSaved = this.isUnchanged || await this.onSavePreferences()
    if (isSaved) await act(this._service.postGenerateLotteryResults, texts)
    this.isLotteryRunning = false
    this.question = undefined
  }

  private get isUnchanged() {
    // The stored side passes through toWindows() as well, so that defaults for missing values
    // don't look like edits.
    const edits = ({ lottery, fcfsReservations }: Windows) => JSON.stringify([lottery, fcfsReservations])
    return edits(this.windows) === edits(toWindows(this.stored))
  }

  /** The stored close of the lottery, while the one on the screen is still to come. */
  private get comingClose() {
    const stamp = this.stored.lottery?.end_timestamp
    const { date } = this.windows.lottery.end
    if (!date) return undefined
    // When the stored close lies on the chosen day, its hour counts: at noon, a close at 17:00 is
    // still to come, while the bare date would already have passed.
    return dayjs().isBefore(stamp?.startsWith(date) ? stamp : date) ? stamp ?? date : undefined
  }
}
