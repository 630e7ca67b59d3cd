/*
 * Gathers the addresses from the menus of all roles and asks the app's router for a named route
 * for each that starts with "#".
 */
import { expect, test } from 'vitest'
import publicFeatures from '@/app/publicFeatures'
import signedInFeatures from '@/app/signedInFeatures'
import { createState } from '@/app/state'
import type { MenuItem } from '@/services/session/sessionEntries'
import { menuFor } from './menu'

/**
 * Written out by hand: a role missing here has its menu left unchecked.
 */
const roles = ['Girl', 'Troop', 'Service Unit', 'District', 'Cupboard', 'Delivery Agent', 'Council', 'Sales Rep', 'Admin'] as const
/**
 * A group has no address and yields an empty string, which the "#" filter drops.
 */
const addresses = (items: MenuItem[] = []): string[] => items.flatMap(item => [item.href ?? '', ...addresses(item.children)])

test('every entry of every role\'s menu leads to a screen', () => {
  const router = createState([...publicFeatures, ...signedInFeatures])
  const entries = new Set(roles.flatMap(role => addresses(menuFor(role))).filter(href => href.startsWith('#')))
  // Keeps the next check from passing merely because nothing was collected.
  expect(entries.size).toBeGreaterThan(20)
  expect([...entries].filter(href => !router.resolve(href.slice(1)).name)).toEqual([])
})
