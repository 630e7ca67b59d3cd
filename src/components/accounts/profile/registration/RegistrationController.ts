import { state } from '@/app/state'
import { FormRecord } from '@/forms/form'
import { act, durationOf } from '@/services/requests/act'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { FailedAnswer } from '@/services/requests/http'
import { latest } from '@/services/requests/latest'
import { profileService, type Items } from '../profileService'
import { generatePostBody, toRegistration } from './registration'
import { registrationService, type Position, type RegistrationInfo } from './registrationService'

const views: Record<Position, 'girl' | 'nongirl'> = {
  Girl: 'girl',
  Council: 'nongirl',
  Cupboard: 'nongirl',
  District: 'nongirl',
  ServiceUnit: 'nongirl',
  Troop: 'nongirl',
  DeliveryAgent: 'nongirl',
}

export class RegistrationController {
  view: 'landing' | 'girl' | 'nongirl' | 'confirm' | 'error' = 'landing'
  info: RegistrationInfo = {}
  registration = toRegistration({})
  apparelSizes: Items = []
  sockSizes: Items = []
  form = new FormRecord()
  error = { title: '', message: '', canRetry: false }
  private _token = String(state.params.token ?? '')
  private _getUser

  constructor(private _registration = registrationService, private _profile = profileService) {
    this._getUser = latest(_registration.getUserFromToken)
  }

  init() {
    if (this._token) return this.lookUp()
    this.fail('Please try again!', 'An email was sent to your address, to complete your registration and start managing your cookie sale!')
  }

  destroy() {
    this._getUser.cancel()
  }

  async lookUp() {
    this.view = 'landing'
    try {
      const info = await this._getUser(this._token)
      const view = info?.position && views[info.position]
      if (!view) return this.refuse()
      this.info = info
      this.registration = toRegistration(info)
      this.view = view
      if (view === 'girl') this.loadSizes()
    } catch (failure) {
      const status = failure instanceof FailedAnswer ? failure.status : 0
      // Who has registered already can sign in.
      if (status === 302) return state.go('login', {}, { replace: true })
      this.refuse(status === 0 || status >= 500)
    }
  }

  async submit() {
    if (!this.form.valid) return this.form.invalidate()
    const body = generatePostBody(this._token, this.registration, this.view === 'girl')
    // The invitation is good for one submission only.
    const sent = await act(() => this._registration.registerUser(body), { duration: durationOf(this.registration.picture.image) })
    if (sent) this.view = 'confirm'
  }

  /** They may come late or never: nobody has to choose a size here. */
  private loadSizes() {
    const { RECOGNITION_ITEM_CLOTH_TYPE_ID_APPAREL: apparel, RECOGNITION_ITEM_CLOTH_TYPE_ID_SOCKS: socks } = enumHelper
    this._profile.getClothesSizes(apparel).then((sizes) => { this.apparelSizes = sizes }, () => {})
    this._profile.getClothesSizes(socks).then((sizes) => { this.sockSizes = sizes }, () => {})
  }

  private refuse(canRetry = false) {
    this.fail('Registration link may not be valid anymore!', 'Registration link may not be valid anymore.', canRetry)
  }

  private fail(title: string, message: string, canRetry = false) {
    this.error = { title, message, canRetry }
    this.view = 'error'
  }
}
