/*
 * Runs the form that creates or changes one catalogue item. The id among the route's parameters
 * decides between the two: with one the item is read into a draft, without one a blank draft is
 * there at once. The choice lists load side by side, except for the share metrics, which wait for
 * the council's preferences. A save checks the form, sends the draft's body and moves to the
 * address of the saved item.
 */
import { state } from '@/app/state'
import { FormRecord } from '@/forms/form'
import { toast } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { toItems } from '@/services/requests/dataService'
import { Loaded } from '@/services/requests/Loaded'
import { LoadedList } from '@/services/requests/LoadedList'
import { Reading } from '@/services/requests/Reading'
import { sessionService } from '@/services/session/sessionService'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { i18n } from '@/services/vocabulary/i18n'
import { createEditRecognitionItemService } from '@/widgets/recognitionItems/createEditRecognitionItemService'
import type { RecognitionItem } from '@/widgets/recognitionItems/recognitionItem'
import { isAdministrator } from '../isAdministrator'
import { readByIds } from '../readByIds'
import { ItemDraft } from './ItemDraft'
import strings from './strings'

/** Makes or changes one item of the catalogue. */
export class RecognitionItemController {
  readonly _text = i18n.getResource(strings)
  /**
   * This has to stand before the draft, whose first value depends on the id.
   */
  readonly _params = state.params as { id?: string, previousState?: string }
  readonly form = new FormRecord()
  /** Of a stored item, there is none until it has been read. */
  draft = this._params.id ? undefined : new ItemDraft()
  readonly reading = new Reading()
  readonly kinds = new LoadedList(() => this._service.getRecognitionItemTypes())
  readonly clothing = new LoadedList(() => this._service.getClothingTypes())
  readonly patches = new LoadedList(() => this._service.getPatchTypes())
  readonly shareMetrics = new LoadedList(() => this._service.getCookieShareTypes())
  readonly isAdmin = new Loaded(isAdministrator)
  /**
   * The share metrics are asked for only when the council has some kind of Cookie Share.
   */
  readonly preferences = new Loaded(() => this._session.getCouncilPreferences(), () => {
    if (this.hasShares) void this.shareMetrics.load()
  })

  /**
   * The lists above reach the service only from inside functions, which run after it has been
   * assigned.
   */
  constructor(private readonly _service = createEditRecognitionItemService, private readonly _session = sessionService) {}

  init() {
    if (this._params.id) void this.loadRecognitionItem()
    // None of these is awaited, so the form has to cope with any order of arrival.
    for (const part of [this.isAdmin, this.kinds, this.clothing, this.patches, this.preferences]) void part.load()
  }

  /** All that the form offers. */
  get choices() {
    return [this.isAdmin, this.kinds, this.clothing, this.patches, this.shareMetrics, this.preferences]
  }

  /**
   * Compared with false, because the value is missing until the answer comes, and nobody is to be
   * taken for a council before that.
   */
  get isCouncil() {
    return this.isAdmin.value === false
  }

  /**
   * Also falsy while the preferences are missing, so Cookie Share patches appear among the types
   * only once these are there.
   */
  private get hasShares() {
    const { hasVirtual, hasTracked } = this.preferences.value?.cookieShare ?? {}
    return hasVirtual || hasTracked
  }

  get patchTypes() {
    const isOffered = (code: unknown) => this.hasShares || !enumHelper.isRecognitionItemPatchTypeCookieShare(code)
    return toItems(this.patches.entries).filter(({ code }) => isOffered(code))
  }

  /** Cookie Share patches count only the kinds of such sales that the council has. */
  get cookieShareTypes() {
    const { hasVirtual, hasTracked } = this.preferences.value?.cookieShare ?? {}
    // The places stand for the codes 1 to 3: both kinds, virtual only, tracked only. A council
    // with tracked sales alone gets false, false, true and is offered just code 3. A code beyond
    // these finds nothing and is left out.
    const isOffered = [hasVirtual && hasTracked, hasVirtual, hasTracked]
    return toItems(this.shareMetrics.entries).filter(({ code }) => isOffered[Number(code) - 1])
  }

  /** Of one of the maker's items a council sets only how it is earned. */
  get isReadOnly() {
    return this.isCouncil && this.draft?.item.is_vel_item === true
  }

  async onSave() {
    const { VALIDATION, CREATE, UPDATE } = this._text.ALERT
    const { id } = this._params
    // A draft must exist by now, so saving can't be offered before a stored item has been read.
    // The body is taken once, and the checks and the request use the same state.
    const { body, lacksSizeCode, kind } = this.draft!
    this.form.invalidate()
    // The kind is checked on its own, since an empty one would be sent as type 0.
    if (!this.form.valid || !kind) return toast(VALIDATION.ERROR, 'warning')
    if (lacksSizeCode) return toast(VALIDATION.SIZE_CODE_ERROR, 'warning')

    // An update answers with the id it already had and a creation with the one from the server, so
    // the move below treats both alike.
    const update = () => this._service.updateRecognitionItem(body as RecognitionItem).then(() => id)
    const create = () => this._service.createRecognitionItem(body).then(created => created?.id)
    const saved = id
      ? await act(update, { done: UPDATE.SUCCESS })
      : await act(create, { done: CREATE.SUCCESS, unanswered: CREATE.UNANSWERED })
    // After a failure the form stays as it is, with its draft ready for another try.
    if (!saved) return
    this.form.markSubmitted()
    await state.go('edit-recognition-item', { id: saved.answer }, { reload: true, replace: true })
  }

  toPreviousState() {
    // The default stands in only for a missing parameter. One that is there but empty leads back
    // through the browser's history.
    const { previousState = 'manage-recognition-items' } = this._params
    return previousState ? state.go(previousState) : history.back()
  }

  private async loadRecognitionItem() {
    const request = readByIds(this._service.getRecognitionItem, this._params.id)
    // The draft is made only when the item has arrived, because it takes its choices and sizes
    // from it once, at the start.
    await this.reading.read(request, (item) => { this.draft = new ItemDraft(item) })
  }
}
