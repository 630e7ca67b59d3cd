import type { AddressRecord } from '@/filters/address'
import { baseRequester } from '@/services/requests/baseRequester'
import { navigationService } from '@/services/session/navigationService'
import type { UserEntry } from '@/services/session/sessionEntries'

/** What a profile reads of the user beyond what every screen knows. */
export interface UserProfileEntry extends UserEntry {
  address?: AddressRecord | null
  image?: string
  image_url?: string
}

export interface VolunteerProfile {
  first_name: string
  last_name: string
  current_password: string
  password: string
  /** Empty unless it is a new picture of their own. */
  image: string
  image_key: number | string | null
  email: string
  address: AddressRecord
  phone: { work: string, fax: string, mobile: string }
}

export const editUserService = {
  getMe: () => navigationService.getUser() as Promise<UserProfileEntry>,
  putUserProfile: (data: VolunteerProfile) => baseRequester.invoke({ method: 'PUT', url: '/webapi/api/me/user-profile', data }),
}
