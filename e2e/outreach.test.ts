/*
 * Plays a girl's dealings with her contacts, her customers and her caregiver, and leaves her
 * account where somebody else has to act. Mails carry the story from one person to the next: an
 * e-card leads a customer to an order, and a link lets the caregiver approve a video. What the
 * page says is checked against the practice council's customers, mails and orders, which are
 * counted or copied beforehand so that the new ones can be told from the old.
 */
import { expect } from 'vitest'
import { fullName } from '@/filters/fullName'
import { journey, type Journey } from './journey'
import { lastLinkTo } from './steps/accountSteps'
import { addContact, followEcard, nextEcardStep } from './steps/customerSteps'

async function signInAsGirl({ signIn, sees }: Journey) {
  await signIn('girl')
  await sees('PACKAGES SOLD')
}

journey('a girl sets her goal, adds a contact, deletes two in a row and imports a file of them', async (way) => {
  const { page, practice: { council }, goOutdoors, tap, fill, press, sees } = way
  // Reads the council anew at each call, which is what lets it be polled further down.
  const contacts = () => [...council.customers.values()].filter(({ girl }) => girl.id === 10001).map(({ details }) => details)
  await signInAsGirl(way)
  await goOutdoors()
  await fill('My Goal', '321')
  await press('Update My Goal')
  await sees('Goal has been updated.')
  // After a reload the goal can only come from the server and no longer from what was typed.
  await page.reload()
  await sees('/321')

  await addContact(way, { firstName: 'Abe', lastName: 'Hayes', email: 'abe@mail.example' })
  const before = contacts()
  expect(before.at(-1)).toMatchObject({ first_name: 'Abe', last_name: 'Hayes', email: 'abe@mail.example' })
  // Sorts a copy, so that the order in before stays as the council has it for the later
  // comparison. The second and third by first name are neighbours if the page sorts likewise, and
  // the second deletion then meets a list that has just moved up.
  const unwanted = before.toSorted((a, b) => a.first_name!.localeCompare(b.first_name!)).slice(1, 3)
  for (const contact of unwanted) {
    await tap(page.getByRole('listitem').filter({ hasText: fullName(contact) }).getByRole('button', { name: 'Actions' }))
    // Looked for in the open menu only, as other contacts may have a Delete of their own.
    await tap(page.locator(':popover-open').getByRole('button', { name: 'Delete' }))
    await tap('Delete Forever')
  }
  // The page may be ahead of the server, so the council is asked until both contacts are gone and
  // the rest is unchanged.
  await expect.poll(contacts, { timeout: 10_000 }).toEqual(before.filter(contact => !unwanted.includes(contact)))
  await press('Import')
  // Abe repeats the contact added above, so he must not be among the deleted. His line is refused
  // as the second, while Ana's still gets in.
  const buffer = Buffer.from('Ana,Núñez,ana@mail.example\r\nAbe,Hayes,abe@mail.example\r\n')
  const chooser = page.getByLabel('Select a file')
  await chooser.setInputFiles({ name: 'friends.csv', mimeType: 'text/csv', buffer })
  await sees('friends.csv')
  // A browser tells nothing when the file that it holds is chosen again, corrected.
  expect(await chooser.inputValue()).toBe('')
  await press('Upload')
  await sees('Line: 2 Duplicate record - abe@mail.example')
  await page.keyboard.press('Escape')
  await sees('Ana Núñez')
  const [file] = await Promise.all([page.waitForEvent('download'), press('Export')])
  expect(file.suggestedFilename()).toBe('GirlContacts.xlsx')
})

journey('e-cards go out in both languages, and one leads to an order that the girl finds', async (way) => {
  const { page, practice, open, fill, press, sees } = way
  const next = () => nextEcardStep(way)
  const before = practice.council.customerOrders.size
  await signInAsGirl(way)
  await open('/send-ecard')
  await page.getByLabel('customer@mail.example').check()
  await page.getByLabel('cliente@mail.example').check()
  await next()
  await page.getByLabel('customer@mail.example').check()
  await next()
  await page.getByLabel('Incluir: Ayúdeme').check()
  await page.getByRole('textbox', { name: 'Ayúdeme' }).fill('200')
  await next()
  // A double click must not send the cards twice: the list of mails below has to hold exactly two.
  await page.getByRole('button', { name: 'Send now!' }).dblclick()
  await sees('Congratulations!')
  // One mail for each customer, the first in English and the second in Spanish with the 200
  // packages typed above.
  expect(practice.council.mail.map(({ text }) => text)).toEqual([
    expect.stringContaining('<p>Dear '),
    expect.stringContaining('objetivo de 200 paquetes.'),
  ])

  await followEcard(way, 'customer@mail.example')
  await fill('Cocoa Moons', '2')
  await press('Order & Pay on Delivery')
  await sees('Your order has been confirmed.')
  await open('/view-ecard')
  await page.getByRole('listitem').filter({ hasText: 'customer@mail.example' }).getByText('Ordered').waitFor()
  // The map keeps the order in which entries came, so the number of earlier orders is the place of
  // the first new one.
  const order = [...practice.council.customerOrders.values()][before]!
  await open('/manage-order')
  await fill('Search', order.deliverTo.last_name!)
  await page.keyboard.press('Enter')
  await sees(`${order.deliverTo.first_name} ${order.deliverTo.last_name}`)
})

journey('a caregiver approves a video without an account, and the girl can add it to her e-cards', async (way) => {
  const { page, practice, open, fill, press, sees } = way
  await signInAsGirl(way)
  await open('/my-tools')
  await fill('Enter your video link.', 'https://video.example/zoe')
  await press('Submit')
  await sees('Almost done!')
  // The girl signs out first, so that the caregiver's link has to work without any account.
  await open('/logout')
  await sees('Sign In')
  await open(lastLinkTo(way, practice.council.girls.get(10001)!.caregiver.email))
  await sees('https://video.example/zoe')
  await press('Approve')
  await sees('Video link has been successfully approved.')
  await signInAsGirl(way)
  await open('/send-ecard')
  // Ticking waits for a box that is there and enabled, so this passes only once the approved video
  // can be chosen.
  await page.getByLabel('Add a link to personal video?').check()
})
