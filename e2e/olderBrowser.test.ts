/*
 * Runs a few screens in a browser whose popover functions have been taken away, and one where the
 * browser leaves the closing of a menu to the page. The removal is a script that runs ahead of the
 * page's own, so it has to be set up before signing in. What matters in these tests is what lies
 * on top: panels and messages are probed with elementFromPoint, because an element can be visible
 * to a locator and still be covered.
 */
import type { Locator, Page } from 'playwright-core'
import { expect } from 'vitest'
import { deskJourney, journey } from './journey'

/**
 * An init script runs again at each page load, before the page's scripts, so code that asks
 * whether showPopover exists finds it missing from the start.
 */
const takePopoversAway = (page: Page) => page.addInitScript(() => {
  for (const name of ['showPopover', 'hidePopover']) Reflect.deleteProperty(HTMLElement.prototype, name)
  // Neither do its buttons open one, nor does it hide them by itself.
  document.addEventListener('click', event => (event.target as Element).closest('[popovertarget]') && event.preventDefault(), true)
  // The browser's own style still hides a popover that was not opened through it, so the class has
  // to set display. An adopted sheet needs no element to hang in, and the document may have none
  // yet.
  const sheet = new CSSStyleSheet()
  sheet.replaceSync('.shownPopover { display: block; z-index: 100 }')
  document.adoptedStyleSheets = [sheet]
})

/** What lies over it, looked for at every tenth pixel. */
const coversOf = (panel: Locator) => panel.evaluate((element) => {
  const { left, right, top, bottom } = element.getBoundingClientRect()
  const covers = new Set<string>()
  // Ten pixels are left out at each edge: a panel from 100 to 150 is probed at 110, 120 and 130.
  // One of 20 pixels or less gets no probe and yields an empty list.
  for (let x = left + 10; x < right - 10; x += 10) {
    for (let y = top + 10; y < bottom - 10; y += 10) {
      // A point outside the window has no element, so the panel must lie wholly in view.
      const topmost = document.elementFromPoint(x, y)!
      // The panel's own children count as the panel. The set names a cover once, however many
      // points it hides.
      if (!element.contains(topmost)) covers.add(`${topmost.localName} ${topmost.className}`)
    }
  }
  return [...covers]
})

deskJourney('filters a list and reads a message in a browser without popovers', async ({ page, signIn, open, sees, seesNoMore }) => {
  await takePopoversAway(page)
  await signIn('council')
  await open('/banks')
  await page.getByRole('button', { name: 'Filter by Notes' }).click()
  await page.getByRole('checkbox', { name: 'Closed on Wednesdays' }).check()
  await page.keyboard.press('Escape')
  await seesNoMore('Night deposit at the side door')
  await page.getByRole('button', { name: 'Delete' }).last().click()
  await page.getByRole('button', { name: 'Yes' }).click()
  await sees('Silver Creek Savings has been deleted.')
})

journey('shows a message above a dialog in a browser without popovers', async (app) => {
  const { page, practice, signIn, open, press, fill, sees } = app
  await takePopoversAway(page)
  await signIn('girl')
  await open('/contacts')
  await sees('Karen Nakamura')
  await press('Add Contact')
  for (const label of ['First Name', 'Last Name']) await fill(label, 'Abe')
  await fill('Email', 'abe@mail.example')
  // The first save has to fail, so that the dialog stays open with the message above it. The
  // second save below goes through.
  practice.failNext('/webapi/api/contacts')
  await press('Save')
  await page.waitForFunction(() => {
    // This runs again and again until it gives something truthy. Without the words it gives null
    // and waits on. With them, a point 4 pixels inside their corner must hit the words themselves,
    // and elementFromPoint passes over what takes no pointer events.
    const words = document.querySelector('.velToast span')
    // It lets taps through where it has no room of its own.
    document.querySelector<HTMLElement>('.velToast')!.style.pointerEvents = 'auto'
    const { x = 0, y = 0 } = words?.getBoundingClientRect() ?? {}
    return words && document.elementFromPoint(x + 4, y + 4) === words
  })
  await press('Save')
  await sees('Abe Abe')
  // The strip has left the dialog in time.
  expect(await page.locator('.velToast').count()).toBe(1)
})

deskJourney('has the menus of rows and columns above the list in a browser without popovers', async ({ page, signIn, open }) => {
  await takePopoversAway(page)
  await signIn('council')
  for (const [address, name] of [['/booths', 'Actions'], ['/banks', 'Filter by Notes']]) {
    await open(address)
    await page.getByRole('button', { name }).first().click()
    // An empty list means that nothing covers the panel. The address goes along as the message, to
    // tell which of the two pages failed.
    expect(await coversOf(page.locator('.panel.shownPopover')), address).toEqual([])
  }
})

journey('closes a menu with a tap beside it where the browser does not', async ({ page, signIn, open }) => {
  await signIn('council')
  await open('/booths')
  const opener = page.getByRole('button', { name: 'Actions' }).first()
  // A browser closes an auto popover at a tap beside it, but never a manual one, so here only the
  // page's own script can do it.
  await opener.evaluate((button: HTMLButtonElement) => button.popoverTargetElement!.setAttribute('popover', 'manual'))
  await opener.tap()
  const entry = page.locator(':popover-open button').first()
  // The menu must be seen open first. The locator matches open popovers only, and finding nothing
  // counts as hidden, so the last wait would otherwise pass without a menu.
  await entry.waitFor()
  await page.getByRole('heading', { level: 1 }).tap()
  await entry.waitFor({ state: 'hidden' })
})
