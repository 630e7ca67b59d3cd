/*
 * Defines for each kind of upload how its file is read and how one line of it enters the council.
 * An importer joins a reader, the columns it needs, the columns that tell duplicates and a take
 * function. A line is refused by throwing BadLine, mostly through bad. In each take the checks
 * come before the records are changed, so a refused line leaves nothing half done; keep that order
 * when adding a check.
 */
import type { UploadCounts } from '@/components/office/uploads/fileUploadService'
import { toDay } from '@/services/tools/days'
import { toCents } from '@/services/tools/money'
import { levels } from '../../council/data/placeNames'
import { nextId } from '../../council/ids'
import type { Council, Girl, Person, Troop } from '../../council/model'
import { book, financeTypes, withdrawal } from '../financeRecords'
import { readUsDay, type Posted } from '../officeForms'
import { troopNumbered } from '../organisations'
import { readCsv, readSheet, readZip, type Line } from './readTables'

/** Thrown for a line that is not taken: why, and where it is counted. */
export class BadLine extends Error {
  constructor(reason: string, readonly count: keyof UploadCounts = 'OtherErrors') {
    super(reason)
  }
}

/**
 * The return type never lets a call stand after ?? or ||, where TypeScript then takes the value as
 * present.
 */
export function bad(reason: string, count?: keyof UploadCounts): never {
  throw new BadLine(reason, count)
}

export interface Importer {
  /** By this the latest upload of a kind is asked for. */
  typeId: number
  /**
   * Gives rows of cells, of which the first holds the headings.
   */
  read: (file: Buffer) => string[][]
  columns: string[]
  /** Two lines that agree in these are duplicates. */
  key: string[]
  /** Takes a line into the council. It may name a count besides that of the successes. */
  take: (council: Council, line: Line, upload: { query: Posted, file: Buffer }) => keyof UploadCounts | void
}

/**
 * Each product gets an entry of 0, so a new stock has a number for all of the council's products.
 */
const noStock = (council: Council) => Object.fromEntries(council.products.map(({ id }) => [id, 0]))
const troopOf = (council: Council, line: Line) => troopNumbered(council, line.Troop) ?? bad(`There is no troop ${line.Troop}.`)
/**
 * The || makes an empty cell count as missing, which ?? would let through.
 */
export const filled = (line: Line, column: string) => line[column] || bad(`${column} is missing.`)

/**
 * The names are read under a prefix, such as 'Leader First Name', but the email under the plain
 * heading 'Email'. The pattern asks for text, an @, and a dot with text on both sides, without
 * blanks.
 */
function personOf(line: Line, who: string): Person {
  const email = line.Email?.match(/^\S+@\S+\.\S+$/)?.[0] ?? bad('The email address is not valid.')
  return { firstName: filled(line, `${who} First Name`), lastName: filled(line, `${who} Last Name`), email, phone: '' }
}

/**
 * Mail goes out only if the query of the upload says notify=true.
 */
function notify(council: Council, { email }: Person, query: Posted, text: string) {
  if (query.notify === 'true') council.mail.push({ to: email, subject: 'Welcome to Biscova', text })
}

export const troopImporter: Importer = {
  typeId: 1,
  read: readCsv,
  columns: ['Troop', 'Service Unit', 'Level', 'Leader First Name', 'Leader Last Name', 'Email'],
  key: ['Troop'],
  take(council, line, { query }) {
    // The number stays text, so leading zeros are kept: '042' and '42' are two troops.
    const number = line.Troop?.match(/^\d+$/)?.[0] ?? bad('A troop\'s number has only digits.')
    if (troopNumbered(council, number)) bad(`Troop ${number} exists already.`, 'ExistsInBiscovaCount')
    const unit = [...council.units.values()].find(({ name }) => name === line['Service Unit'])
      ?? bad(`There is no service unit ${line['Service Unit']}.`)
    const level = levels.find(({ name }) => name === line.Level)?.id ?? bad(`There is no level ${line.Level}.`)
    const leader = personOf(line, 'Leader')
    const troop: Troop = { id: nextId(council.troops), number, level, unit, leader, girls: [], stock: noStock(council) }
    // The troop has to stand both in the council's map and in its unit's list: troopNumbered
    // searches the first, troopsIn the second.
    council.troops.set(troop.id, troop)
    unit.troops.push(troop)
    notify(council, troop.leader, query, `Troop ${number} takes part in the cookie sale.`)
  },
}

export const girlImporter: Importer = {
  typeId: 2,
  read: readCsv,
  columns: ['Troop', 'First Name', 'Last Name', 'Grade', 'Caregiver First Name', 'Caregiver Last Name', 'Email'],
  key: ['Troop', 'First Name', 'Last Name'],
  // A girl is known by her first and last name within the troop. A line for a known girl either
  // updates her or, if it brings no other grade or email, is refused as existing.
  take(council, line, { query }) {
    const troop = troopOf(council, line)
    const name = { firstName: filled(line, 'First Name'), lastName: filled(line, 'Last Name') }
    // The pattern takes 0 to 9 and 10 to 12; '13' and '07' are refused.
    const grade = Number(line.Grade?.match(/^(\d|1[0-2])$/)?.[0] ?? bad('The grade is a number from 0 to 12.'))
    const caregiver = personOf(line, 'Caregiver')
    const known = troop.girls.find(({ firstName, lastName }) => firstName === name.firstName && lastName === name.lastName)
    // Only grade and email are compared, so a line that differs merely in the caregiver's name
    // changes nothing.
    if (known?.grade === grade && known.caregiver.email === caregiver.email) bad('She is in the troop already.', 'ExistsInBiscovaCount')
    if (known) {
      // personOf gives an empty phone, so the known one is put back last; without that each update
      // would wipe it out.
      Object.assign(known, { grade, caregiver: { ...known.caregiver, ...caregiver, phone: known.caregiver.phone } })
      return 'GirlsUpdated'
    }
    const girl: Girl = { ...name, id: nextId(council.girls), nickName: '', grade, troop, caregiver, stock: noStock(council) }
    // As with troops, she goes into two places: the council's map and the troop's own list, in
    // which the next line looks for known girls.
    council.girls.set(girl.id, girl)
    troop.girls.push(girl)
    notify(council, caregiver, query, `${girl.firstName} takes part in the cookie sale.`)
    return 'GirlsAddedCount'
  },
}

/** A workbook keeps a date as the number of days since the end of 1899. */
export const readCellDay = (text = '') => (/^\d{5}$/.test(text) ? toDay(new Date(1899, 11, 30 + Number(text))) : readUsDay(text))

export const withdrawalImporter: Importer = {
  typeId: 6,
  read: readSheet,
  columns: ['Troop', 'Date', 'Amount', 'Reference'],
  key: ['Troop', 'Reference'],
  take(council, line, { query }) {
    const troop = troopOf(council, line)
    const reference = filled(line, 'Reference')
    const day = readCellDay(line.Date) ?? bad('The date is not valid.')
    const cents = toCents(line.Amount)
    if (cents <= 0) bad('The amount must be above $0.00.')
    // A reference is unique only within its troop: two troops may both book 'A1', but one troop
    // cannot do so twice, even from separate uploads.
    const isBooked = [...council.transactions.values()].some(entry => entry.troop === troop && entry.reference === reference)
    if (isBooked) bad(`${reference} is booked already.`, 'ExistsInBiscovaCount')
    const type = financeTypes.find(({ id }) => id === withdrawal)
    // The bank is chosen once for the whole upload, in its query, and not line by line.
    book(council, { troop, type, bankId: council.banks.get(Number(query.bankid))?.id, day, cents, reference })
  },
}

export const accountImporter: Importer = {
  typeId: 7,
  read: readSheet,
  columns: ['Troop', 'Routing Number', 'Account Number'],
  key: ['Troop'],
  take(council, line) {
    const routing = line['Routing Number']?.match(/^\d{9}$/)?.[0] ?? bad('A routing number has nine digits.')
    // An account the troop already has is replaced, so a later upload can correct an earlier one.
    // Both checks among the arguments run before the set.
    council.troopAccounts.set(troopOf(council, line).id, { routing, account: filled(line, 'Account Number') })
  },
}

/**
 * Only the last part of the path is tested, so 'pictures/a.png' is found as 'a.png' in whatever
 * folder it lies. The first match wins.
 */
const inFolder = (zip: Buffer, isMeant: (name: string) => boolean) =>
  [...readZip(zip)].find(([path]) => isMeant(path.split('/').at(-1)!))?.[1]

export const itemImporter: Importer = {
  typeId: 8,
  // Names that begin with a dot are passed over. The workbook's lines come from here, while take
  // goes back to the same zip for the images.
  read: zip => readSheet(inFolder(zip, name => /^[^.].*\.xlsx$/i.test(name)) ?? bad('It holds no .xlsx file')),
  columns: ['Code', 'Name', 'Price', 'Image'],
  key: ['Code'],
  take({ recognitionItems }, line, { file }) {
    const code = filled(line, 'Code')
    if ([...recognitionItems.values()].some(item => item.item_code === code)) bad(`${code} exists already.`, 'ExistsInBiscovaCount')
    // The ending decides the type of the data URL built below: 'PNG' gives image/png, 'jpg' and
    // 'jpeg' both give image/jpeg.
    const format = line.Image?.match(/\.(png|jpe?g)$/i)?.[1] ?? bad('The image must be a JPEG or PNG.')
    // The name must match exactly, upper and lower case included. The zip is unpacked anew for
    // each line, which counts with large files.
    const image = inFolder(file, name => name === line.Image) ?? bad(`${line.Image} is not in the folder.`)
    const id = nextId(recognitionItems)
    recognitionItems.set(id, {
      id,
      item_code: code,
      item_name: filled(line, 'Name'),
      price: toCents(filled(line, 'Price')) / 100,
      picture: `data:image/${/png/i.test(format) ? 'png' : 'jpeg'};base64,${image.toString('base64')}`,
      type_id: 1,
      notes: '',
      is_cumulative: false,
      is_active: true,
      is_vel_item: true,
      reward: {},
      patch: {},
      achievement_bar: {},
    })
  },
}
