/*
 * Holds the requests of the control panel pages. The server jobs carry a council id, where they
 * need one, in the address and have no body; the test payment posts its data as a body.
 */
import { dataService } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'

export interface CouncilEntry { id: number, name: string }

/**
 * The amount and the council's id go as text, such as "2.00" and "0".
 */
export interface TestPayment { token: string, id: number, amount: string, council_id: string, zip_code: string }

/**
 * Any part may be absent, and the whole answer may be null, so a reader must not take a missing
 * status for a refusal.
 */
export interface TestPaymentResult {
  status?: string
  response_code?: string
  receipt?: { transaction_number?: string | null } | null
  errors?: { message?: string }[] | null
}

export const controlPanelService = {
  getCouncils: () => dataService.get<CouncilEntry[] | null>('council/list'),
  getCouncilsWithCreditCardKeys: () => dataService.get<CouncilEntry[] | null>('council/listWithCreditCardKeys'),
  getCreditCardPublicKey: (id: string) => dataService.get<string | null>(path`controlpanel/creditCardKey?councilId=${id}`),
  initializeArchiveLinks: (id: number) => dataService.post(path`controlpanel/archivelinks?id=${id}`),
  initializeDashboard: (id: number) => dataService.post(path`controlpanel/dashboard?id=${id}`),
  clearCouncilCache: (id: number) => dataService.post(path`controlpanel/clearcouncilcache?id=${id}`),
  clearGlobalCache: () => dataService.post('controlpanel/clearglobalcache'),
  postGirlOrderPayment: (body: TestPayment) =>
    dataService.post<TestPaymentResult | null>('girl-orders/paymenttest', body, { quiet: true }),
}
