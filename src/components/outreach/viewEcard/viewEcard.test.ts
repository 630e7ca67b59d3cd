/*
 * Tests the figures and offers of sent e-cards as plain functions, and the list and dialog on the
 * screen. The screen tests alter a stored card before they open the list.
 */
import { expect, test } from 'vitest'
import { chooseInRow, openScreen, press, searchFor, sees, seesNoMore } from '../../../../practice/testing/screen'
import { usePractice } from '../../../../practice/testing/usePractice'
import { calculateEcardStatistic, offerOf } from './sentEcards'

const server = usePractice()

// Two of three is 66.7%, so 67%; one of eight is 12.5%, so 13%. An unknown status still counts in
// the total, and an empty list gives 0%.
test.each([
  [[], ['0', '0%', '0%', '0']],
  [['VIEWED', 'VIEWED', 'NO_RESPONSE'], ['3', '67%', '0%', '1']],
  [['ORDERED', ...Array<string>(7).fill('BOUNCED')], ['8', '0%', '13%', '0']],
])('the figures of %j', (statuses, figures) => {
  const statistics = calculateEcardStatistic(statuses.map((status, id) => ({ id, status })))
  expect(statistics.map(({ figure }) => figure)).toEqual(figures)
})

// The type's "ES" need not agree with the customer's language, but that language has to be known.
test.each([
  ['DELIVERYES', 'EN', 'DELIVERY'],
  ['BISCDIRECT', 'ES', 'BISCDIRECT'],
  ['DELIVERY', null, undefined],
  ['OTHER', 'EN', undefined],
])('%s to %s offers %s', (type, language, offer) => {
  expect(offerOf({ id: 1, type, contact: { language } })).toBe(offer)
})

test('a search takes the place of a status, and a card shows as it was mailed, without what could act', async () => {
  server.practice.council.ecards.get('spanish')!.message = '<p onclick="steal()">Hola <b>vecina</b></p>'
  await server.signInAs('girl')
  await openScreen('/view-ecard')
  await sees('cliente@mail.example')
  await press('View (ORDERED)')
  await seesNoMore('cliente@mail.example')
  // The figures still count all the cards while the list is kept to one status.
  await sees('INVITATION SENT 4')
  // The search goes through the raw status, "NO_RESPONSE", and not the "No Response" that the
  // column shows.
  await searchFor('no_resp')
  await chooseInRow('cliente@mail.example', 'View e-card')
  await sees(/Hola vecina.*Haga el pedido en línea.*Deseo que una Wrenfold.*Realice un pedido ahora/)
  expect(document.querySelector('[onclick]')).toBeNull()
})

test('a direct-ship card offers no delivery by the girl', async () => {
  const card = server.practice.council.ecards.get('english')!
  card.type = 'BISCDIRECT'
  await server.signInAs('girl')
  await openScreen('/view-ecard')
  await chooseInRow('customer@mail.example', 'View e-card')
  await sees(/shipped to your address.*Order Now/)
  await seesNoMore('deliver the cookies to my door')
})
