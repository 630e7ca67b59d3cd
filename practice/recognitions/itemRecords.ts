import type { RecognitionItem, RewardPart } from '@/widgets/recognitionItems/recognitionItem'
import type { Council } from '../council/model'
import type { Records } from '../council/records'
import { itemPicture, type Drawing } from './itemPictures'

/** An item as the server keeps it. `itemEntry` makes what it sends. */
export interface Item extends Omit<RecognitionItem, 'type' | 'image' | 'image_url' | 'assigned_to_plan' | 'Sequence'> {
  /** A data address, or empty. */
  picture: string
}

declare module '../council/model' {
  interface Council {
    /** The maker's catalogue and the council's own items. */
    recognitionItems: Map<number, Item>
    /** The ids of those that the council offers, in its order. */
    chosenItems: number[]
  }
}

export const itemKinds = ['Reward', 'Patch', 'Achievement Bar']
export const sizeNames = ['Youth Small', 'Youth Medium', 'Youth Large', 'Small', 'Medium', 'Large', 'XL', 'XXL', 'XXXL']
/** The sizes of apparel (1) and of socks (2). */
export const sizesByClothing: Record<number, number[]> = { 1: [1, 2, 3, 4, 5, 6, 7, 8, 9], 2: [4, 5, 6, 7] }
export const sizeId = (itemId: number, size: number) => itemId * 10 + size

type Details = Partial<Item> & { clothing?: number }
const patch = (kind: number, value?: number, shares?: number): Details =>
  ({ type_id: 2, patch: { type_id: kind, value, cookie_share_type_id: shares } })
const bar = (min: number): Details => ({ type_id: 3, achievement_bar: { min }, is_cumulative: true })
const own = { is_vel_item: false }

const range: [id: number, code: string, name: string, price: number, drawing?: Drawing, details?: Details][] = [
  [501, 'JOURNAL', 'Trail Journal', 3.25, 'journal', { is_cumulative: true }],
  [502, 'SOCKS', 'Striped Socks', 4.5, 'socks', { clothing: 2 }],
  [503, 'BOTTLE', 'Water Bottle', 6, 'bottle'],
  [504, 'SHIRT', 'Star Seller T-Shirt', 8.75, 'shirt', { clothing: 1 }],
  [505, 'WREN', 'Plush Wren', 9.5, 'wren'],
  [506, 'LANTERN', 'Camp Lantern', 12, 'lantern'],
  [507, 'HOODIE', 'Plum Hoodie', 21, 'hoodie', { clothing: 1 }],
  [508, 'PACK', 'Day Pack', 18.4, 'backpack'],
  [509, 'CAMP', 'Weekend at Camp Larkspur', 60, 'tent', { ...own, notes: 'Dates follow in May.' }],
  [511, 'PSTAR', 'Goal Getter Patch', 0.75, 'starPatch', patch(1)],
  [512, 'PBOOTH', 'Booth Crew Patch', 0.75, 'boothPatch', patch(2, 1)],
  [513, 'PSHARE', 'Cookie Share Patch', 0.75, 'heartPatch', patch(3, 5, 1)],
  [514, 'PGF', 'Gluten Free Patch', 0.75, 'leafPatch', patch(4, 6)],
  [515, 'PONLINE', 'Online Seller Patch', 0.75, 'parcelPatch', patch(5, 6)],
  [521, 'BAR50', '50+ Bar', 0.4, 'bar50', bar(50)],
  [522, 'BAR100', '100+ Bar', 0.4, 'bar100', bar(100)],
  [523, 'BAR200', '200+ Bar', 0.4, 'bar200', bar(200)],
  [531, 'BLANKET', 'Picnic Blanket', 16, 'blanket'],
  [532, 'BAR500', '500+ Bar', 0.4, 'bar500', bar(500)],
  [533, 'MOVIE', 'Movie Night Ticket', 7, undefined, { ...own, is_active: false }],
]
/** Of the maker's catalogue, but not chosen by the council. */
const passedOver = [531, 532]

const inSizes = (id: number, code: string, price: number, clothing: number): RewardPart => ({
  size_type_id: clothing,
  sizes: sizesByClothing[clothing]!.map(size =>
    ({ id: sizeId(id, size), type_id: size, sku_code: `${code}${size}`, ...(size > 7 && { price: price + 2 }) })),
})

export const records: Records = {
  recognitionItems: () => new Map(range.map(([id, code, name, price, drawing, { clothing, ...details } = {}]) => [id, {
    id,
    item_code: code,
    item_name: name,
    price,
    type_id: 1,
    notes: '',
    is_cumulative: false,
    is_active: true,
    is_vel_item: true,
    reward: clothing ? inSizes(id, code, price, clothing) : {},
    patch: {},
    achievement_bar: {},
    picture: drawing ? `data:image/svg+xml;base64,${btoa(itemPicture(drawing))}` : '',
    ...structuredClone(details),
  }])),
  chosenItems: () => range.map(([id]) => id).filter(id => !passedOver.includes(id)),
}

/** What the council has chosen or made, in its order. */
export const chosenItems = (council: Council) => council.chosenItems.map(id => council.recognitionItems.get(id)!)

/** What plans may use. */
export const offeredItems = (council: Council) => chosenItems(council).filter(item => item.is_active)

/** A copy of the item as it goes over the wire. `requestUrl` tells the host of its picture. */
export const itemEntry = ({ picture, ...item }: Item, requestUrl: string): RecognitionItem => ({
  ...structuredClone(item),
  type: itemKinds[item.type_id - 1],
  image_url: picture && new URL(`/webapi/content/images/recognition-items/${item.id}/${picture.length}`, requestUrl).href,
})
