/*
 * Turns a product of the range into the entry that the app's session expects.
 */
import type { CookieEntry } from '@/services/session/sessionEntries'
import type { Product } from './data/productRange'

/**
 * Fits straight into map: the index counts from 0, the sequence from 1. A product without a
 * picture of its own gets the drawing named after its code in lower case.
 */
export const cookieEntry = (product: Product, i: number): CookieEntry => ({
  id: product.id,
  name: product.name,
  foot_note: product.footNote,
  sequence: i + 1,
  short_name: product.code,
  image: product.picture ?? `/webapi/content/images/cookies/${product.code.toLowerCase()}.svg`,
  color: product.color,
  unit_cost: product.price,
  packages_per_case: product.packagesPerCase,
  nutrition_info: product.nutrition,
  available_online: product.online,
  available_for_initial_order: product.initial,
  available_for_planned_order: product.planned,
  available_for_restock_order: product.restock,
  active: true,
  cookie_share: product.donation,
})
