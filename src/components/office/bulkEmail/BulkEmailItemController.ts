import { dataService } from '@/services/requests/dataService'
import { FirstSave } from '@/services/requests/FirstSave'
import type { FormMessage } from '@/services/requests/formResult'
import { sessionService } from '@/services/session/sessionService'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { richTextBox } from '@/widgets/richText/richTextBox'
import { readCall } from '@/widgets/serverPages/page/calls'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import { ChoiceList, type ChoiceValue } from '../choices/ChoiceList'
import { bulkemailService as service } from './bulkemailService'
import { missing, organisationBoxes, recipientGroups, userOptions, type Organisations } from './recipientGroups'

const boxIds = [
  ...Object.values(organisationBoxes).map(({ id }) => id),
  ...Object.values(recipientGroups).flatMap(group => group?.usersBox ?? []),
]

function organisationLists(): Record<Organisations, ChoiceList> {
  const troops: ChoiceList = new ChoiceList(() => service.getTroops(districts.chosen, serviceUnits.chosen))
  const serviceUnits: ChoiceList = new ChoiceList(() => service.getServiceUnits(districts.chosen), { below: [troops] })
  const districts = new ChoiceList(service.getDistricts, { below: [serviceUnits] })
  return { districts, serviceUnits, troops, cupboards: new ChoiceList(service.getCupboards) }
}

/** It calls `save(isUpdate, true)`. */
const sendsMail = ({ dataset }: HTMLElement) => dataset.call!.split('\n').some(line => readCall(line)?.values[1] === true)

/** The recipients of a mail, and the checks and keys that go with them, around the server's form. */
export class BulkEmailItemController {
  groups = new ChoiceList(service.getGroups)
  groupValue: ChoiceValue | null = null
  /** Each group has lists of its own: who comes back to it finds again what she has chosen there. */
  private readonly listsByGroup = Object.fromEntries(Object.keys(recipientGroups).map(group => [group, organisationLists()]))
  userOptions = userOptions
  /** "Only" or all below, by box. */
  users: Record<string, string | null> = {}
  /** The elements of the page that take our boxes, by id. */
  places: Record<string, HTMLElement | null> = {}
  /** The last post was to send, not to save. */
  wasSent = false
  /** What an earlier press has sent is there, although its answer got lost. */
  private isStored = false
  /** A new mail; nobody is to get it twice. */
  private readonly firstSend = new FirstSave<string>()
  private _page?: ServerPage

  async setUp(page: ServerPage) {
    this._page = page
    richTextBox(page.find<HTMLTextAreaElement>('Body'))
    // Enter in the subject may save a draft, but never sends the mail.
    for (const control of page.all('[data-call]')) control.toggleAttribute('data-press-only', sendsMail(control))
    this.places = Object.fromEntries(['singleOpt1', ...boxIds].map(id => [id, page.find<HTMLElement>(id)]))
    if (!this.places.singleOpt1) return
    this.switchGroup()
    void this.groups.load()
    const me = await sessionService.getMeInfo().catch(() => undefined)
    if (me?.role?.role?.toUpperCase() === enumHelper.USER_ROLE_DELIVERY_AGENT) this.userOptions = userOptions.slice(0, 1)
  }

  /** The box of the chosen group that asks "Only" or all below, if the page has a place for it. */
  get usersBox() {
    const id = this.group?.usersBox
    return id && this.places[id] ? id : undefined
  }

  get group() {
    return recipientGroups[this.groupNumber]
  }

  get lists() {
    return this.listsByGroup[this.groupNumber]
  }

  switchGroup() {
    const { boxes = [], usersBox } = this.group ?? {}
    const shown = [...boxes.map(key => organisationBoxes[key].id), usersBox]
    for (const id of boxIds) {
      const container = this._page!.find<HTMLElement>(`${id}div`)
      if (container) container.hidden = !shown.includes(id)
    }
    const first = boxes[0] && this.lists![boxes[0]]
    if (first?.step === 'unasked') void first.load()
  }

  check(page: ServerPage, isUpdate?: unknown) {
    const [subject] = page.entries.values()
    const messages = [
      ...(this.isNew(isUpdate) ? this.recipientFaults : []),
      ...(subject?.trim() ? [] : [missing.subject]),
      ...(page.value('Body').trim() ? [] : [missing.body]),
    ]
    page.tell(messages)
    return !messages.length && this.firstSend.settle(service.findEmails, () => { this.isStored = true })
  }

  /** The group goes into the address, the chosen organisations into the body. */
  send(page: ServerPage, isUpdate?: unknown, isSend?: unknown) {
    this.wasSent = isSend === true
    if (this.isStored) return Promise.resolve({ StatusCode: 0 })
    const { entries } = page
    const group = this.isNew(isUpdate) ? this.group : undefined
    for (const key of group?.boxes ?? []) entries.append(key, this.lists![key].chosen.join())
    const params = {
      opt: this.isNew(isUpdate) ? this.groupNumber : undefined,
      userOptions: group && (group.usersBox ? this.users[group.usersBox] : 0),
      active: this.wasSent,
    }
    const post = () => dataService.post(page.form?.getAttribute('action') ?? '', entries, { params })
    return group && this.wasSent ? this.firstSend.send(page.value('Subject').trim(), post) : post()
  }

  private get groupNumber() {
    return Number.parseInt(String(this.groupValue), 10)
  }

  /** Where the button doesn't say which it is, a form that asks for a group is a new one. */
  private isNew(isUpdate: unknown) {
    return isUpdate === undefined ? Boolean(this.places.singleOpt1) : isUpdate !== true
  }

  private get recipientFaults(): FormMessage[] {
    if (Number.isNaN(this.groupNumber)) return [missing.group]
    const isLoading = Object.values(this.lists ?? {}).some(list => list.loading)
    if (isLoading) return [{ Message: 'The lists of recipients are still loading. Please try again.' }]
    const { boxes = [], usersBox } = this.group ?? {}
    const needed = boxes.at(-1)
    return [
      ...(needed && !this.lists![needed].chosen.length ? [missing.organisations(needed)] : []),
      ...(usersBox && !this.users[usersBox] ? [missing.users] : []),
    ]
  }
}
