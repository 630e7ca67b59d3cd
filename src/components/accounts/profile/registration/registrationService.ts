/*
 * Talks to the registration endpoint: a GET with the token brings what is known of the invited
 * person, a POST sends the finished registration. The types describe both sides; the body is the
 * common part plus either a girl's or a volunteer's fields. `generatePostBody` builds that body
 * from the form.
 */
import type { AddressRecord } from '@/filters/address'
import { baseRequester } from '@/services/requests/baseRequester'

export type Position = 'Girl' | 'Council' | 'Cupboard' | 'District' | 'ServiceUnit' | 'Troop' | 'DeliveryAgent'

/** What the server knows of an invited person. */
export interface RegistrationInfo {
  position?: Position
  first_name?: string
  last_name?: string
  council?: string
  district?: string
  service_unit?: string
  cupboard_name?: string
  troop_number?: string
  girl_level?: string
  role?: string
  email?: string
  phone?: { work?: string, mobile?: string, fax?: string }
  address?: AddressRecord
  girl_nick_name?: string
  girl_grade?: string | number
  clothsizes?: { apparel?: string | number, sock?: string | number }
  parent_first_name?: string
  parent_last_name?: string
  parent_email?: string
  show_social_link_option?: boolean
}

interface CommonRequest {
  token: string
  password: string
  /** Empty without a picture. */
  avatar: string
  avatar_key: number | string | null
}

interface GirlRequest extends CommonRequest {
  parent_phone: string
  nickname: string | null
  username: string
  grade?: string | number
  /**
   * A size is missing when the invitation had no sizes, and '' when it was 0.
   */
  clothsizes: { apparel?: string, sock?: string }
  /** The choice as text, or false where none was offered. */
  opt_social_link_girl_delivery: string | false | null
}

interface VolunteerRequest extends CommonRequest {
  /**
   * Swaps the type of `suite`, so that an empty one can be sent as null.
   */
  address: Omit<AddressRecord, 'suite'> & { suite: string | null }
  first_name: string
  last_name: string
  email: string
  phone: string
  /** Absent without a fax. */
  fax?: string
}

export type RegistrationRequest = GirlRequest | VolunteerRequest

const url = '/webapi/api/registration'

export const registrationService = {
  // The controller has to see a 302 itself, since that status leads to the sign-in screen; a
  // redirect that was followed would hide it.
  getUserFromToken: (token: string) =>
    baseRequester.invoke<RegistrationInfo | null>({ method: 'GET', url, params: { token }, unfollowed: true }),
  registerUser: (data: RegistrationRequest) => baseRequester.invoke({ method: 'POST', url, data }),
}
