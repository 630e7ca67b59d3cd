import type { Role, RoleName } from './model'

/** What one can be in each role; the first unless the office says otherwise. */
export const positions: Record<RoleName, string[]> = {
  'Girl': ['Girl'],
  'Troop': ['Troop Cookie Manager', 'Troop Leader', 'Troop Helper'],
  'Service Unit': ['Service Unit Cookie Manager', 'Service Unit Helper'],
  'District': ['District Cookie Manager', 'District Helper'],
  'Cupboard': ['Cupboard Manager', 'Cupboard Helper'],
  'Delivery Agent': ['Delivery Agent'],
  'Council': ['Product Sales Staff', 'Customer Care'],
  'Sales Rep': ['Sales Rep'],
  'Admin': ['Admin'],
}

export const positionOf = ({ name, position }: Role) => position ?? positions[name][0]!
