/*
 * Keeps the list of calendar events and carries out what the user does with it. Adding and editing
 * both go through openForm, which hands the dialog a copy of the event's data and the function
 * that saves it. After a successful request the list is changed locally, so the screen needn't
 * wait for a reload; failures are told and leave it as it was.
 */
import { notify, openModal } from '@/platform/dialogs'
import { act } from '@/services/requests/act'
import { Reading } from '@/services/requests/Reading'
import type { Day } from '@/services/tools/days'
import { openFormDialog } from '../openFormDialog'
import EventDetails from './EventDetails.vue'
import EventForm from './EventForm.vue'
import { bodyOf, entryOf, lockOf, type EventEntry } from './eventRules'
import { eventService, type EventRecord } from './eventService'

const tellFailure = (text: string) => notify(text, 'error', 5000)

export class EventListController {
  events: EventRecord[] = []
  mayAdd = false
  readonly reading = new Reading()

  constructor(private readonly _eventService = eventService) {}

  init() {
    return this.refreshData()
  }

  async refreshData() {
    // A missing list becomes an empty one, and adding is allowed on a literal true alone.
    await this.reading.follow(() => this._eventService.getEventInformation(), (list) => {
      this.events = list.items ?? []
      this.mayAdd = list.usercanaddevent === true
    })
  }

  add(day: Day) {
    return this.openForm({ text: '', start: day, end: '', description: '' }, entry => this.saveNew(entry))
  }

  async edit(event: EventRecord) {
    const lock = lockOf(event)
    // A locked event never reaches the form; the reason is told instead.
    if (lock) tellFailure(lock)
    else await this.openForm(entryOf(event), entry => this.saveChange(entry, event))
  }

  async showDetails(event: EventRecord) {
    // Locked events open no details, so neither editing nor deleting is offered for them.
    if (lockOf(event)) return
    const details = { title: event.text, event }
    const choice = await openModal<'edit' | 'delete'>(EventDetails, details, { size: 'small', closeicon: true })
    if (choice === 'edit') await this.edit(event)
    if (choice === 'delete') await this.remove(event)
  }

  private openForm(entry: EventEntry, save: (entry: EventEntry) => Promise<unknown>) {
    return openFormDialog(EventForm, { title: 'Set Important Date', entry, save }, 'medium')
  }

  private async saveNew(entry: EventEntry) {
    if (!this.mayAdd) return tellFailure('Only Council users and Admins can add calendar events.')
    const body = bodyOf(entry)
    const saved = await act(() => this._eventService.postEventInformation(body), { failed: tellFailure })
    // The body carries no kind, so the first one is filled in here. Without an answer there is no
    // ID to show, and the event waits for the reload below.
    if (saved?.answer) this.events.push({ ...body, ID: saved.answer.ID, ownerId: 1 })
    if (saved) void this.refreshData()
    return saved
  }

  private async saveChange(entry: EventEntry, event: EventRecord) {
    // The stored event supplies the ID, and its exact start time if the day is unchanged.
    const body = bodyOf(entry, event)
    const saved = await act(() => this._eventService.postEventInformation(body), { failed: tellFailure })
    // Builds a new array and leaves automated events alone, even when one has the same ID.
    if (saved) this.events = this.events.map(other => (isSame(other, event) ? { ...other, ...body, ownerId: 1 } : other))
    return saved
  }

  private async remove(event: EventRecord) {
    const deleted = await act(() => this._eventService.deleteEventInformation(event.ID), { failed: tellFailure })
    if (deleted) this.events = this.events.filter(other => !isSame(other, event))
  }
}

/** The season's dates are numbered apart from the others. */
const isSame = (a: EventRecord, b: EventRecord) => a.ID === b.ID && !a.is_automated
