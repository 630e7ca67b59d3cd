export interface Product {
  id: number
  code: string
  name: string
  price: number
  /** What a package costs the council, where the office has entered it. */
  cost?: number
  /** A data address, in place of the server's own drawing. */
  picture?: string
  packagesPerCase: number
  color: string
  footNote: string
  nutrition: string
  donation: boolean
  /** Part of the current sale; the others are only shipped from the online store. */
  inSale: boolean
  online: boolean
  initial: boolean
  planned: boolean
  restock: boolean
}

const products: (Pick<Product, 'code' | 'name' | 'color'> & Partial<Product>)[] = [
  { code: 'TM', name: 'Trail Mints', color: '#2f6b4f', footNote: 'Vegan' },
  { code: 'CC', name: 'Campfire Caramels', color: '#9a4f17', footNote: 'Contains coconut' },
  { code: 'PB', name: 'Peanut Butter Paws', color: '#c2702a', footNote: 'Contains peanuts' },
  { code: 'LS', name: 'Lemon Sunrise', color: '#d9a400' },
  { code: 'SB', name: 'Shortbread Badges', color: '#3d6fa8' },
  { code: 'CM', name: 'Cocoa Moons', color: '#5a3424' },
  {
    code: 'OR', name: 'Oatmeal Ramblers', color: '#a8623b', footNote: 'Only shipped from the online store',
    inSale: false, initial: false, planned: false, restock: false,
  },
  { code: 'GF', name: 'Golden Fields', color: '#7c8a2c', footNote: 'Gluten free', price: 7, restock: false },
  {
    code: 'CS', name: 'Cookie Share', color: '#6d2a5b', footNote: 'A gift to those who serve our community', donation: true,
    initial: false, planned: false, restock: false,
  },
]

/** The council's nine products, in the order in which they are always listed. */
export const createProducts = (): Product[] => products.map((product, i) => ({
  id: i + 1,
  price: 6,
  packagesPerCase: 12,
  footNote: '',
  nutrition: product.donation ? '' : `/cms/nutrition/${product.code.toLowerCase()}`,
  donation: false,
  inSale: true,
  online: true,
  initial: true,
  planned: true,
  restock: true,
  ...product,
}))
