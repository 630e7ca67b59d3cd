/*
 * Serves two linked lists as JSON: the catalogue of products, and the products that the council
 * sells. A sold product has the id of its catalogue entry, and what the client sees of it is that
 * entry with the council's own terms laid over it. Changes to the catalogue need the Admin role,
 * while the staff may read it and change what the council sells. Removal is refused where
 * something still depends on the product.
 */
import type { Context } from 'hono'
import type { CouncilProductRecord } from '@/components/organisation/councilProductManagement/councilProductService'
import { cookiePicture } from '../council/data/cookiePictures'
import type { Product } from '../council/data/productRange'
import { staff } from '../council/staff'
import { acting, found, refuse, type Env } from '../server/guard'
import { done, refused } from '../server/ported'
import type { Subject } from '../server/subject'
import { productTypes, type CatalogueProduct } from './catalogueRecords'
import { idsAfter } from './register'

const drawing = ({ product_code: code }: CatalogueProduct) =>
  `data:image/svg+xml;base64,${Buffer.from(cookiePicture({ code })).toString('base64')}`

/**
 * Type ids count from 1, so id 1 is productTypes[0], as in the list of product types below. Lists
 * go out without pictures.
 */
const listEntry = (product: CatalogueProduct) =>
  ({ ...product, image: null, product_type: productTypes[product.product_type_id! - 1] })
const wholeEntry = (product: CatalogueProduct) => ({ ...listEntry(product), image: product.image ?? drawing(product) })

/** The catalogue, which the administrators keep, and the products that the council has taken from it. */
export const routes: Subject = (app, council) => {
  // Both are taken once, when the routes are set up. They must be changed in place, since a new
  // array in council.products would not be seen here.
  const { catalogue, products } = council
  const nextId = idsAfter(catalogue)
  const listed = (id: unknown) => found(catalogue.get(Number(id)))
  const sold = (id: unknown) => found(products.find(product => product.id === Number(id)))

  app.get('/webapi/api/products', c => acting(c, ...staff) && c.json([...catalogue.values()].map(listEntry)))
  app.get('/webapi/api/products/product-types', c =>
    acting(c, ...staff) && c.json(productTypes.map((text, i) => ({ value: String(i + 1), text }))))
  // The pattern admits digits only, so that "product-types" isn't taken for an id.
  app.get('/webapi/api/products/:id{[0-9]+}', c => acting(c, ...staff) && c.json(wholeEntry(listed(c.req.param('id')))))

  app.on(['POST', 'PUT'], '/webapi/api/products', async (c) => {
    acting(c, 'Admin')
    const sent = await c.req.json<CatalogueProduct>()
    const known = c.req.method === 'PUT' ? listed(sent.id) : undefined
    // A changed product may keep its own code, because `known` is left out. For a new one `known`
    // is undefined, and the whole catalogue is compared.
    const isTaken = [...catalogue.values()].some(other => other !== known && other.product_code === sent.product_code)
    if (isTaken) refuse(`The code ${sent.product_code} belongs to another product.`)
    const id = known?.id ?? nextId()
    // The sent record replaces the entry, except for what the client may not decide: the id, the
    // price, which is dropped, and the Cookie Share mark, which stays as it was or starts as
    // false.
    catalogue.set(id, { ...sent, id, price: undefined, is_cookie_share: known?.is_cookie_share ?? false })
    const inUse = products.find(product => product.id === id)
    // Colour and picture follow the catalogue, but the name and the prices are the council's own
    // and stay.
    if (inUse) Object.assign(inUse, { color: sent.color, picture: sent.image ?? undefined })
    return c.body(null, 204)
  })

  app.post('/webapi/api/products/toggleactivestate', (c) => {
    acting(c, 'Admin')
    const product = listed(c.req.query('id'))
    product.is_active = !product.is_active
    return c.body(null, 204)
  })

  app.delete('/webapi/api/products/:id', (c) => {
    acting(c, 'Admin')
    const { id, product_name } = listed(c.req.param('id'))
    // `councilEntry` looks up the catalogue entry of whatever is sold, so deleting one in use
    // would leave it without its base.
    if (products.some(product => product.id === id)) return c.json(refused({ Message: `${product_name} is sold by ${council.name}.` }))
    catalogue.delete(id)
    return c.json(done('Deleted.'))
  })

  // The catalogue's fields come first, so that the council's terms replace those of the same name.
  // `entry` decides whether the picture is included.
  const councilEntry = (product: Product, entry: typeof listEntry | typeof wholeEntry): CouncilProductRecord => ({
    ...entry(listed(product.id)),
    product_name: product.name,
    description: product.footNote,
    selling_price: product.price,
    council_cost: product.cost ?? null,
    editable: product.donation,
    available_online: product.online,
    available_initial_order: product.initial,
    available_restock_order: product.restock,
    available_planned_order: product.planned,
  })

  // Also checks the role for the two routes that call it, so it must run before they change
  // anything.
  async function readTerms(c: Context<Env>) {
    acting(c, ...staff)
    const sent = await c.req.json<CouncilProductRecord>()
    // The negated test refuses a missing price or one that is no number as well: Number(undefined)
    // is NaN, and NaN <= 0 would be false.
    if (!(Number(sent.selling_price) > 0)) refuse('The selling price must be more than 0.')
    const terms = {
      name: sent.product_name || refuse('Please enter the product\'s name.'),
      footNote: sent.description ?? '',
      price: sent.selling_price!,
      cost: sent.council_cost ?? undefined,
      online: sent.available_online === true,
      initial: sent.available_initial_order === true,
      restock: sent.available_restock_order === true,
      planned: sent.available_planned_order === true,
    }
    return { sent, terms }
  }

  app.get('/webapi/api/councilproduct/products', c =>
    acting(c, ...staff) && c.json(products.map(product => councilEntry(product, listEntry))))
  app.get('/webapi/api/councilproduct/:id{[0-9]+}', c =>
    acting(c, ...staff) && c.json(councilEntry(sold(c.req.param('id')), wholeEntry)))

  app.put('/webapi/api/councilproduct', async (c) => {
    const { sent, terms } = await readTerms(c)
    // The product is changed in place, so its id, code, colour and packages per case remain.
    Object.assign(sold(sent.productId), terms)
    return c.body(null, 204)
  })

  app.post('/webapi/api/councilproduct', async (c) => {
    const { sent, terms } = await readTerms(c)
    const { id, product_name, product_code: code, color, image, is_shift_only } = listed(sent.id)
    if (products.some(product => product.id === id)) refuse(`The council sells ${product_name} already.`)
    products.push({
      ...terms,
      id,
      code,
      color,
      picture: image ?? undefined,
      packagesPerCase: 12,
      nutrition: '',
      donation: false,
      inSale: !is_shift_only,
    })
    return c.body(null, 204)
  })

  app.delete('/webapi/api/councilproduct/:id', (c) => {
    acting(c, ...staff)
    const product = sold(c.req.param('id'))
    // A count of 0 is falsy, so only an order with some packages of the product prevents the
    // removal.
    if (council.orders.list().some(order => order.packages[product.id])) refuse(`${product.name} has been ordered, and can't be removed.`)
    products.splice(products.indexOf(product), 1)
    return c.body(null, 204)
  })
}
