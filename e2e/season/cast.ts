export const troopNumber = '777'
export const ada = { firstName: 'Ada', lastName: 'Lund', email: 'ada@mail.example' }
/** Her mail goes to her caregiver. */
export const mira = { firstName: 'Mira', lastName: 'Sandoval', email: 'sandoval@mail.example', username: 'mira.sells' }
export const miraInFull = `${mira.firstName} ${mira.lastName}`
export const abe = { firstName: 'Abe', lastName: 'Hayes', email: 'abe@mail.example' }
/** What Ada and Mira choose when they register. */
export const password = 'trailmints7'
