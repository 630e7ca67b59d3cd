import { baseRequester } from '@/services/requests/baseRequester'
import type { HttpRequest } from '@/services/requests/http'
import type { CookieEntry, CouncilPreferencesEntry, MenuItem, RoleListItem, UserEntry } from './sessionEntries'

export interface OrderActions {
  saveable?: boolean
  submittable?: boolean
  unsubmittable?: boolean
  deletable?: boolean
  approvable?: boolean
  submitted?: boolean
}

/** What may be done with a new order of a flow; a message when none may be started now. */
export interface InitFlowResult {
  actions?: OrderActions & { message?: string }
}

export interface ImpersonationEnd {
  timeout?: number
  userpermissionid: number
  userroleentityid: number
}

const get = <T>(url: string, params?: Record<string, unknown>) => baseRequester.invoke<T>({ method: 'GET', url, params })

/** An answer that takes longer counts no more, not even for the session's cookie. */
const within = (milliseconds: number): Pick<HttpRequest, 'via'> => ({
  via(url, init) {
    const giveUp = new AbortController()
    setTimeout(() => giveUp.abort(), milliseconds)
    return fetch(url, { ...init, signal: giveUp.signal })
  },
})

/** The server calls about the signed-in session, one a line. */
export const navigationService = {
  getUser: () => get<UserEntry>('/webapi/api/me'),
  /** The same, to learn whom the server works for now. */
  getOwner: () => baseRequester.invoke<UserEntry>({ method: 'GET', url: '/webapi/api/me', settles: 'account', ...within(8000) }),
  getRoles: () => get<RoleListItem[]>('/webapi/api/me/roles'),
  getCurrentRole: (id: number) => get<RoleListItem>('/webapi/api/me/roles', { id }),
  postRole: (data: Partial<RoleListItem> & { entity_id?: number }) =>
    baseRequester.invoke({ method: 'POST', url: '/webapi/api/me/roles', data, repeatable: true, settles: 'account' }),
  getMenu: () => get<MenuItem[]>('/webapi/api/me/menu'),
  getCookies: () => get<CookieEntry[]>('/webapi/api/me/cookies'),
  getAllCookies: () => get<CookieEntry[]>('/webapi/api/me/allcookies'),
  getCouncilPreferences: () => get<CouncilPreferencesEntry>('/webapi/api/me/council-preferences'),
  getUserTimezone: () => get<string>('/webapi/api/me/counciltimezone'),
  postLogoff: () => baseRequester.invoke({
    method: 'POST', url: '/webapi/api/me/logoff', quiet: true, repeatable: true, settles: 'signOut', ...within(4000),
  }),
  postEndImpersonationSession: (data: { impersonationid: string | null, impersonatinguserid: string | null }) =>
    baseRequester.invoke<ImpersonationEnd>({ method: 'POST', url: '/webapi/api/account/impersonate/end', data, settles: 'account' }),
  getInitFlow: (flow: string) => get<InitFlowResult>('/webapi/api/orders/init', { flow }),
}
