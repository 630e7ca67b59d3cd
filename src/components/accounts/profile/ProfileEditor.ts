import { state, type Params } from '@/app/state'
import { FormRecord } from '@/forms/form'
import { act, durationOf } from '@/services/requests/act'
import { Reading } from '@/services/requests/Reading'
import type { RoleInfo } from '@/services/session/sessionEntries'
import { noPicture, pictureBody } from './picture'

/** What both profile editors do alike. The form shows only once all is there, so that no answer overwrites what was typed. */
export abstract class ProfileEditor {
  readonly reading = new Reading()
  form = new FormRecord()
  person = { firstName: '', lastName: '', username: '', currentPassword: '', password: '', reenterPassword: '' }
  role?: Partial<RoleInfo>
  level?: string
  picture = noPicture()
  private _origin = state.params

  protected abstract read(): Promise<void>
  protected abstract write(): Promise<unknown>

  get hasOrigin() {
    return Boolean(this._origin.originState)
  }

  /** The name only: some councils' troops are called "Troop 40001". */
  get troop() {
    return this.role?.troop_name?.replace(/^troop\s+/i, '')
  }

  /** "Silver Creek Council | Troop 40001" */
  get place() {
    return [this.role?.council_name, this.troop && `Troop ${this.troop}`].filter(Boolean).join(' | ')
  }

  init() {
    return this.reading.run(() => this.read())
  }

  async onSaveButtonClicked() {
    const { image } = this.picture
    const saved = await act(() => this.write(), {
      done: 'Your user profile has been updated',
      duration: durationOf(pictureBody(this.picture).image),
    })
    if (!saved) return
    // The next save must neither change the password again nor send the photo once more.
    Object.assign(this.person, { currentPassword: '', password: '', reenterPassword: '' })
    this.picture.isSaved = this.picture.image === image
    this.form.markSubmitted()
  }

  onBackButtonClicked() {
    void state.go(String(this._origin.originState), this._origin.originStateParams as Params)
  }
}
