/*
 * Builds a whole council in memory: districts with cupboards and a station, service units, troops,
 * girls, and the users who can sign in. settle lays out the places and people, enrol gives them
 * accounts, and then the record files and the balance book add to what is there. Each of the two
 * functions draws from its own seeded generator, so a new draw in the middle shifts all later
 * values of that function but not those of the other.
 */
import { balanceBook } from '../orders/balanceBook'
import { addUser } from './addUser'
import { accounts } from './practiceAccounts'
import { districtNames, levels, streets, towns, unitNames, type Address } from './data/placeNames'
import { girlNames, grownUpNames, lastNames } from './data/people'
import { createProducts } from './data/productRange'
import type { Council, CouncilCore, Cupboard, District, Girl, Packages, Person, Role, ServiceUnit, Troop, User } from './model'
import { firstSlots, newStation } from './openingHours'
import { seeded } from './random'
import { addRecords, type RecordsFile } from './records'
import { usualRights } from './rights'

export interface CouncilOptions {
  size?: 'small' | 'large'
  /** The day on which it is; without it, today. */
  now?: Date
}

/**
 * Vite looks for these files when it builds, so a new file whose name ends in Records.ts is picked
 * up without an import here. eager gives the loaded modules rather than functions that load them.
 */
const recordFiles = Object.values(import.meta.glob<RecordsFile>('../**/*Records.ts', { eager: true }))

/**
 * Each number counts per parent: small makes 2 × 3 × 4 = 24 troops and 288 girls, large 5000
 * troops and 60,000 girls.
 */
const sizes = {
  small: { districts: 2, units: 3, troops: 4, girls: 12 },
  large: { districts: 10, units: 10, troops: 50, girls: 12 },
}

/** A council in the middle of its cookie sale: the same one at every start. */
export function createCouncil({ size = 'small', now }: CouncilOptions = {}): Council {
  const core: CouncilCore = {
    id: 1,
    name: 'Silver Creek Council',
    timeZone: 'Mountain Time',
    // With a given day the clock stands still; without one it is read anew at each call.
    now: () => now ?? new Date(),
    products: createProducts(),
    districts: new Map(),
    units: new Map(),
    troops: new Map(),
    girls: new Map(),
    cupboards: new Map(),
    stations: new Map(),
    users: new Map(),
    usersByName: new Map(),
    roles: new Map(),
    roleRights: { ...usualRights },
    mail: [],
  }
  // The cast runs ahead of the facts: core has no booths or reservations yet, so settle and enrol
  // must keep to the fields set above.
  const council = core as Council
  // The order counts: enrol gives roles to the troops and girls that settle has made.
  settle(council, sizes[size])
  enrol(council)
  addRecords(council, recordFiles)
  balanceBook(council)
  return council
}

function settle(council: Council, size: typeof sizes.small) {
  const { int, pick } = seeded(59011)
  // Returns the same object that it stores, so later changes to it, such as pushing troops, reach
  // the council.
  const add = <T extends { id: number }>(all: Map<number, T>, record: T) => {
    all.set(record.id, record)
    return record
  }
  // A missing last name is drawn before the first name, as default values are worked out first.
  const person = (lastName: string = pick(lastNames)): Person => {
    const firstName = pick(grownUpNames)
    return { firstName, lastName, email: `${mailName(firstName)}.${mailName(lastName)}@mail.example`, phone: `406555${int(1000, 9999)}` }
  }
  const address = (): Address => {
    const { name: city, ...place } = pick(towns)
    return { street: `${int(2, 980)} ${pick(streets)}`, city, state: 'MT', ...place }
  }
  // Starts every product at 0, so each stock has a number for every id, also for donations and for
  // products not in the sale, which never get packages.
  const nothing: Packages = Object.fromEntries(council.products.map(({ id }) => [id, 0]))
  const stocked = council.products.filter(({ donation, inSale }) => inSale && !donation)
  const stock = (most: number) => {
    // A copy, or all stocks would share and overwrite the same numbers.
    const packages = { ...nothing }
    for (const { id } of stocked) packages[id] = int(0, most)
    return packages
  }

  const addDistrict = (place: number) => {
    const district: District = add(council.districts, { id: 11 + place, name: districtNames[place]!, units: [] })
    const addCupboard = (id: number, name: string, most: number, master?: Cupboard) => add(council.cupboards, {
      id, name: `${district.name} ${name}`, master, district, address: address(), manager: person(), stock: stock(most),
      slots: firstSlots(council), units: new Set<number>(),
    })
    // Each district has ten ids to itself and uses four: the first has its warehouse at 501 and
    // the others at 502 to 504, the second starts at 511.
    const master = addCupboard(501 + place * 10, 'Warehouse', 9000)
    for (const [i, name] of ['Fire Hall', 'Library', 'Grange'].entries()) addCupboard(master.id + i + 1, name, 900, master)
    // The manager is copied, so a change at the station leaves the warehouse's manager alone.
    const station = { id: 801 + place, name: `${district.name} Fairground`, address: address(), manager: { ...master.manager } }
    add(council.stations, { ...newStation(council), ...station, cupboards: new Set([master.id]) })
    return district
  }

  const addUnit = (district: District) => {
    const place = council.units.size
    // Units are counted across all districts, so once the names run out they start again with "
    // 2", and no two units share a name unless the list itself repeats one.
    const round = Math.floor(place / unitNames.length)
    const name = unitNames[place % unitNames.length]! + (round ? ` ${round + 1}` : '')
    const unit: ServiceUnit = add(council.units, { id: 101 + place, name, district, troops: [] })
    district.units.push(unit)
    return unit
  }

  const addTroop = (unit: ServiceUnit) => {
    const id = 1001 + council.troops.size
    const troop: Troop = add(council.troops, {
      id, number: String(id + 39_000), level: pick(levels).id, unit, leader: person(), girls: [], stock: stock(150),
      soldLastSeason: true,
    })
    unit.troops.push(troop)
    return troop
  }

  const addGirl = (troop: Troop) => {
    const lastName = pick(lastNames)
    const firstName = pick(girlNames)
    // The level's id is its place in the list plus 1, hence the - 1 to find its grades. About one
    // girl in six gets a nickname, the first three letters of her name, and about one caregiver in
    // five has a last name drawn separately from hers.
    const girl: Girl = add(council.girls, {
      id: 10_001 + council.girls.size,
      firstName,
      lastName,
      nickName: int(1, 6) === 1 ? firstName.slice(0, 3) : '',
      grade: pick(levels[troop.level - 1]!.grades),
      troop,
      caregiver: person(int(1, 5) === 1 ? undefined : lastName),
      stock: stock(20),
    })
    troop.girls.push(girl)
  }

  // addDistrict must come first, because each new unit is linked to the station and to all four
  // cupboards of its district. 801 + d is the id that addDistrict gave the station.
  for (let d = 0; d < size.districts; d++) {
    const district = addDistrict(d)
    for (let u = 0; u < size.units; u++) {
      const unit = addUnit(district)
      council.stations.get(801 + d)!.units.add(unit.id)
      for (const cupboard of council.cupboards.values()) if (cupboard.district === district) cupboard.units.add(unit.id)
      for (let t = 0; t < size.troops; t++) {
        const troop = addTroop(unit)
        for (let g = 0; g < size.girls; g++) addGirl(troop)
      }
    }
  }
}

/** Gives the council its users: the accounts to practise with first, then those of volunteers and girls. */
function enrol(council: Council) {
  // Every 25th user is inactive: with 24 users there, 24 % 25 is 24 and the next one can't be
  // active unless more says so.
  const add = (username: string, person: Person, roles: Partial<Role>[], more: Partial<User> = {}) =>
    addUser(council, username, person, roles, { active: council.users.size % 25 !== 24, ...more })

  for (const { username, firstName, lastName, roles, chosen = true, mayImpersonate = false } of accounts) {
    const person = { firstName, lastName, email: `${username}@silvercreek.example`, phone: '4065550100' }
    const own = roles(council)
    // The girl behind a practice account takes over its name, so that both show the same person.
    if (own[0]?.girl) Object.assign(own[0].girl, { firstName, lastName, nickName: '' })
    // For an account that has not chosen a role the key is passed with undefined, which addUser
    // tells apart from a missing key.
    add(username, person, own, { mayImpersonate, ...(!chosen && { role: undefined }) })
  }

  /** Some have forgotten their password. */
  const enlist = (...user: Parameters<typeof add>) => {
    const added = add(...user)
    // The first id that can match is 100040. The practice accounts don't come through here, so
    // they are never locked.
    added.locked = added.id % 40 === 0
  }
  const { int, pick } = seeded(100_001)
  /** Of two with the same name, the second gets a number: "nora.chen41@mail.example" */
  const free = (name: string) => (council.usersByName.has(name) ? name.replace(/(?=@|$)/, String(council.users.size)) : name)
  // Each troop gets two users with the same role, its leader and a second volunteer. Only the
  // username gets a number when it is taken; the e-mail address stays as it was.
  for (const troop of council.troops.values()) {
    const second = { firstName: pick(grownUpNames), lastName: pick(lastNames) }
    const email = `${mailName(second.firstName)}.${mailName(second.lastName)}@mail.example`
    enlist(free(troop.leader.email), troop.leader, [{ name: 'Troop', troop }])
    enlist(free(email), { ...second, email, phone: `406555${int(1000, 9999)}` }, [{ name: 'Troop', troop }])
  }
  for (const girl of council.girls.values()) {
    // Only girls whose id divides by 6 get an account: 10002, 10008 and so on, 48 of the 288 in a
    // small council.
    if (girl.id % 6) continue
    const name = free(`${mailName(girl.firstName)}${mailName(girl.lastName).slice(0, 3)}`)
    // Mail for a girl goes to her caregiver's address.
    enlist(name, { firstName: girl.firstName, lastName: girl.lastName, email: girl.caregiver.email, phone: '' }, [{ name: 'Girl', girl }])
  }
}

/**
 * Remembers results across councils, which works because the same name always gives the same text.
 */
const mailNames = new Map<string, string>()

/** "D'Angelo" → "dangelo", "Núñez" → "nunez" */
function mailName(name: string) {
  const known = mailNames.get(name)
  if (known) return known
  // NFD splits "ñ" into "n" and its accent, and the last step drops the accent with everything
  // else that isn't a letter. "ø" doesn't split, so it is replaced by hand, or it would vanish.
  // Lower case has to come before both replacements, as they know only small letters.
  const plain = name.normalize('NFD').toLowerCase().replace(/ø/g, 'o').replace(/[^a-z]/g, '')
  mailNames.set(name, plain)
  return plain
}
