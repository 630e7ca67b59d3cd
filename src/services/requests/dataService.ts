import { serverRoot } from '@/app/config'
import { phoneDigits } from '@/services/tools/phones'
import { send, type HttpRequest } from './http'
import { toCents, toDollars } from '@/services/tools/money'
import { atServer } from './serverAddress'

/** `params`, `quiet`, `headers`, and `page: true` for a page that the server made. */
type Options = Omit<HttpRequest, 'method' | 'url' | 'data'>

/** An entry of a choice list as the server writes it. */
export interface Choice { value: string | number, text: string }

/** A choice list as `VelSelect` shows it. */
export const toItems = (choices: Choice[] | null) => (choices ?? []).map(({ value, text }) => ({ code: value, value: text }))

const under = (folder = '') => `${serverRoot()}/${folder}`

function request<T>(method: string, resource: string, data?: unknown, options?: Options) {
  return send({ ...options, method, url: resource && atServer(dataService.ensureUrl(resource)), data }) as Promise<T>
}

/**
 * The requester of the older administration. A resource is a path under "webapi/api/" ("council/list"), or from the
 * server's root when it begins with "/" (path`/ported/district/edit/${id}`). It says nothing about a refusal: the
 * screen does, with `firstMessage`. A form goes as `URLSearchParams` or `FormData`.
 */
export const dataService = {
  get: <T = unknown>(resource: string, options?: Options) => request<T>('GET', resource, undefined, options),
  post: <T = unknown>(resource: string, data?: unknown, options?: Options) => request<T>('POST', resource, data, options),
  put: <T = unknown>(resource: string, data?: unknown, options?: Options) => request<T>('PUT', resource, data, options),
  delete: <T = unknown>(resource: string, options?: Options) => request<T>('DELETE', resource, undefined, options),

  ensureUrl: (url: string) => (url.startsWith('/') || url.startsWith(under()) ? url : under('webapi/api/') + url),
  sitePath: () => under(),
  apiPath: () => under('webapi/api/'),
  portedPath: () => under('ported/'),
  reportUrl: () => under('reports/'),
  /** Goes along as "_v", so that no kept copy of a page is used. */
  version: () => Date.now(),

  getMe: () => dataService.get<{ role?: { role: string } }>('me/index'),
  getStates: () => dataService.get<Choice[]>('me/states'),
  getTimeZones: () => dataService.get<Choice[]>('me/timezones'),
  getFavoriteColors: () => dataService.get('me/favoritecolors'),
  getMainRecognitionPlans: () => dataService.get('recognitionplan/mainrecognitionplans'),
  getRecognitionSizeChart: () => dataService.get('me/shirtsizes'),
  getGirlGradeLevel: () => dataService.get('me/girlgradelevel'),
  getTroops: () => dataService.get('me/troops'),
  getProducts: () => dataService.get('product/products'),

  ENUMS: { PERMISSIONSTATE: { Inherit: 'Inherit', Deny: 'Deny', Grant: 'Grant' } },
  isRewardPlanLevelType: (basisId: unknown) => basisId === 5,
  isMainRecognitionPlan: (typeId: unknown) => typeId === 2,

  toBoolean: (value: unknown) => String(value).toLowerCase() === 'yes',
  toString(value?: unknown) {
    if (typeof value === 'boolean') return value ? 'Yes' : 'No'
    return value == null ? null : String(value)
  },
  clearPhoneFormatting: <T extends string | null | undefined>(text: T) => (text && phoneDigits(text)) as T,

  /** 4.5 → "450", for boxes whose mask sets the point. What is no number gives an empty text. */
  decimalToPriceAsText: (price: number | string | null) =>
    (Number.isNaN(Number(price)) ? '' : String(toCents(price)).padStart(3, '0')),
  /** "450" → 4.5. An empty box gives NaN, which a request carries as null. */
  priceAsTextToDecimal: (text: string) => toDollars(Number.parseInt(text, 10)),
}
