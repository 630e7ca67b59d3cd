/*
 * Reads, adds and deletes the recipients that a donation can go to. Adding sends the name alone
 * and is answered with the new id alone, so the caller puts the entry together itself.
 */
import { baseRequester } from '@/services/requests/baseRequester'
import { path } from '@/services/requests/path'

export interface DonationRecipient { id: number, program_name: string }

const url = '/webapi/api/orders/fulfilment/recipients'

export const fulfilmentOrderService = {
  getDonationRecipients: () => baseRequester.invoke<DonationRecipient[] | null>({ method: 'GET', url }),
  postAddRecipient: (data: Pick<DonationRecipient, 'program_name'>) =>
    baseRequester.invoke<Pick<DonationRecipient, 'id'>>({ method: 'POST', url, data }),
  deleteRecipient: (id: number) =>
    baseRequester.invoke({ method: 'DELETE', url: path`/webapi/api/orders/fulfilment/recipients/${id}` }),
}
