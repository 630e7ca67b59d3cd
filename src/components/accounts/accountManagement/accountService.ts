/*
 * Sends the account requests through `dataService`. Sign-in is marked `repeatable` and
 * impersonation settles "account", while the recovery requests carry no options.
 */
import { dataService } from '@/services/requests/dataService'
import type { Id } from '@/services/vocabulary/id'

/** What the server says when the session works for another user. */
export interface Impersonation {
  /**
   * May be missing; `ImpersonateController` then takes its own default.
   */
  timeout?: number
  /**
   * These lower-case names are the answer's own; `remember` maps them to those of the stored
   * mimic.
   */
  impersonationid: Id
  impersonatinguserid: Id
  isadminimpersonating: boolean
  canrefundgirlorder: boolean
  canrefundboothpayment: boolean
  impersonatingrole: string
}

export const accountService = {
  authenticate: (username: string, password: string) =>
    dataService.post<{ timeout?: number }>('account/login', { username, password }, { repeatable: true }),
  forgotPassword: (username: string) => dataService.post<string>('me/forgotpassword', { username }),
  forgotUserName: (parentemail: string) => dataService.post<string>('me/forgotusername', { parentemail }),
  resetPassword: (data: { code: unknown, id: unknown, password: string }) =>
    dataService.post<string>('me/resetpassword', data),
  impersonate: (data: object) => dataService.post<Impersonation>('account/impersonate', data, { settles: 'account' }),
}
