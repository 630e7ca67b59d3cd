import { deskJourney } from './journey'

deskJourney('filters a list and reads a message in a browser without popovers', async ({ page, signIn, open, sees, seesNoMore }) => {
  await page.addInitScript(() => {
    for (const name of ['showPopover', 'hidePopover']) Reflect.deleteProperty(HTMLElement.prototype, name)
    // Neither do its buttons open one, nor does it hide them by itself.
    document.addEventListener('click', event => (event.target as Element).closest('[popovertarget]') && event.preventDefault(), true)
    const sheet = new CSSStyleSheet()
    sheet.replaceSync('.shownPopover { display: block; z-index: 100 }')
    document.adoptedStyleSheets = [sheet]
  })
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
