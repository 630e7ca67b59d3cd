/*
 * Helpers for account screens: they fill in passwords and an address, and find the link in the
 * newest mail to someone, without its first character; that mail must exist and hold a link.
 */
import type { Page } from 'playwright-core'
import type { Journey } from '../journey'

/** Where the newest mail to this address leads. */
export const lastLinkTo = ({ practice }: Journey, address: string) =>
  practice.council.mail.findLast(({ to }) => to === address)!.link!.slice(1)

/**
 * Give a different second value to try passwords that don't match.
 */
export async function choosePassword(page: Page, first: string, again = first) {
  await page.locator('[name=password]').fill(first)
  await page.locator('[name=reenterPassword]').fill(again)
}

export async function fillHomeAddress({ page, fill }: Pick<Journey, 'page' | 'fill'>, zip = '59011') {
  await fill('Home Address', '14 Quay Street')
  await fill('City', 'Silver Creek')
  await page.getByLabel('State').selectOption('Montana')
  await fill('Zip Code', zip)
}
