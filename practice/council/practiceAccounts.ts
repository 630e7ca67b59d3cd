/*
 * Lists the users one can sign in with, each with a name, a hint and a function that picks its
 * roles from a council. The list is built once, when the module loads, so it can't hold records
 * itself; it only says how to find them in whichever council is handed in. The functions return
 * the council's own record objects, not copies, so comparing them by identity works.
 */
import type { Council, Role } from './model'

export interface Account {
  username: string
  /** What one can try with it. */
  about: string
  firstName: string
  lastName: string
  /**
   * Partial, because an account gives only the role's name and the record it is about; the rest of
   * a role, such as its user, is not set here.
   */
  roles: (council: Council) => Partial<Role>[]
  /** False: has to choose a role first. */
  chosen?: boolean
  mayImpersonate?: boolean
}

/** The password of every user of the practice council. */
export const password = 'cookies'

/**
 * Maps keep insertion order, so this is the record added first. The `!` only quiets the type
 * checker: an empty map gives undefined, and `entityOf` would then name the role after the
 * council.
 */
const first = <T>(all: Map<number, T>): T => all.values().next().value!

/** The accounts to practise with, one for each role and some for special cases. */
export const accounts: Account[] = [
  {
    username: 'girl',
    about: 'A girl who sells',
    firstName: 'Zoë',
    lastName: 'O\'Leary',
    roles: council => [{ name: 'Girl', girl: first(council.girls) }],
  },
  {
    username: 'troop',
    about: 'A troop\'s volunteer',
    firstName: 'María',
    lastName: 'Núñez',
    roles: council => [{ name: 'Troop', troop: first(council.troops) }],
  },
  {
    username: 'serviceunit',
    about: 'A service unit\'s volunteer',
    firstName: 'Gwen',
    lastName: 'Whitefeather',
    roles: council => [{ name: 'Service Unit', unit: first(council.units) }],
  },
  {
    username: 'district',
    about: 'A district\'s volunteer',
    firstName: 'Omar',
    lastName: 'Haddad',
    roles: council => [{ name: 'District', district: first(council.districts) }],
  },
  {
    username: 'cupboard',
    about: 'Keeps a cupboard',
    firstName: 'Colleen',
    lastName: 'Brooks',
    // The second cupboard added, while the delivery account takes the first; undefined if there
    // are fewer than two.
    roles: council => [{ name: 'Cupboard', cupboard: [...council.cupboards.values()][1] }],
  },
  {
    username: 'delivery',
    about: 'Delivers for a master cupboard',
    firstName: 'Sven',
    lastName: 'Lindqvist',
    roles: council => [{ name: 'Delivery Agent', cupboard: first(council.cupboards) }],
  },
  { username: 'council', about: 'The council\'s staff', firstName: 'Denise', lastName: 'Okafor', roles: () => [{ name: 'Council' }] },
  {
    username: 'salesrep',
    about: 'The baker\'s sales representative',
    firstName: 'Marcus',
    lastName: 'Bennett',
    roles: () => [{ name: 'Sales Rep' }],
  },
  {
    username: 'admin',
    about: 'Administrator; may mimic others',
    firstName: 'Ingrid',
    lastName: 'Keller',
    roles: () => [{ name: 'Admin' }],
    mayImpersonate: true,
  },
  {
    username: 'mimic',
    about: 'The council\'s staff; may mimic others',
    firstName: 'Tomás',
    lastName: 'Ortiz',
    roles: () => [{ name: 'Council' }],
    mayImpersonate: true,
  },
  {
    username: 'several',
    about: 'Volunteers for a troop, a service unit and a cupboard',
    firstName: 'Keisha',
    lastName: 'Van der Berg',
    roles: council => [
      { name: 'Troop', troop: [...council.troops.values()][1] },
      { name: 'Service Unit', unit: first(council.units) },
      { name: 'Cupboard', cupboard: [...council.cupboards.values()][1] },
    ],
  },
  {
    username: 'many',
    about: 'Has 300 roles',
    firstName: 'Pat',
    lastName: 'Zimmerman',
    roles: (council) => {
      const troops = [...council.troops.values()].slice(0, 150).map((troop): Partial<Role> => ({ name: 'Troop', troop }))
      const girls = [...council.girls.values()].slice(0, 300).map((girl): Partial<Role> => ({ name: 'Girl', girl }))
      const cupboards = [...council.cupboards.values()].map((cupboard): Partial<Role> => ({ name: 'Cupboard', cupboard }))
      // The order decides who is cut off: with 150 troops and 10 cupboards, 140 girls still fit.
      // Smaller councils may give fewer than 300 roles.
      return [...troops, ...cupboards, ...girls].slice(0, 300)
    },
  },
  {
    username: 'norole',
    about: 'Has to choose a role first',
    firstName: 'Yolanda',
    lastName: 'Reyes',
    roles: council => [{ name: 'Troop', troop: first(council.troops) }, { name: 'District', district: first(council.districts) }],
    chosen: false,
  },
]
