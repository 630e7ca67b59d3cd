import { baseRequester } from '@/services/baseRequester'
import { path } from '@/services/path'
import type { ReadyAvatar } from '@/widgets/images/chooseAvatar'

/** An entry of a choice list as the server writes it. */
export interface ChoiceEntry { value: string | number, text: string }

const get = <T>(url: string) => baseRequester.invoke<T>({ method: 'GET', url })

/** A list as `VelSelect` shows it. */
const getItems = async (url: string) => (await get<ChoiceEntry[] | null>(url) ?? []).map(({ value, text }) => ({ code: value, value: text }))

/** What everybody's profile is made of: ready-made pictures, sizes and school grades. */
export const profileService = {
  getAvatarImages: () => get<ReadyAvatar[]>('/webapi/api/general/avatars'),
  getClothesSizes: (type: number) => getItems(path`/webapi/api/recognition-items/clothsizes?type=${type}`),
  getGirlGradeLevels: () => getItems('/webapi/api/me/girlgradelevel'),
}

export type Items = Awaited<ReturnType<typeof getItems>>
