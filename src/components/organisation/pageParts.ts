import { readField } from '@/widgets/serverPages/page/choiceFields'
import { makePhoneField, makeZipField } from '@/widgets/serverPages/page/fields'
import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import './organisationPages.css'

/** Shows or hides the parts of a server's page that have these ids. Hidden fields are still sent. */
export function showParts(page: ServerPage, isShown: boolean, ...ids: string[]) {
  for (const id of ids) page.find(id)?.toggleAttribute('hidden', !isShown)
}

/** Yes, no, or neither: what a field says in any letter case. */
export function flagOf(page: ServerPage, id: string) {
  const value = readField(page.find(id))
  return typeof value === 'boolean' ? value : undefined
}

/** Applies a rule to what a choice holds, now and after each change. */
export function follow(page: ServerPage, id: string, rule: (value: string) => void) {
  page.find(id)?.addEventListener('change', () => rule(page.value(id)))
  rule(page.value(id))
}

export function makeContactFields(page: ServerPage) {
  for (const field of page.all('input[alt=phone-us]')) makePhoneField(field)
  for (const field of page.all('input[alt=zip]')) makeZipField(field)
}
