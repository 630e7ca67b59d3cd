/*
 * Keeps the catalogue of recognition items, in which the maker's items and the council's own lie
 * in one map, told apart by is_vel_item. The role decides which of them a user manages and how far
 * a change reaches. The council's choice is a separate list of ids, chosenItems, which saving and
 * deleting keep in step with the map.
 */
import type { RecognitionItem } from '@/widgets/recognitionItems/recognitionItem'
import type { Council, Role } from '../council/model'
import { found, invalid, mayNot, refuse } from '../server/guard'
import { sizeId, type Item } from './itemRecords'

const isAdmin = (role: Role) => role.name === 'Admin'

/** The maker's catalogue is the administrator's alone. */
export const isLocked = (role: Role, item: Item) => Boolean(item.is_vel_item) && !isAdmin(role)

export const mayChange = (role: Role, item: Item) => (isLocked(role, item) ? mayNot() : item)

/** The administrator keeps the maker's catalogue; the council its own items and those that it has chosen. */
export const managedItems = (council: Council, role: Role) => [...council.recognitionItems.values()].filter(item =>
  (isAdmin(role) ? item.is_vel_item : !item.is_vel_item || council.chosenItems.includes(item.id)))

export function chooseItems(council: Council, ids: number[]) {
  if (new Set(ids).size < ids.length) refuse('An item can be selected only once.')
  // The ids are all looked up before the list is replaced, and their order is kept.
  council.chosenItems = ids.map(id => found(council.recognitionItems.get(Number(id))).id)
}

/** For the council, one of the maker's items only leaves its choice. */
export function deleteItem(council: Council, role: Role, item: Item) {
  // Comes off the choice in either case, so that the list holds no id of a deleted item.
  council.chosenItems = council.chosenItems.filter(id => id !== item.id)
  if (!isLocked(role, item)) council.recognitionItems.delete(item.id)
}

/** Stores a new item, or the changes of a known one. */
export function saveItem(council: Council, role: Role, sent: Omit<RecognitionItem, 'id'>, known?: Item): Item {
  const { item_name, item_code, is_cumulative, image, reward } = sent
  const patch = sent.patch ?? {}
  // A council can set just these two fields on a maker's item; whatever else was sent is dropped,
  // and the checks below don't apply.
  if (known && isLocked(role, known)) return Object.assign(known, { is_cumulative, patch })

  const all = council.recognitionItems
  if (!item_name?.trim()) invalid('Item Name is required')
  if (!/^[a-z\d]{1,12}$/i.test(item_code)) invalid('An item code has up to 12 letters and digits')
  // An empty picture passes, and removes the stored one further down; a missing picture keeps it.
  if (image && !image.startsWith('data:image/')) invalid('This picture can\'t be used')
  // Codes are compared without regard to case: ab12 is taken if AB12 exists.
  const isTaken = [...all.values()].some(item => item !== known && item.item_code.toUpperCase() === item_code.toUpperCase())
  if (isTaken) refuse(`There is an item with the code ${item_code} already.`)

  // New ids begin at 601, or follow the highest one: after 640 comes 641.
  const id = known?.id ?? Math.max(600, ...all.keys()) + 1
  const sizes = reward?.sizes?.map(size => ({ ...size, id: sizeId(id, size.type_id) }))
  // The known item is spread first, so its type, its active state and its owner outlast the save.
  // An empty price is stored as null, and sizes are dropped when no size type was chosen.
  const item: Item = {
    ...known ?? { id, type_id: sent.type_id, is_active: true, is_vel_item: isAdmin(role) },
    item_name,
    item_code,
    is_cumulative,
    price: sent.price === '' ? null : sent.price,
    notes: sent.notes,
    reward: reward?.size_type_id ? { size_type_id: reward.size_type_id, sizes } : {},
    patch,
    achievement_bar: sent.achievement_bar ?? {},
    picture: image ?? known?.picture ?? '',
  }
  // An item that the council creates is chosen at once; the administrator's wait for the council
  // to choose them.
  if (!known && !isAdmin(role)) council.chosenItems.push(id)
  all.set(id, item)
  return item
}
