import dayjs from 'dayjs'
import { showStamp } from '../parts/clock'

interface Situation {
  /** The time stamp at which requests close, if that is still to come. */
  closing?: string
  isUnchanged: boolean
}

/** What the user is asked before the lottery is drawn. */
export function lotteryQuestion({ closing, isUnchanged }: Situation) {
  const gap = isUnchanged ? ' ' : '  '
  const closes = closing && showStamp(closing, 'MMMM D')
  const early = closes
    ? `Your Lottery requests close on ${closes.day} at ${closes.time.toLowerCase()}.${gap}`
    + 'Are you sure you want to generate lottery results before the close date? '
    : ''
  const unsaved = isUnchanged ? '' : `You have not saved your latest changes to your lottery settings.${closing ? gap : ' '}`
  const mail = `If you generate the Lottery results now, an email will be sent to your ${isUnchanged ? 'Troops' : 'troops'} `
    + 'to notify them that they have lost or won their Lottery requests.'
  return {
    title: isUnchanged
      ? 'Are you sure you want to generate Lottery results now?'
      : 'Save your changes and generate Lottery results now?',
    message: early + unsaved + mail,
    yes: isUnchanged ? 'Generate results' : 'Save and generate results',
  }
}

/** Warns of a second draw on one day. */
export function lastRunNote(lastRun?: string) {
  const isRecent = !!lastRun && !dayjs().isAfter(dayjs(lastRun).startOf('day').add(1, 'day'))
  return isRecent ? `NOTE: Last Lottery Run Date: ${dayjs(lastRun).format('MMMM DD, YYYY hh:mm:ss A')}` : ''
}
