/*
 * Offers the GET lookups that the girl's editor and the registration share. Sizes and grades pass
 * through `toItems`, which also takes the null that the server may answer; the avatars skip that
 * step.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { toItems, type Choice } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'
import type { ReadyAvatar } from '@/widgets/images/chooseAvatar'

const get = <T>(url: string) => baseRequester.invoke<T>({ method: 'GET', url })

const getItems = async (url: string) => toItems(await get<Choice[] | null>(url))

/** What everybody's profile is made of: ready-made pictures, sizes and school grades. */
export const profileService = {
  getAvatarImages: () => get<ReadyAvatar[]>('/webapi/api/general/avatars'),
  getClothesSizes: (type: number) => getItems(path`/webapi/api/recognition-items/clothsizes?type=${type}`),
  getGirlGradeLevels: () => getItems('/webapi/api/me/girlgradelevel'),
}

/**
 * Derived from `getItems`, so it follows whatever `toItems` returns.
 */
export type Items = Awaited<ReturnType<typeof getItems>>
