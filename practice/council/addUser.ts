/*
 * Creates users and their roles and enters them in the council's maps, by id and by name. A user
 * links to its roles and each role back to its user, so roles should be added through addRole.
 */
import type { Council, Person, Role, User } from './model'
import { password } from './practiceAccounts'

/** Adds a user who may act in these roles, at first in the first of them. */
export function addUser(council: Council, username: string, person: Person, roles: Partial<Role>[], more: Partial<User> = {}) {
  // The size gives the next id as long as nobody was removed. If 100001 to 100003 existed and the
  // first is gone, the guess 100003 is taken and the loop moves on to 100004.
  let id = 100_001 + council.users.size
  while (council.users.has(id)) id++
  const user: User = { ...person, id, username, password, active: true, roles: [], council, mayImpersonate: false, ...more }
  for (const role of roles) addRole(council, user, role)
  // Asks whether the key is there, not whether it has a value: passing role: undefined makes a
  // user who has not chosen a role yet.
  if (!('role' in more)) user.role = user.roles[0]
  council.users.set(user.id, user)
  // The key is in lower case, so a lookup by name must use lower case too.
  council.usersByName.set(username.toLowerCase(), user)
  return user
}

export function addRole(council: Council, user: User, role: Partial<Role>) {
  let id = 500_001 + council.roles.size
  while (council.roles.has(id)) id++
  // A role without a name becomes 'Council'. id and user come last, so the given role can't
  // replace them.
  const full = { name: 'Council', ...role, id, user } as Role
  user.roles.push(full)
  council.roles.set(id, full)
}
