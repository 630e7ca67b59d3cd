/*
 * Answers with a product's description and nutrition facts, looked up by id. Donations get their
 * foot note as text and no nutrition facts, as nothing is eaten.
 */
import type { ProductDetail } from '@/widgets/payment/productDetail'
import { found } from '../server/guard'
import type { Subject } from '../server/subject'
import { cookiePng } from './cookiePng'

/** What is in a product, for everybody to read. */
export const routes: Subject = (app, council) => {
  app.get('/webapi/api/general/cookies/:id', (c) => {
    const product = found(council.products.find(({ id }) => id === Number(c.req.param('id'))))
    const { name, color, footNote, donation } = product
    // `contains` is cut from the foot note: "Contains peanuts" gives "peanuts". A note that starts
    // otherwise gives undefined, and JSON leaves the field out.
    return c.json<ProductDetail>({
      name,
      color,
      image: cookiePng(color),
      description: donation ? `${footNote}.` : `Baked in small batches for the Wrenfold cookie sale. ${footNote}`,
      nutrition_info: donation
        ? null
        : {
            ingredients: 'Flour, sugar, vegetable oil, natural flavors, baking soda, salt.',
            contains: /^Contains (.*)/.exec(footNote)?.[1],
            diet_exchange: '1 carbohydrate, 1 fat',
            allergen_information: 'Milk, peanuts, soy and wheat',
          },
    })
  })
}
