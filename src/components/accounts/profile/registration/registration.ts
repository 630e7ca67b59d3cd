/*
 * Converts what the server knows of an invited person into form fields, and the form fields into
 * the body to post. `toRegistration` replaces missing names and phones with empty text;
 * `generatePostBody` then decides field by field whether an empty one goes out as null, as '' or
 * not at all. Neither function changes what it is given.
 */
import { dataService } from '@/services/requests/dataService'
import type { Id } from '@/services/vocabulary/id'
import { noPicture } from '../picture'
import type { RegistrationInfo, RegistrationRequest } from './registrationService'

/** A size on record as the lists write it; 0 is none. */
const sizeText = (id?: Id) => (id ? String(id) : '')

/** What the form edits. It starts as what is known of the invited person. */
export function toRegistration(info: RegistrationInfo) {
  const { phone, clothsizes, show_social_link_option: showSocialLinkOption = false } = info
  // Sizes have three outcomes: undefined when the invitation has no `clothsizes`, '' for 0, else
  // text, so `{ apparel: 3, sock: 0 }` gives '3' and ''. The social link choice starts as null
  // when offered and as false when not.
  return {
    firstName: info.first_name ?? '',
    lastName: info.last_name ?? '',
    email: info.email ?? '',
    parentEmail: info.parent_email ?? '',
    nickname: info.girl_nick_name ?? '',
    phone: { work: phone?.work ?? '', fax: phone?.fax ?? '' },
    address: { ...info.address },
    grade: info.girl_grade,
    apparelSize: clothsizes && sizeText(clothsizes.apparel),
    sockSize: clothsizes && sizeText(clothsizes.sock),
    showSocialLinkOption,
    optSocialLinkGirlDelivery: (showSocialLinkOption ? null : false) as string | false | null,
    username: '',
    password: '',
    reenterPassword: '',
    picture: noPicture(),
  }
}

export type Registration = ReturnType<typeof toRegistration>

/** What is sent. The server tells null, empty and missing apart. */
export function generatePostBody(token: string, registration: Registration, isGirl: boolean): RegistrationRequest {
  const { picture, phone, address } = registration
  // Unlike `pictureBody`, this passes `image` and `id` on unchanged, for ready-made pictures too.
  const common = { token, password: registration.password, avatar: picture.image, avatar_key: picture.id }
  if (isGirl) {
    return {
      ...common,
      parent_phone: dataService.clearPhoneFormatting(phone.work),
      nickname: registration.nickname || null,
      username: registration.username,
      grade: registration.grade,
      clothsizes: { apparel: registration.apparelSize, sock: registration.sockSize },
      opt_social_link_girl_delivery: registration.optSocialLinkGirlDelivery,
    }
  }
  const { street, suite, city, state, zip } = address
  // An empty suite becomes null, whereas an empty fax adds no key, because spreading '' adds
  // nothing. A fax of '(406) 555-0199' goes out as '4065550199'.
  return {
    ...common,
    address: { street, suite: suite || null, city, state, zip },
    first_name: registration.firstName,
    last_name: registration.lastName,
    email: registration.email,
    phone: dataService.clearPhoneFormatting(phone.work),
    ...(phone.fax && { fax: dataService.clearPhoneFormatting(phone.fax) }),
  }
}
