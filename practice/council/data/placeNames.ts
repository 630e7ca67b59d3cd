/**
 * Holds fixed tables of places and of choices, from towns and streets to age levels, time zones
 * and states, together with the shape of an address. A town has its zip and coordinates under the
 * same names as an address does, while its name belongs in the city. The one lookup, townCalled,
 * compares names exactly and always finds a town.
 */
export interface Address {
  street: string
  city: string
  state: string
  zip: string
  latitude: number
  longitude: number
}

/**
 * The order matters: the first town is also the answer for a name that is missing or spelled
 * differently. "cedar bluff" in small letters matches nothing and gives Silver Creek with zip
 * 59011.
 */
export const towns = [
  { name: 'Silver Creek', zip: '59011', latitude: 45.78, longitude: -108.5 },
  { name: 'Cedar Bluff', zip: '59014', latitude: 45.67, longitude: -108.77 },
  { name: 'Harrow Falls', zip: '59022', latitude: 45.52, longitude: -108.31 },
  { name: 'Juniper Mills', zip: '59028', latitude: 45.91, longitude: -108.12 },
  { name: 'Port Lindell', zip: '59035', latitude: 46.05, longitude: -108.62 },
  { name: 'Marrow Bay', zip: '59041', latitude: 46.14, longitude: -108.94 },
] as const

/** A town that isn't known counts as the first. */
export const townCalled = (name?: string | null) => towns.find(town => town.name === name) ?? towns[0]

/**
 * Without house numbers, so an entry is only a part of a full street address.
 */
export const streets = [
  'Alder Street', 'Baker Lane', 'Bridge Road', 'Cemetery Hill Road', 'Depot Street', 'Elm Avenue', 'Fairground Road',
  'Gristmill Lane', 'Heron Way', 'Lincoln Avenue', 'Main Street', 'Orchard Road', 'Quarry Road', 'School Street', 'Sycamore Drive',
] as const

/**
 * Not a constant tuple like the streets but a plain string[], and all importers share it. Sort or
 * change a copy, not this array.
 */
export const districtNames = [
  'North Fork', 'South Prairie', 'Lakeshore', 'High Plains', 'Riverbend',
  'Eastgate', 'Granite Hills', 'Westmoor', 'Old Town', 'Timberline',
]

/**
 * No name here is also a district's, so the two can't be confused in a list.
 */
export const unitNames = [
  'Cedar Ridge', 'Willow Bend', 'Stony Brook', 'Prairie Rose', 'Lantern Hill',
  'Meadowlark', 'Blue Heron', 'Pinecone', 'Fox Hollow', 'Copper Kettle',
]

/** The age levels of troops, youngest first; a girl's grade in school decides hers. */
export const levels = [
  { id: 1, name: 'Wrens', grades: [0, 1] },
  { id: 2, name: 'Finches', grades: [2, 3] },
  { id: 3, name: 'Robins', grades: [4, 5] },
  { id: 4, name: 'Kestrels', grades: [6, 7, 8] },
  { id: 5, name: 'Herons', grades: [9, 10] },
  { id: 6, name: 'Falcons', grades: [11, 12] },
] as const

/**
 * The values are Windows ids, not IANA names, so Intl doesn't accept them. Arizona has its own
 * because it keeps standard time all year.
 */
export const timeZones = [
  { value: 'Eastern Standard Time', text: 'Eastern Time' },
  { value: 'Central Standard Time', text: 'Central Time' },
  { value: 'Mountain Standard Time', text: 'Mountain Time' },
  { value: 'US Mountain Standard Time', text: 'Arizona' },
  { value: 'Pacific Standard Time', text: 'Pacific Time' },
  { value: 'Alaskan Standard Time', text: 'Alaska' },
  { value: 'Hawaiian Standard Time', text: 'Hawaii' },
]

/**
 * Object.entries keeps the order in which these keys are written. They are sorted by the state's
 * name, not by its code, which is why IN stands before IA.
 */
export const states = Object.entries({
  AL: 'Alabama', AK: 'Alaska', AZ: 'Arizona', AR: 'Arkansas', CA: 'California', CO: 'Colorado', CT: 'Connecticut', DE: 'Delaware',
  DC: 'District of Columbia', FL: 'Florida', GA: 'Georgia', HI: 'Hawaii', ID: 'Idaho', IL: 'Illinois', IN: 'Indiana', IA: 'Iowa',
  KS: 'Kansas', KY: 'Kentucky', LA: 'Louisiana', ME: 'Maine', MD: 'Maryland', MA: 'Massachusetts', MI: 'Michigan', MN: 'Minnesota',
  MS: 'Mississippi', MO: 'Missouri', MT: 'Montana', NE: 'Nebraska', NV: 'Nevada', NH: 'New Hampshire', NJ: 'New Jersey',
  NM: 'New Mexico', NY: 'New York', NC: 'North Carolina', ND: 'North Dakota', OH: 'Ohio', OK: 'Oklahoma', OR: 'Oregon',
  PA: 'Pennsylvania', RI: 'Rhode Island', SC: 'South Carolina', SD: 'South Dakota', TN: 'Tennessee', TX: 'Texas', UT: 'Utah',
  VT: 'Vermont', VA: 'Virginia', WA: 'Washington', WV: 'West Virginia', WI: 'Wisconsin', WY: 'Wyoming',
}).map(([value, text]) => ({ value, text }))
