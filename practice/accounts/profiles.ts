import type { UserProfileEntry } from '@/components/accounts/profile/editUser/editUserService'
import { streets, towns } from '../council/data/placeNames'
import { refuse } from '../server/guard'
import type { Council, Girl, User } from '../council/model'

/** The app's own pictures that anybody may choose. */
export const avatars = ['tm', 'cc', 'pb', 'ls', 'sb', 'cm', 'or', 'gf']
  .map((code, i) => ({ id: i + 1, image: `/webapi/content/images/cookies/${code}.svg` }))

/** Where the picture of a user or a girl can be had. A new one has a new address. */
export const pictureUrl = ({ id, picture = '' }: Pick<User | Girl, 'id' | 'picture'>) =>
  (picture.startsWith('data:') ? `/webapi/content/images/people/${id}?v=${picture.length}` : picture)

/** Takes what a form sends: an own picture as it is, a ready-made one by its id; neither changes nothing. */
export function setPicture(person: Pick<User | Girl, 'picture'>, image: string, key: unknown) {
  if (image && !/^data:image\/[\w+.-]+;base64,/.test(image) && !key) refuse('This picture can\'t be used.')
  const chosen = key ? avatars.find(({ id }) => String(id) === String(key))?.image : image
  if (chosen) person.picture = chosen
}

/** Who has entered none lives where the id says. */
export function addressOf({ id, address }: Pick<User, 'id' | 'address'>) {
  const { name: city, zip } = towns[id % towns.length]!
  return address ?? { street: `${id % 900 + 10} ${streets[id % streets.length]}`, city, state: 'MT', zip }
}

/** What only the own profile tells of a user. */
export const profileEntry = (user: User): Pick<UserProfileEntry, 'address' | 'image' | 'image_url'> =>
  ({ address: addressOf(user), image: '', image_url: pictureUrl(user) })

/** A girl's own account. Others may act for her beside what they are themselves. */
export const userOfGirl = (council: Council, girl: Girl) =>
  [...council.users.values()].find(({ roles }) => roles[0]?.girl === girl)

/** The account opens with it from now on, also one that wrong passwords have locked. */
export const setPassword = (user: User, password: string) => Object.assign(user, { password, locked: false, misses: 0 })

/** A password that may be used from now on, or a refusal. */
export function goodPassword(password = '') {
  if (!/^(?=.*\d)(?=.*[a-z])[a-z\d]{6,12}$/i.test(password)) refuse('Passwords need 6 to 12 letters and digits, with at least one of each.')
  return password
}
