/*
 * Checks the menus of all listed roles against the router built from both feature lists, so that
 * no entry points nowhere.
 */
import features from 'virtual:features'
import otherFeatures from 'virtual:otherFeatures'
import { expect, test } from 'vitest'
import { createState } from '@/app/state'
import type { MenuItem } from '@/services/sessionEntries'
import { menuFor } from './data/menu'

const roles = ['Girl', 'Troop', 'Service Unit', 'District', 'Cupboard', 'Delivery Agent', 'Council', 'Sales Rep', 'Admin'] as const
/**
 * Goes down through the children; a heading without a link gives an empty string, filtered out
 * later.
 */
const addresses = (items: MenuItem[] = []): string[] => items.flatMap(item => [item.href ?? '', ...addresses(item.children)])

test('every entry of every role\'s menu leads to a screen', () => {
  const router = createState([...features, ...otherFeatures])
  const entries = new Set(roles.flatMap(role => addresses(menuFor(role))).filter(href => href.startsWith('#')))
  // Without this, empty menus would pass the next check.
  expect(entries.size).toBeGreaterThan(20)
  expect([...entries].filter(href => !router.resolve(href.slice(1)).name)).toEqual([])
})
