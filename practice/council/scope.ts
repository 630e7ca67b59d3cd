import type { Council, Cupboard, Girl, Role, Troop } from './model'

/** The troops that a role has to do with. */
export function troopsOf(council: Council, { name, girl, troop, unit, district, cupboard }: Role): Troop[] {
  if (girl ?? troop) return [(girl?.troop ?? troop)!]
  if (unit) return unit.troops
  const area = district ?? cupboard?.district
  if (area) return area.units.flatMap(({ troops }) => troops)
  return name === 'Girl' || name === 'Troop' ? [] : [...council.troops.values()]
}

/** The girls whose records a role may see: a girl only her own. */
export const girlsOf = (council: Council, role: Role): Girl[] =>
  (role.girl ? [role.girl] : troopsOf(council, role).flatMap(({ girls }) => girls))

/** The cupboards that a role keeps or gets its cookies from. */
export function cupboardsOf(council: Council, role: Role): Cupboard[] {
  const all = [...council.cupboards.values()]
  if (role.cupboard) return all.filter(cupboard => cupboard === role.cupboard || cupboard.master === role.cupboard)
  const area = role.district ?? role.unit?.district ?? (role.troop ?? role.girl?.troop)?.unit.district
  return area ? all.filter(({ district }) => district === area) : all
}
