/** Who stands above whom. Roles that aren't here stand beside the order and see everything. */
const rolesMap = { COUNCIL: 5, DISTRICT: 4, CUPBOARD: 4, SERVICE_UNIT: 2, TROOP: 1, GIRL: 0 }

export type RankedRole = keyof typeof rolesMap

/** Whether a role, by its name such as "Service Unit", is at least as high as another. */
export function isAtLeast(role: string | undefined, lowest: RankedRole): boolean {
  const rank = rolesMap[role?.toUpperCase().replace(' ', '_') as RankedRole] as number | undefined
  return rank === undefined || rank >= rolesMap[lowest]
}
