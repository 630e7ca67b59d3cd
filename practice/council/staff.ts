import type { Role, RoleName } from './model'

/** The roles that run the sale for the whole council. */
export const staff: RoleName[] = ['Council', 'Admin']

export const isStaff = ({ name }: Pick<Role, 'name'>) => staff.includes(name)
