/*
 * Leads an invited person from the token in the link to a submitted registration. `init` looks the
 * token up, `begin` chooses the form by the person's position, and `submit` posts what was entered
 * and moves on to the confirmation. `view` decides what shows, and `fail` sets it together with
 * the error text, so that the two belong together.
 */
import { state } from '@/app/state'
import { FormRecord } from '@/forms/form'
import { act, durationOf } from '@/services/requests/act'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { FailedAnswer } from '@/services/requests/http'
import { Reading } from '@/services/requests/Reading'
import { profileService, type Items } from '../profileService'
import { generatePostBody, toRegistration } from './registration'
import { registrationService, type Position, type RegistrationInfo } from './registrationService'

/**
 * The `Record` over `Position` makes the compiler demand an entry here for each new position.
 */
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
  readonly reading = new Reading()
  /**
   * Empty when the link has no token; `init` then shows the error without asking the server.
   */
  private _token = String(state.params.token ?? '')

  constructor(private _registration = registrationService, private _profile = profileService) {}

  init() {
    if (this._token) return this.lookUp()
    this.fail('Please try again!', 'An email was sent to your address, to complete your registration and start managing your cookie sale!')
  }

  destroy() {
    this.reading.forget()
  }

  lookUp() {
    this.view = 'landing'
    const request = this._registration.getUserFromToken(this._token).then(info => info ?? {})
    return this.reading.read(request, this.begin, (failure) => {
      // A failure without an answer from the server counts as 0. Status 0 and those from 500 up
      // offer a retry; a 404, for example, doesn't.
      const status = failure instanceof FailedAnswer ? failure.status : 0
      // Who has registered already can sign in.
      if (status === 302) void state.go('login', {}, { replace: true })
      else this.refuse(status === 0 || status >= 500)
    })
  }

  private begin(info: RegistrationInfo) {
    // No position, or one that `views` doesn't have, ends in a refusal without a retry.
    const view = info.position && views[info.position]
    if (!view) return this.refuse()
    this.info = info
    this.registration = toRegistration(info)
    this.view = view
    if (view === 'girl') this.loadSizes()
  }

  async submit() {
    // An invalid form is only marked, and nothing is sent.
    if (!this.form.valid) return this.form.invalidate()
    const body = generatePostBody(this._token, this.registration, this.view === 'girl')
    // The invitation is good for one submission only.
    const sent = await act(() => this._registration.registerUser(body), { duration: durationOf(this.registration.picture.image) })
    // Without success the view stays as it is, and what was typed is kept.
    if (sent) this.view = 'confirm'
  }

  /** They may come late or never: nobody has to choose a size here. */
  private loadSizes() {
    const { RECOGNITION_ITEM_CLOTH_TYPE_ID_APPAREL: apparel, RECOGNITION_ITEM_CLOTH_TYPE_ID_SOCKS: socks } = enumHelper
    // The empty second handler leaves the list empty when the request fails, and keeps that
    // failure from becoming an unhandled rejection.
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
