/*
 * Leads a girl through sending e-cards: choosing contacts, choosing the delivery, writing
 * messages, reviewing and sending. init finds the girl and the first step, and reads the cookies
 * and her video link beside that. Her choices are flags on the recipient records, which both grids
 * share. toDeliveryType puts the chosen records into the second grid, and the mailings, the
 * languages and the request body are all derived from its rows.
 */
import { fullName } from '@/filters/fullName'
import { FormRecord } from '@/forms/form'
import { sendEntry } from '@/forms/sendLine'
import { mayLeaveUnfinished } from '@/forms/unfinished'
import { toast } from '@/platform/messages'
import { openWindow, showFromTop } from '@/platform/page'
import { act } from '@/services/requests/act'
import { FirstSave, saveAgain } from '@/services/requests/FirstSave'
import { Reading } from '@/services/requests/Reading'
import { sessionService } from '@/services/session/sessionService'
import type { Id } from '@/services/vocabulary/id'
import { contactsService } from '@/widgets/customer/contactsService'
import { generateContactBody, type CustomerContact } from '@/widgets/customer/customerContact'
import type { DataGrid } from '@/widgets/grid/DataGrid'
import { girlOfScreen } from '../girlOfScreen'
import { findContact, generateNewContactBody, type NewContact } from '../newContact'
import { generateMessage, hasEmptyLine, newMessage, type CookieChoice } from './personalMessage'
import {
  generateRecipientGrid, languages, mailingsOf, mergeContacts, typeFor, type Recipient, type RecipientChoice,
} from './recipients'
import { sendEcardService, type EcardSendRequest } from './sendEcardService'

/** The steps that the progress bar counts. */
export const steps = ['select-contacts', 'delivery-type', 'choose-message', 'review-confirm', 'complete'] as const
/**
 * The two extra steps lie outside the progress bar: the start, and what shows when the season
 * check says no.
 */
type Step = 'landing-page' | 'cookie-season' | typeof steps[number]

const mayBeSent = 'No answer has come, and your e-cards may have been sent. '
  + 'Please look at your sent e-cards before you send them again.'

/**
 * A function, so that the form and the blank that follows an entry are separate records.
 */
const newContact = (): CustomerContact => ({ first_name: '', last_name: '', email: '', language: 'EN' })

export class SendEcardController {
  readonly reading = new Reading()
  step: Step = 'landing-page'
  girlId?: Id
  hasVideoProfile = false
  girlVideoUrl = ''
  includesVideo = false
  cookieList: CookieChoice[] = []
  readonly message = { EN: newMessage('EN'), ES: newMessage('ES') }
  readonly form = new FormRecord()
  readonly addForm = new FormRecord()
  readonly addGirlContactInfo = newContact()
  private readonly firstSave = new FirstSave<NewContact, CustomerContact>()

  /** All of her contacts, and those that she has chosen. Both lists hold the same records. */
  readonly grids: Record<RecipientChoice, DataGrid<Recipient>> = {
    send_ecard: generateRecipientGrid('send_ecard', () => this.loadContacts()),
    girl_delivery: generateRecipientGrid('girl_delivery', null),
  }

  /** Whether a list's button offers "Select All". It doesn't follow single boxes. */
  readonly selectsAll: Record<RecipientChoice, boolean> = { send_ecard: true, girl_delivery: true }

  constructor(private readonly _service = sendEcardService, private readonly _contacts = contactsService) {}

  get selectedContacts() {
    // Filled by toDeliveryType, so a contact ticked later in the first list counts only once that
    // has run again.
    return this.grids.girl_delivery.rows
  }

  get mailings() {
    return mailingsOf(this.selectedContacts)
  }

  /** The languages that the chosen contacts read. */
  get languages() {
    return languages.filter(language => this.mailings.some(mailing => mailing.language === language))
  }

  /** She can send without her video and without a favourite cookie, so only the season check holds her up. */
  async init() {
    // allSettled lets each of the three end by itself: if the cookies fail, cookieList stays empty
    // and init still resolves.
    const season = this.reading.run(() => this.checkSeason())
    await Promise.allSettled([season, this.loadCookies(), this.loadGirlInformation()])
  }

  private async checkSeason() {
    // Must come before the season request, which is made for this girl. Reading and adding
    // contacts use the id later.
    this.girlId = await girlOfScreen()
    const season = await this._service.getInCookieSeason(this.girlId)
    this.hasVideoProfile = !!season?.has_video_profile_url
    // A null answer counts as out of season.
    this.step = season?.in_cookie_season ? 'select-contacts' : 'cookie-season'
  }

  private async loadCookies() {
    const products = await sessionService.getCookiesAsArray('online')
    this.cookieList = products.filter(product => product.isVisible)
      .map(({ shortName, name }) => ({ code: shortName, value: name }))
  }

  private async loadGirlInformation() {
    this.girlVideoUrl = (await this._service.getGirlInformation())?.video_profile_url || 'N/A'
  }

  private async loadContacts() {
    const contacts = await this._contacts.getGirlContactsInformation(this.girlId)
    const grid = this.grids.send_ecard
    // A new one takes no other's place, where her finger may be on its way.
    if (grid.loaded) grid.keepOrder()
    // The present rows go along so that their records are updated in place and not replaced.
    return mergeContacts(contacts ?? [], grid.rows)
  }

  async addContactSelect() {
    if (!this.addForm.valid) return this.addForm.invalidate()
    await sendEntry(this.addGirlContactInfo, newContact(), contact => this.addContact(contact))
  }

  private async addContact(contact: CustomerContact) {
    // Marked before the request, so that she can go on to the next step without being asked about
    // an entry that is already on its way.
    this.addForm.markSubmitted()
    const body = generateNewContactBody(contact, this.girlId)
    // The new row may stand on another page of the list, or out of sight above the form.
    const done = `${fullName(body)} has been added to your list.`
    let stored: CustomerContact | undefined
    // Settles first what became of an earlier attempt. If findContact meets that contact in her
    // list, it lands in stored, and the entry then edits this record instead of creating a second
    // one.
    const isKnown = await this.firstSave.settle(findContact(body.email), (found) => { stored = found })
    const send = () => (stored
      ? this._contacts.editGirlContact(generateContactBody(contact), stored.id)
      : this.firstSave.send(body, () => this._contacts.createGirlContact(body)))
    // If that can't be settled, nothing is sent and the entry counts as not added.
    const added = isKnown && await act(send, { done, unanswered: saveAgain })
    // Not awaited, so the entry is finished without waiting for the list.
    if (added) void this.grids.send_ecard.reload()
    // After a failure the form counts as changed again, so leaving it asks her first. After a
    // success ||= keeps a change that was made meanwhile.
    this.addForm.changed ||= !added
    return !!added
  }

  /** Also those on other pages, and those that a search hides. */
  selectAll(choice: RecipientChoice) {
    for (const recipient of this.grids[choice].rows) recipient[choice] = this.selectsAll[choice]
    // The button turns round with each press: the first one sets the flag on the rows, the second
    // clears it.
    this.selectsAll[choice] = !this.selectsAll[choice]
  }

  show(step: Step) {
    this.step = step
    showFromTop()
  }

  async toDeliveryType() {
    // The records keep their girl_delivery flag from an earlier visit, so after a step back and
    // forward the delivery choices still stand.
    const chosen = this.grids.send_ecard.rows.filter(recipient => recipient.send_ecard)
    if (!chosen.length) return toast('Please select a contact.', 'warning')
    // Asks when the form for a new contact holds an entry that was not added. If she cancels, she
    // stays on this step.
    if (!await mayLeaveUnfinished()) return
    const grid = this.grids.girl_delivery
    // The sorting and the filters of an earlier visit are dropped, since an old filter could hide
    // a contact that she has just chosen.
    if (grid.loaded) grid.unsort()
    grid.rows = chosen
    grid.filters.clear()
    this.selectsAll.girl_delivery = true
    this.show('delivery-type')
  }

  toReviewConfirm() {
    // Only languages that a chosen contact reads are checked: an empty Spanish line doesn't stop
    // her when all of them read English.
    const isIncomplete = this.languages.some(language => hasEmptyLine(this.message[language]))
    if (isIncomplete) return toast('Please ensure selected fields are not empty.', 'error')
    this.show('review-confirm')
  }

  async ecardDelivery() {
    const sent = await act(() => this._service.postEcards(this.generateEcardsBody()), { unanswered: mayBeSent })
    // Without success she stays on the review step with her choices and messages untouched, and
    // can press the button again.
    if (!sent || sent.isLeft) return
    this.form.markSubmitted()
    this.show('complete')
  }

  /**
   * Both message lists go along, even if nobody chosen reads one of the languages. A contact with
   * id 1 and girl_delivery set becomes { contact_id: 1, type: 'DELIVERY' }; without the flag the
   * type is 'BISCDIRECT'.
   */
  private generateEcardsBody(): EcardSendRequest {
    return {
      girl_id: this.girlId ?? null,
      ecard: this.selectedContacts.map(recipient => ({ contact_id: recipient.id!, type: typeFor(recipient) })),
      messages_en: generateMessage(this.message.EN),
      messages_es: generateMessage(this.message.ES),
      include_video_profile_url: this.includesVideo,
    }
  }

  toMyTools() {
    openWindow('my-tools', {})
  }
}
