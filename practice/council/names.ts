import type { Council, Girl, Role, RoleName, Troop } from './model'

export const troopName = ({ number }: Troop) => `Troop ${number}`
export const girlName = ({ firstName, lastName }: Pick<Girl, 'firstName' | 'lastName'>) => `${firstName} ${lastName}`

/** What a role is about: its girl, troop or cupboard, its part of the council, or all of it. */
export function entityOf(council: Council, { girl, troop, cupboard, unit, district }: Role): { id: number, name: string } {
  if (girl) return { id: girl.id, name: girlName(girl) }
  if (troop) return { id: troop.id, name: troopName(troop) }
  return cupboard ?? unit ?? district ?? council
}

const endings: Partial<Record<RoleName, string>> = {
  'Service Unit': ' Service Unit',
  'District': ' District',
  'Cupboard': ' Cupboard',
  'Delivery Agent': ' Deliveries',
  'Sales Rep': ' Sales Rep',
  'Admin': ' Administrator',
}

/** "Troop 40001", "Cedar Ridge Service Unit" */
export const describe = (council: Council, role: Role) => entityOf(council, role).name + (endings[role.name] ?? '')
