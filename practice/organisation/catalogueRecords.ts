/*
 * Fills the council's `catalogue` from the `products` it sells and adds two that it doesn't, under
 * the ids 10 and 11. Both kinds pass through `listed`, which turns a product into the record shape
 * of the product pages. The map goes by product id, so of two entries with one id the later would
 * stay.
 */
import type { ProductRecord } from '@/components/organisation/productManagement/productService'
import type { Product } from '../council/data/productRange'
import type { Records } from '../council/records'

export type CatalogueProduct = ProductRecord & Required<Pick<ProductRecord, 'id' | 'product_name' | 'product_code' | 'color'>>

declare module '../council/model' {
  interface Council {
    /** All that a council could sell. What it does sell stands in `products`, under the same ids. */
    catalogue: Map<number, CatalogueProduct>
  }
}

export const productTypes = ['Cookie', 'Specialty Cookie', 'Donation']

type Basics = Pick<Product, 'id' | 'code' | 'name' | 'color' | 'price' | 'footNote'> & Partial<Product>

/**
 * The type id is a place in `productTypes`, counted from 1. A donation gets 3, a price above 6
 * gets 2, all else 1: Maple Mornings at exactly 6 is a 1, the tin at 24.5 a 2.
 */
const listed = ({ id, code, name, color, price, footNote, donation = false, inSale = true }: Basics): CatalogueProduct => ({
  id,
  product_name: name,
  short_name: code,
  product_code: code,
  product_type_id: donation ? 3 : 1 + Number(price > 6),
  color,
  selling_price: price,
  sequence: id,
  description: footNote,
  is_active: true,
  is_shift_only: !inSale,
  is_cookie_share: donation,
})

export const records: Records = {
  catalogue: ({ products }) => new Map([
    ...products.map(listed),
    listed({ id: 10, code: 'MM', name: 'Maple Mornings', color: '#b8681e', price: 6, footNote: 'New this season' }),
    listed({
      id: 11,
      code: 'GT',
      name: 'Gift Tin',
      color: '#22578f',
      price: 24.5,
      footNote: 'Four packages in a tin',
      inSale: false,
    }),
  ].map(product => [product.id, product])),
}
