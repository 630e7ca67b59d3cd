/*
 * Gives every role the same two entries, whatever name is passed.
 */
import type { MenuItem } from '@/services/sessionEntries'
import type { RoleName } from './model'

export function menuFor(_role: RoleName): MenuItem[] {
  return [
    { label: 'Home', href: '#/home' },
    { label: 'Resources', href: '/cms/resources/' },
  ]
}
