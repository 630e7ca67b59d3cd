/*
 * Hands sign-in and recovery requests to `dataService` and returns its promises untouched, so
 * failures are left to the caller. The sign-in answer may lack a `timeout`.
 */
import { dataService } from '@/services/dataService'

export const accountService = {
  authenticate: (username: string, password: string) =>
    dataService.post<{ timeout?: number }>('account/login', { username, password }),
  forgotPassword: (username: string) => dataService.post<string>('me/forgotpassword', { username }),
  forgotUserName: (parentemail: string) => dataService.post<string>('me/forgotusername', { parentemail }),
  resetPassword: (data: { code: unknown, id: unknown, password: string }) =>
    dataService.post<string>('me/resetpassword', data),
}
