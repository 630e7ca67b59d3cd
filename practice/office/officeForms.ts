/*
 * Small helpers for the office's routes and pages: the staff guard, reading posted text into days
 * and ids, and turning records into choices and text for display. Apart from the guard they keep
 * no state and touch no request.
 */
import type { Context, Next } from 'hono'
import type { FormMessage } from '@/services/requests/formResult'
import { showDay, type Day } from '@/services/tools/days'
import { staff } from '../council/staff'
import { acting, type Env } from '../server/guard'

export type Posted = Record<string, string | undefined>

/**
 * Middleware: if `acting` throws, `next` isn't reached and no later handler runs.
 */
export async function onlyStaff(c: Context<Env>, next: Next) {
  acting(c, ...staff)
  await next()
}

/** The reasons for a refusal: of the fields named, those with a text. */
export const faults = (byField: Record<string, string | false | undefined>): FormMessage[] =>
  Object.entries(byField).flatMap(([Name, Message]) => (Message ? [{ Name, Message }] : []))

/** "2/3/2026" → "2026-02-03"; what is no day gives nothing. */
export function readUsDay(text = ''): Day | undefined {
  // Without a match the year stays undefined, giving "undefined-00-00", which the comparison below
  // has to turn down.
  const [, month = '', date = '', year] = /^(\d{1,2})\/(\d{1,2})\/(\d{4})$/.exec(text.trim()) ?? []
  const day = `${year}-${month.padStart(2, '0')}-${date.padStart(2, '0')}`
  // The pattern lets through impossible dates such as 13/45/2026; a day counts only if `showDay`
  // gives back the same text.
  return showDay(day, 'YYYY-MM-DD') === day ? day : undefined
}

/**
 * Uses the server's time zone, as none is named. No date gives an empty text, as for a mail not
 * yet sent or a job still waiting.
 */
export const showMoment = (date?: Date) =>
  date?.toLocaleString('en-US', { month: '2-digit', day: '2-digit', year: 'numeric', hour: 'numeric', minute: '2-digit' }) ?? ''

/** "3,7,12" */
export const readIds = (text = '') => text.split(',').filter(Boolean).map(Number)

export const optionsOf = (records: Iterable<{ id: number, name: string }>) =>
  [...records].map(({ id, name }) => ({ value: id, text: name }))
export const wordsAsOptions = (words: string[]) => words.map(word => ({ value: word, text: word }))

/** A choice list as the older administration sends it. */
export const portedChoices = (options: { value: number | string, text: string }[]) =>
  options.map(({ value, text }) => ({ Text: text, Value: String(value) }))

/** Only the words of a rich text. */
export const plainText = (markup: string) => markup.replace(/<\/(p|li)>|<br>/g, '\n').replace(/<[^>]*>/g, '')
  .replace(/&nbsp;/g, ' ').replace(/&lt;/g, '<').replace(/&gt;/g, '>').replace(/&amp;/g, '&').trim()
