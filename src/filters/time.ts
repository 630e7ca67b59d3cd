import dayjs from 'dayjs'

const forms = { periods: 'A', noPeriods: 'hh:mm', padded: 'hh:mm A' }

/** "14:05" → "2:05 PM"; "periods" gives only "PM", "noPeriods" only "02:05". No time gives an empty text. */
export function velStandardTime(time: string | null | undefined, part?: keyof typeof forms): string {
  const moment = dayjs(`2017-02-02T${time || '-'}`)
  return moment.isValid() ? moment.format(part ? forms[part] : 'h:mm A') : ''
}

/** "13:30" → "01:30 PM" */
export const showClock = (time: string | null | undefined) => velStandardTime(time, 'padded')
