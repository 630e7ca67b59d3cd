/*
 * Shared by the list and the dialogs that review requested booth times: a wrapper that reports
 * failures, the half-hour choices for a time, and the check on a day and its hours.
 */
import { showClock } from '@/filters/time'
import { notify } from '@/platform/dialogs'
import { act } from '@/services/requests/act'
import { toServerTime } from '@/services/tools/minutes'
import type { BoothTime } from '../boothTypes'

/** Sends a decision or a change, and tells why it has failed. */
export const review = (work: () => Promise<unknown>, agrees?: () => Promise<boolean>) =>
  act(work, { agrees, failed: message => notify(message, 'error', 5000) })

/** Every half hour from 06:00 to 22:00. */
export const endTimes = Array.from({ length: 33 }, (_, i) => toServerTime(6 * 60 + i * 30))
  .map(code => ({ code, value: showClock(code) }))
/**
 * Drops 22:00, so the latest start is 21:30 and every start has a later end to go with it.
 */
export const startTimes = endTimes.slice(0, -1)

/**
 * Times are compared as text, which works because the codes are zero-padded 24-hour ones: '09:30'
 * comes before '16:00'. Equal times are a fault too. The order is checked only when there is an
 * end, and flatMap drops the checks that found nothing.
 */
export const faultsOf = ({ date, start_time, end_time }: BoothTime) => [
  !date && 'Date is required.',
  !start_time && 'Start Time is required.',
  !end_time && 'End Time is required.',
  end_time && start_time >= end_time && 'End Time cannot be ealier than Start Time.',
].flatMap(fault => fault || [])
