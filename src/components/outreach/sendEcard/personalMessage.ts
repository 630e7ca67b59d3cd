import type { Language } from '../contactColumns'
import { letterTexts } from './letterTexts'
import type { SentLine } from './sendEcardService'

/** A line that the girl may put into her e-cards. It keeps its text while it is left out. */
export interface MessageLine extends SentLine { send: boolean }

/** A product on offer as the favourite cookie, by its short name. */
export interface CookieChoice { code: string, value: string }

export const newMessage = (language: Language): MessageLine[] => [
  { id: 'goal', send: false, value: '' },
  { id: 'proceeds', send: false, value: '' },
  { id: 'cookie', send: false, value: ' ' },
  { id: 'donate', send: false, value: '' },
  { id: 'thanks', send: true, value: letterTexts[language].thanksSent },
]

export const generateMessage = (lines: MessageLine[]): SentLine[] =>
  lines.filter(line => line.send).map(({ id, value }) => ({ id, value }))

export const hasEmptyLine = (lines: MessageLine[]) => generateMessage(lines).some(({ value }) => !value.trim())

/** A line as the customer reads it. */
export function sentenceOf({ id, value }: SentLine, language: Language, cookies: CookieChoice[]) {
  const texts = letterTexts[language]
  if (id === 'thanks') return texts.thanks
  if (id === 'goal') return `${texts.goal} ${value} ${texts.packages}`
  const words = id === 'cookie' ? cookies.find(({ code }) => code === value)?.value ?? value : value
  return `${texts[id]} ${words}.`
}
