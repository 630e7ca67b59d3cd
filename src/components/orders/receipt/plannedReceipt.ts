/*
 * Turns loosely typed details into the texts and cookie lines of a receipt. Each value goes
 * through the reader, so a missing or misshapen one ends as an empty text instead of an error. Two
 * facts shape the rest: whether the order is approved sets title and headers, and whether a
 * cupboard receives it sets the wording of delivery or pick-up.
 */
import { velStandardTime } from '@/filters/time'
import { reader } from './reader'
import type { Fact } from './transferReceipt'

/** What the receipt of a planned order says, from whatever its address holds. */
export function plannedReceipt(details: unknown) {
  const { text, list, isTrue } = reader(details)
  const isApproved = text('status') === 'APPROVED'
  const isDelivery = isTrue('isCupboardOrder')
  // Empty texts are dropped before joining, so no mark is left dangling when a part is missing.
  const joined = (mark: string, ...texts: string[]) => texts.filter(Boolean).join(mark)

  const contact = (key: string): Fact => ['Contact:', joined(
    ' | ',
    joined(' ', text(`${key}.first_name`), text(`${key}.last_name`)),
    text(`${key}.phone`) || 'Unavailable',
    text(`${key}.email`) || 'Unavailable',
  )]
  // Gives "Wednesday, January 09, 2030"; the inner join keeps month and day free of a comma.
  const day = joined(', ', text('date.day'), joined(' ', text('date.month'), text('date.dayNum')), text('date.year'))
  const time = joined(' - ', ...['start_time', 'end_time'].map(key => velStandardTime(text(`appointment.${key}`))))
  const town = joined(', ', text('address.city'), joined('  ', text('address.zip'), text('address.state')))
  // A header that does not apply is false here and is filtered out below, which keeps the order of
  // the others.
  const headers: (Fact | false)[] = [
    ['Planned Order #:', text('orderNumber')],
    !!text('receiptNumber') && ['Receipt Number:', text('receiptNumber')],
    ['Last edited on:', joined(' by ', text('lastEditDate'), text('lastEditor'))],
    isApproved && ['Order Type', text('orderType')],
    ['Order Notes:', text('orderNotes')],
    ['Status', text('status')],
  ]
  const parties: Record<string, Fact[]> = {
    'Planned Order for': [[isDelivery ? 'Cupboard:' : 'Troop:', text('toName')], contact('toContact')],
    [isDelivery ? 'Delivered by' : 'Pick-up from']: [
      [isDelivery ? 'Master Cupboard:' : 'Cupboard:', text('fromName')],
      contact('fromContact'),
    ],
  }

  // Coordinates may come under either pair of names: a pick-up brings lat and lag, a delivery
  // passes the cupboard's address on unchanged. Quantities are cut to whole numbers and never fall
  // below zero, so 2.9 becomes 2 and -3 becomes 0.
  return {
    title: isApproved ? 'Transfer Order Receipt' : 'Planned Order Receipt',
    subtitle: isApproved ? '(Approved Planned Order)' : text('status'),
    headers: headers.filter(fact => fact !== false),
    parties,
    handover: {
      title: isDelivery ? 'Delivery Details' : 'Pick-up Details',
      when: joined(' @ ', day, time),
      where: joined('. ', text('address.street'), town),
      lat: text('address.lat') || text('address.latitude'),
      lng: text('address.lag') || text('address.longitude'),
    },
    unit: text('uom'),
    lines: list('cookies').map(line => ({ id: line.number('id'), quantity: Math.max(0, Math.trunc(line.number('quantity'))) })),
  }
}
