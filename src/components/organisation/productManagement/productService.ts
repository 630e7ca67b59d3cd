import { dataService, type Choice } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'

/** A product of the catalogue. What else the server has put into it goes back unchanged. */
export interface ProductRecord {
  id?: number
  product_name?: string
  short_name?: string
  product_code?: string
  product_type_id?: number | null
  product_type?: string
  color?: string
  /** Dollars. */
  selling_price?: number | null
  sequence?: number | null
  is_active?: boolean
  description?: string | null
  /** Sold only by shipping. */
  is_shift_only?: boolean
  is_cookie_share?: boolean
  /** A data address. */
  image?: string | null
  /** Only in a new product. */
  price?: number
}

export const productService = {
  getProducts: () => dataService.get<ProductRecord[] | null>('products'),
  getProduct: (id: number) => dataService.get<ProductRecord>(path`products/${id}`),
  saveProduct: (record: ProductRecord) => dataService[Number(record.id) > 0 ? 'put' : 'post']('products', record),
  deleteProduct: (id?: number) => dataService.delete(path`products/${id}`),
  toggleActiveState: (id?: number) => dataService.post(path`products/toggleactivestate?id=${id}`),
  getProductTypes: () => dataService.get<Choice[] | null>('products/product-types'),
}
