/*
 * Reads and writes a girl's profile over HTTP, and describes the record that comes and the body
 * that goes. Sizes and grades come in through the spread `profileService`, so the controller makes
 * its requests through this one object. The two shapes differ: `girl_level` is only read, for
 * example, while the passwords and `image_key` are only sent.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { navigationService } from '@/services/session/navigationService'
import { path } from '@/services/requests/path'
import type { Id } from '@/services/vocabulary/id'
import { profileService } from '../profileService'

/**
 * The phone is a type parameter because it comes in two shapes: an object with `work` for a
 * parent, plain text for a contact.
 */
interface Contact<Phone> { first_name?: string, last_name?: string, email?: string, phone?: Phone }

/** What a profile reads of a girl's record. */
export interface GirlInformation {
  id: number
  first_name: string
  last_name: string
  username?: string
  nickname?: string
  girl_level?: string
  grade?: string | number | null
  girl_grade?: string | number | null
  clothsizes?: { apparel?: string | number | null, sock?: string | number | null }
  show_social_link_option?: boolean
  opt_social_link_girl_delivery?: boolean
  parent?: Contact<{ work?: string }> | null
  contact?: Contact<string> | null
  image?: string
  image_url?: string
}

export interface GirlProfile {
  /** Empty for the signed-in girl. */
  id: Id
  first_name: string
  last_name: string
  current_password: string
  password: string
  /** Empty unless it is a new picture of her own. */
  image: string
  image_key: number | string | null
  nickname: string
  girl_grade?: string | number | null
  clothsizes: { apparel?: string | null, sock?: string | null }
  /** Absent when it isn't offered. */
  opt_social_link_girl_delivery?: boolean
  phone: { work: string }
}

export const editGirlService = {
  ...profileService,
  // An id of 7 asks for `/webapi/api/girls/7`; an empty one leaves the id out of the address.
  getGirlProfile: (id: Id) =>
    baseRequester.invoke<GirlInformation | null>({ method: 'GET', url: id ? path`/webapi/api/girls/${id}` : '/webapi/api/girls' }),
  getMe: navigationService.getUser,
  putGirlProfile: (data: GirlProfile) => baseRequester.invoke({ method: 'PUT', url: '/webapi/api/me/girl-profile', data }),
}
