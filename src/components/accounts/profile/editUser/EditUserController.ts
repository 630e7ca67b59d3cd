/*
 * Fills the profile form with the signed-in user and sends the edited fields back. The inherited
 * `init` runs `read`, the inherited save runs `write`. `write` drops the `me` entry only after the
 * request has succeeded, so a failed save leaves that entry in place.
 */
import type { AddressRecord } from '@/filters/address'
import { dataService } from '@/services/requests/dataService'
import { tabMemory } from '@/services/session/storage'
import { pictureBody } from '../picture'
import { ProfileEditor } from '../ProfileEditor'
import { editUserService } from './editUserService'

const digitsOf = dataService.clearPhoneFormatting<string>

export class EditUserController extends ProfileEditor {
  user = { email: '', phone: { work: '', fax: '', mobile: '' }, address: {} as AddressRecord }

  constructor(private _service = editUserService) {
    super()
  }

  protected async read() {
    const me = await this._service.getMe()
    const { phone } = me
    // A user without an address gives five undefined parts and no error. Only these five are kept
    // and sent back.
    const { street, suite, city, state, zip } = me.address ?? {}
    Object.assign(this.person, { firstName: me.first_name, lastName: me.last_name, username: me.username })
    this.role = me.role
    // `||` lets an empty `image_url` fall through to `image`, which `??` would not.
    this.picture.image = me.image_url || me.image || ''
    this.user = {
      email: me.email,
      phone: { work: phone?.work ?? '', fax: phone?.fax ?? '', mobile: phone?.mobile ?? '' },
      address: { street, suite, city, state, zip },
    }
  }

  protected async write() {
    const { person, user: { email, phone, address } } = this
    await this._service.putUserProfile({
      first_name: person.firstName,
      last_name: person.lastName,
      current_password: person.currentPassword,
      password: person.password,
      ...pictureBody(this.picture),
      email,
      address,
      phone: { work: digitsOf(phone.work), fax: digitsOf(phone.fax), mobile: digitsOf(phone.mobile) },
    })
    // Other screens read the email and the phones there.
    tabMemory.removeItem('me')
  }
}
