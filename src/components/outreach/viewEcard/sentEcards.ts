import dayjs from 'dayjs'
import type { EcardType } from '../ecard'
import type { SentEcard } from './viewEcardService'

const statusTexts: Record<string, string> = { ORDERED: 'Ordered', VIEWED: 'Viewed', NO_RESPONSE: 'No Response' }

export const replaceStatus = ({ status }: SentEcard) => statusTexts[status ?? ''] ?? ''

export const timeSent = ({ sent_timestamp }: SentEcard) => dayjs(sent_timestamp ?? null).valueOf() || 0

export const daySent = (ecard: SentEcard) => (timeSent(ecard) ? dayjs(timeSent(ecard)).format('MMMM D, YYYY') : '')

/** The ways to order that an e-card has offered; none when its type or its customer's language is unknown. */
export function offerOf({ type, contact }: SentEcard): EcardType | undefined {
  if (contact?.language !== 'EN' && contact?.language !== 'ES') return
  return (['DELIVERY', 'BISCDIRECT'] as const).find(known => type === known || type === `${known}ES`)
}

/** The figures above the list. Those with a status lead to the e-cards that have it. */
export function calculateEcardStatistic(ecards: readonly SentEcard[]) {
  const count = (status: string) => ecards.filter(ecard => ecard.status === status).length
  const share = (status: string) => `${ecards.length && Math.round(count(status) * 100 / ecards.length)}%`
  return [
    { title: 'INVITATION SENT', figure: String(ecards.length) },
    { title: 'VIEWED', figure: share('VIEWED'), status: 'VIEWED' },
    { title: 'ORDERED', figure: share('ORDERED'), status: 'ORDERED' },
    { title: 'NO RESPONSE', figure: String(count('NO_RESPONSE')), status: 'NO_RESPONSE' },
  ]
}
