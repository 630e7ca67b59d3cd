import { PerChoice } from '@/forms/PerChoice'
import { notify } from '@/platform/dialogs'
import { addRequiredMarker, emptySelect, loadSelect, radioButtonField, removeRequiredMarker } from '@/widgets/serverPages/page/choiceFields'
import { makeMarkedFields } from '@/widgets/serverPages/page/fields'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import { i18n } from '@/services/vocabulary/i18n'
import { inTime } from '@/services/requests/inTime'
import { Reading } from '@/services/requests/Reading'
import { atServer } from '@/services/requests/serverAddress'
import { choosePicture } from '@/widgets/images/choosePicture'
import strings from './strings'
import { userService, type EntityLists, type ListEntry } from './userService'
import './userPages.css'

const { Messages } = i18n.getResource(strings)

const APPROLE_GIRL = 6

const dependentLists = ['TroopId', 'EntityId', 'RoleId']

/** The server's form of a user. Its lists depend on the type of the user, and for a girl on her troop. */
export class UserForm {
  private readonly reading = new Reading()
  /** What the lists belong to. */
  private known: { type: string, troop: string }
  /** The lists that stay disabled when no answer is awaited. At first the server says which. */
  private readonly closed: Record<string, boolean> = {}
  private filling?: Promise<void>
  /** What was chosen in each list, by what the list belongs to. */
  private readonly before: Record<string, PerChoice<string>>

  constructor(private readonly page: ServerPage, private readonly users = userService) {
    for (const id of ['NewPasswordOnNextLogin', 'SendNotification', 'Active']) {
      const [place, field] = [page.find(`${id}Field`), page.find(id)]
      if (place && field) radioButtonField(place, field)
    }
    makeMarkedFields(page.root)
    for (const select of page.all<HTMLSelectElement>('.editUserProfile select')) {
      dropEmptyChoice(select)
      select.addEventListener('change', () => dropEmptyChoice(select))
    }
    this.known = this.chosen
    const { chosen: { type }, place } = this
    this.before = { TroopId: new PerChoice(type), EntityId: new PerChoice(place), RoleId: new PerChoice(type) }
    for (const id of dependentLists) this.closed[id] = !this.chosen.type || Boolean(this.select(id)?.disabled)
    this.openLists()
    this.showGirlFields()
    this.select('UserTypeId')?.addEventListener('change', () => this.changeType())
    this.select('TroopId')?.addEventListener('change', () => this.changeTroop())
    page.find('profilePicture')?.addEventListener('change', event => this.takePicture(event))
    this.showPicture()
  }

  /** Waits for the lists that belong to the choice, and tests what the server would refuse. */
  async check() {
    // The answer for a type may ask for the girls of its only troop.
    while (this.filling) await this.filling
    const field = this.page.find('Username')
    const least = Number.parseInt(field?.getAttribute('minlength') ?? '', 10)
    if (!field?.value || field.closest('[hidden]') || !(field.value.length < least)) return true
    this.page.tell([{ Message: `Username must be at least ${least} characters long.`, Name: '' }])
    return false
  }

  addRole() {
    const { page } = this
    return this.users.addRole({
      emailAddress: page.value('Email'),
      username: page.value('Username'),
      entityId: page.value('EntityId'),
      userTypeId: page.value('UserTypeId'),
      positionId: page.value('RoleId'),
    })
  }

  private get chosen() {
    return { type: this.page.value('UserTypeId'), troop: this.page.value('TroopId') }
  }

  /** A girl's place depends on her troop too. */
  private get place() {
    return this.isGirl ? `${this.chosen.type} ${this.chosen.troop}` : this.chosen.type
  }

  private get isGirl() {
    return Number.parseInt(this.chosen.type, 10) === APPROLE_GIRL
  }

  private select(id: string) {
    return this.page.find<HTMLSelectElement>(id)
  }

  private showGirlFields() {
    const { page, isGirl } = this
    for (const id of ['girlUsername', 'TroopDiv']) page.find(id)?.toggleAttribute('hidden', !isGirl)
    page.find('Email')?.parentElement?.querySelector('label')?.classList.toggle('required', !isGirl)
    const username = page.find('Username')
    if (username) (isGirl ? addRequiredMarker : removeRequiredMarker)(username)
  }

  private changeType() {
    this.refill(this.users.getEntitiesForUserType(this.chosen.type), ({ EntityLabel, Entities, Troops, Roles }) => {
      const label = this.page.root.querySelector('label[for=EntityId]')
      if (label) label.textContent = EntityLabel
      this.fill('TroopId', this.isGirl ? Troops : [])
      this.fill('EntityId', this.isGirl ? [{ Value: '', Text: '(Select a Troop first)' }] : Entities)
      this.fill('RoleId', Roles)
      Object.assign(this.closed, { TroopId: !this.isGirl, EntityId: this.isGirl, RoleId: false })
      // A troop that shows as chosen needs its girls. Should they not come, it can be chosen again.
      this.known = { type: this.chosen.type, troop: '' }
      if (this.chosen.troop) this.changeTroop()
    })
  }

  private changeTroop() {
    const { type, troop } = this.chosen
    this.refill(this.users.getEntitiesForTroop(type, troop), ({ Entities }) => {
      this.fill('EntityId', Entities, this.place)
      this.closed.EntityId = false
      this.known = { type, troop }
    })
  }

  /** Only the newest choice counts. When its lists can't be had, the form returns to the one that its lists belong to. */
  private refill(request: Promise<EntityLists>, show: (lists: EntityLists) => void) {
    this.showGirlFields()
    for (const id of dependentLists) this.select(id)?.toggleAttribute('disabled', true)
    const filling = this.reading.read(inTime(request), show, () => {
      this.select('UserTypeId')!.value = this.known.type
      this.select('TroopId')!.value = this.known.troop
      this.showGirlFields()
      notify(Messages.LISTS_FAILED, 'error', 5000)
    }).then(() => {
      if (this.filling !== filling) return
      this.filling = undefined
      this.openLists()
    })
    this.filling = filling
  }

  private openLists() {
    for (const id of dependentLists) this.select(id)?.toggleAttribute('disabled', this.closed[id])
  }

  /**
   * What was chosen here before, or else in the list that goes, stays chosen where the new list has it. Nobody is given a
   * place by chance.
   */
  private fill(id: string, answered: ListEntry[] | null, belongsTo = this.chosen.type) {
    const select = this.select(id)
    if (!select) return
    const entries = answered ?? []
    const { value } = select
    const wanted = [this.before[id]!.turnTo(belongsTo, value), value]
    loadSelect(emptySelect(select), entries)
    const kept = wanted.find(value => value && entries.some(({ Value }) => String(Value) === value))
    if (kept) select.value = kept
    else select.selectedIndex = entries.length === 1 ? 0 : entries.findIndex(({ Value }) => Value === '')
  }

  private async takePicture(event: Event) {
    const picture = await choosePicture(event, { anyPicture: true })
    const field = this.page.find('ImageData')
    if (!picture || !field) return
    field.value = picture
    this.showPicture()
  }

  private showPicture() {
    const picture = this.page.value('ImageData').trim()
    if (picture) this.page.find('itemImage')?.setAttribute('src', atServer(picture))
  }
}

function dropEmptyChoice(select: HTMLSelectElement) {
  if (select.value) [...select.options].find(option => !option.value)?.remove()
}
