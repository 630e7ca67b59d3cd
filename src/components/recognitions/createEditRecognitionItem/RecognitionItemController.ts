import { state } from '@/app/state'
import { FormRecord } from '@/forms/form'
import { toast } from '@/platform/messages'
import { act } from '@/services/requests/act'
import { Reading } from '@/services/requests/Reading'
import { sessionService } from '@/services/session/sessionService'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { i18n } from '@/services/vocabulary/i18n'
import { createEditRecognitionItemService } from '@/widgets/recognitionItems/createEditRecognitionItemService'
import type { RecognitionItem } from '@/widgets/recognitionItems/recognitionItem'
import { isAdministrator } from '../isAdministrator'
import { optionsOf, type Options } from '../optionsOf'
import { readByIds } from '../readByIds'
import { ItemDraft } from './ItemDraft'
import strings from './strings'

/** Makes or changes one item of the catalogue. */
export class RecognitionItemController {
  readonly _text = i18n.getResource(strings)
  readonly _params = state.params as { id?: string, previousState?: string }
  readonly form = new FormRecord()
  /** Of a stored item, there is none until it has been read. */
  draft = this._params.id ? undefined : new ItemDraft()
  readonly reading = new Reading()
  /** All that the form offers has come, or won't. */
  hasOptions = false
  isCouncil = false
  recognitionItemTypes: Options = []
  clothingTypes: Options = []
  patchTypes: Options = []
  cookieShareTypes: Options = []

  constructor(private readonly _service = createEditRecognitionItemService, private readonly _session = sessionService) {}

  async init() {
    if (this._params.id) void this.loadRecognitionItem()
    await Promise.all([
      isAdministrator().then((isAdmin) => { this.isCouncil = isAdmin === false }),
      optionsOf(this._service.getRecognitionItemTypes()).then((types) => { this.recognitionItemTypes = types }),
      optionsOf(this._service.getClothingTypes()).then((types) => { this.clothingTypes = types }),
      this.loadPatchOptions(),
    ])
    this.hasOptions = true
  }

  /** Of one of the maker's items a council sets only how it is earned. */
  get isReadOnly() {
    return this.isCouncil && this.draft?.item.is_vel_item === true
  }

  async onSave() {
    const { VALIDATION, CREATE, UPDATE } = this._text.ALERT
    const { id } = this._params
    const { body, lacksSizeCode, kind } = this.draft!
    this.form.invalidate()
    if (!this.form.valid || !kind) return toast(VALIDATION.ERROR, 'warning')
    if (lacksSizeCode) return toast(VALIDATION.SIZE_CODE_ERROR, 'warning')

    const update = () => this._service.updateRecognitionItem(body as RecognitionItem).then(() => id)
    const create = () => this._service.createRecognitionItem(body).then(created => created?.id)
    const saved = id
      ? await act(update, { done: UPDATE.SUCCESS })
      : await act(create, { done: CREATE.SUCCESS, unanswered: CREATE.UNANSWERED })
    if (!saved) return
    this.form.markSubmitted()
    await state.go('edit-recognition-item', { id: saved.answer }, { reload: true, replace: true })
  }

  toPreviousState() {
    const { previousState = 'manage-recognition-items' } = this._params
    return previousState ? state.go(previousState) : history.back()
  }

  private async loadRecognitionItem() {
    const request = readByIds(this._service.getRecognitionItem, this._params.id)
    await this.reading.read(request, (item) => { this.draft = new ItemDraft(item) })
  }

  /** Cookie Share patches count only the kinds of such sales that the council has. */
  private async loadPatchOptions() {
    const preferences = await this._session.getCouncilPreferences().catch(() => undefined)
    if (!preferences) return
    const { hasVirtual, hasTracked } = preferences.cookieShare ?? {}
    const hasShares = hasVirtual || hasTracked
    const [kinds, metrics] = await Promise.all([
      optionsOf(this._service.getPatchTypes()),
      hasShares ? optionsOf(this._service.getCookieShareTypes()) : [],
    ])
    const isOffered = [hasVirtual && hasTracked, hasVirtual, hasTracked]
    this.patchTypes = kinds.filter(({ code }) => hasShares || !enumHelper.isRecognitionItemPatchTypeCookieShare(code))
    this.cookieShareTypes = metrics.filter(({ code }) => isOffered[Number(code) - 1])
  }
}
