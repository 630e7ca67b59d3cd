/*
 * Works the catalogue screen as an administrator and the council's product screen as a council,
 * against a practice server that records what it is sent. A test prepares the server's data or its
 * next answers, signs in, opens a screen, and then fills fields and presses buttons by the names a
 * user sees. Requests run in the background, so text on the screen is awaited before saves() or
 * the server's data are looked at.
 */
import { expect, test } from 'vitest'
import { holdBack, rewriteAnswers } from '@practice/testing/answers'
import { iconsOf, pressInRow } from '@practice/testing/lists'
import { fill, openScreen, press, sees, seesNoMore } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { sessionService } from '@/services/session/sessionService'

const server = usePractice()
/**
 * Filters anew at each call, so it must be called after the save has shown on the screen.
 * Deletions are left out.
 */
const saves = () => server.requests.filter(({ method }) => method === 'POST' || method === 'PUT')

test('a new product is checked, and saved once with the picture that is still being read', async () => {
  await server.signInAs('admin')
  await openScreen('/products')
  expect(await iconsOf('Cookie Share')).toEqual(['Edit'])
  await press('Add Cookie')
  await press('Save')
  await sees('Product Name is required. Product Short Name is required. Product Code is required. '
    + 'Product Price is required. Color is required.')
  const entries = {
    'Product Name:': 'Honey Hexes',
    'Short Name:': 'Hexes',
    'Product Code:': 'HH',
    'Color:': '#aa7700',
    'Selling Price:': '12.34',
  }
  for (const [label, text] of Object.entries(entries)) await fill(label, text)
  const chooser = document.querySelector('[type=file]')!
  // A script can't assign a plain array to the files of a file input, so a property of the element
  // itself hides the built-in one. The change event must then be sent by hand. The bytes "abc" are
  // "YWJj" in base64, which the saved image has to show.
  Object.defineProperty(chooser, 'files', { value: [new File(['abc'], 'hexes.png', { type: 'image/png' })] })
  chooser.dispatchEvent(new Event('change'))
  // Both presses start before either is awaited, while the picture may still be being read. The
  // array matched below must have the same length as the one received, so a second POST would fail
  // the test.
  await Promise.all([press('Save'), press('Save')])
  await sees('$12.34')
  expect(saves()).toMatchObject([{
    method: 'POST',
    body: {
      price: 4,
      selling_price: 12.34,
      product_type_id: 1,
      is_active: false,
      is_shift_only: false,
      image: 'data:image/png;base64,YWJj',
    },
  }])
})

test('a stored product changes in what was typed, and keeps its picture and all else', async () => {
  const { catalogue } = server.practice.council
  // Puts the picture into the server's own record, because Object.assign returns its target. It
  // has to happen before the screen asks for the products.
  const before = Object.assign(catalogue.get(11)!, { image: 'data:image/png;base64,YWJj' })
  await server.signInAs('admin')
  await openScreen('/products')
  await pressInRow('Gift Tin', 'Edit')
  await fill('Selling Price:', '26.25')
  await press('Save')
  await sees('$26.25')
  expect(saves()).toMatchObject([{ method: 'PUT', body: { ...before, selling_price: 26.25 } }])
})

test('a product that the server keeps is not told as deleted', async () => {
  await server.signInAs('admin')
  await openScreen('/products')
  await pressInRow('Trail Mints', 'Delete')
  await press('Yes')
  await sees('Trail Mints is sold by Silver Creek Council.')
  await pressInRow('Gift Tin', 'Delete')
  await press('Yes')
  await sees('The Product: Gift Tin has been successfully deleted')
})

// An empty entry leaves the cost field untouched, and the body must then carry null, not 0 or an
// empty text.
test.each([['', null], ['1.35', 1.35]])('a council\'s new price reaches the order screens; the cost "%s" is %s', async (typed, cost) => {
  await server.signInAs('council')
  await openScreen('/councilproducts')
  await pressInRow('Trail Mints', 'Edit')
  await fill('Selling Price:', '6.5')
  if (typed) await fill('Council Cost:', typed)
  await press('Save')
  await sees('$6.50')
  expect(saves()).toMatchObject([{ method: 'PUT', body: { productId: 1, selling_price: 6.5, council_cost: cost } }])
  // The unit cost on the order screens is the selling price of 6.5, not the council's cost of
  // 1.35.
  expect((await sessionService.getCookies())[1]!.unitCost).toBe(6.5)
})

test('the council takes the product that shows as chosen at the price entered for it, and none whose record didn\'t come', async () => {
  await server.signInAs('council')
  await openScreen('/councilproducts')
  await press('Add New Council Product')
  await sees('Maple Mornings')
  // Choosing a product asks for its record, so the failure is set up before Gift Tin, number 11,
  // is chosen. Its name then shows in the field, but there is no record to save.
  server.practice.failNext('/webapi/api/products/11')
  await fill('Product:', 'Gift Tin')
  await press('Save')
  await sees('Select a product.')

  // The record of number 10 is held back until Gift Tin has been chosen and shown. Released that
  // late, it must not take the place of number 11, which the body sent at the end proves.
  const answer = holdBack('products/10')
  await fill('Product:', 'Maple Mornings')
  expect(document.querySelector('[name=selling_price]')!.closest('fieldset')!.disabled).toBe(true)
  await fill('Product:', 'Gift Tin')
  await sees('SHIP ONLY')
  answer()
  // The 26 belongs to Gift Tin: it has to be there again after a detour to Maple Mornings.
  await fill('Selling Price:', '26')
  await fill('Product:', 'Maple Mornings')
  await fill('Product:', 'Gift Tin')
  await press('Save')
  await seesNoMore('Add Council Product')
  await eventually(() => expect(saves()).toMatchObject([
    { method: 'POST', body: { id: 11, selling_price: 26, available_online: false } },
  ]))
  // toMatchObject passes over extra keys, so the absence of this one needs a check of its own.
  expect(saves()[0]!.body).not.toHaveProperty('productId')
})

test('the council removes a product that nobody has ordered, and keeps one that somebody has', async () => {
  const { products } = server.practice.council
  products.push({ ...products[0]!, id: 10, name: 'Maple Mornings' })
  await server.signInAs('council')
  await openScreen('/councilproducts')
  await pressInRow('Trail Mints', 'Delete')
  await sees('Remove Product')
  await press('Yes')
  await sees('Trail Mints has been ordered')
  // The answer has HTTP status 200, so only its body tells that something is amiss. It is used up
  // by one request, and the next deletion reaches the practice server's own handling.
  server.practice.failNext('/webapi/api/councilproduct/10', 200, { StatusCode: 2, Message: 'It is on its way.' })
  await pressInRow('Maple Mornings', 'Delete')
  await press('Yes')
  await sees('It is on its way.')
  await pressInRow('Maple Mornings', 'Delete')
  await sees('Are you sure you want to remove the product: MM ?')
  await press('Yes')
  await sees('The product has been deleted for this council.')
  await seesNoMore('Maple Mornings')
  expect(products.map(({ id }) => id)).not.toContain(10)
})

test('only the status code -1 refuses a deletion from the catalogue', async () => {
  await server.signInAs('admin')
  await openScreen('/products')
  await pressInRow('Gift Tin', 'Delete')
  rewriteAnswers('products/11', () => JSON.stringify({ StatusCode: 1 }))
  await press('Yes')
  await sees('The Product: Gift Tin has been successfully deleted')
})
