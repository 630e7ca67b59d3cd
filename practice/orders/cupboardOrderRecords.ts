/*
 * Sets up three recipients of donated cookies, and a past donation to the first of them from each
 * of the first two cupboards.
 */
import type { DonationRecipient } from '@/components/orders/donationFulfilmentOrder/fulfilmentOrderService'
import type { Council } from '../council/model'
import type { Records } from '../council/records'

declare module '../council/model' {
  interface Council { donationRecipients: DonationRecipient[] }
}

declare module './order' {
  interface OrderEntry { recipientId?: number }
}

/**
 * The ids run from 1 to 3, below those of recipients added later, which begin at 101.
 */
export const records: Records = {
  donationRecipients: () => ['Silver Creek Food Bank', 'Fire and Rescue Volunteers', 'Veterans\' Home']
    .map((name, i) => ({ id: i + 1, program_name: name })),
}

export function begin(council: Council) {
  for (const from of [...council.cupboards.values()].slice(0, 2)) {
    council.orders.enterPast({ type: 'CS_DONATION', from, packages: { 1: 24, 2: 12 }, recipientId: 1 }, 3)
  }
}
