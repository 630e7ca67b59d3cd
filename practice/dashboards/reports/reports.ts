/*
 * Defines the reports themselves: what each is called, which parameters it asks for and how it
 * turns criteria into rows. The criteria have already narrowed the troops and cupboards, so a
 * report starts from those lists, applies its own further filters and formats its cells. Amounts
 * stay in cents until showCents makes them text. reportsFor picks the list of the season and hides
 * from a cupboard what isn't marked for it.
 */
import type { ReportParameter } from '@/components/dashboards/reports/runner/runnerService'
import { showDay, toDay } from '@/services/tools/days'
import { showCents } from '@/services/tools/money'
import type { Role } from '../../council/model'
import { girlName } from '../../council/names'
import { nameOf } from '../../orders/order'
import { countOf } from '../../orders/packageCounts'
import { accountOfGirl, accountOfTroop } from '../accounts'
import { lastSeasonOf } from '../lastSeason'
import { orderTypes, parameters, type Criteria } from './criteria'

/**
 * One row, with its cells in the order of the report's headings; nothing checks that the two
 * agree, so change them together.
 */
export type Line = (string | number)[]

export interface Report {
  /**
   * Reports are looked up by this number within one season's list, so it must be unique there.
   */
  id: number
  /**
   * A key of groups below.
   */
  group: number
  name: string
  about: string
  parameters: ReportParameter[]
  isLongRunning?: boolean
  /**
   * Leaving this out hides the report from cupboard roles.
   */
  forCupboards?: boolean
  headings: string[]
  /**
   * Called anew for each display or order, so the rows show the figures of that moment.
   */
  lines(criteria: Criteria): Line[]
}

export const groups: Record<number, string> = { 1: 'Finance', 2: 'Orders and Inventory', 3: 'Sales', 8: 'Exports' }

/**
 * These are descriptions of parameters. Inside the lines functions below, the name troop means a
 * troop's record instead.
 */
const { council, district, unit, troop } = parameters
const downToTroop = [council, district, unit, troop]

const thisSeason: Report[] = [
  {
    id: 51,
    group: 1,
    name: 'Troop Balance Summary',
    about: 'What each troop has sold, keeps, has paid and still owes.',
    parameters: [...downToTroop, parameters.paidUntil],
    isLongRunning: true,
    headings: ['Troop', 'Total Sales', 'Troop Proceeds', 'Collected', 'Balance Due'],
    lines: criteria => criteria.troops.map((troop) => {
      // An empty field stays an empty text, because a Date made from it would be invalid.
      // Otherwise the date is turned into the day form that accountOfTroop takes.
      const until = criteria.text('paidUntil') && toDay(new Date(criteria.text('paidUntil')))
      const { totalSales, troopProceeds, collected, balanceDue } = accountOfTroop(criteria.council, troop, until)
      return [troop.number, ...[totalSales, troopProceeds, collected, balanceDue].map(showCents)]
    }),
  },
  {
    id: 128,
    group: 1,
    name: 'Girl Balance Summary',
    about: 'What each girl owes her troop, and what she has paid.',
    parameters: [
      council, district, unit, { ...troop, Interactive: true, Required: true }, parameters.girls, parameters.girlName, parameters.onlyOwing,
    ],
    headings: ['Troop', 'Girl', 'Owed', 'Paid', 'Balance Due'],
    // The girls are narrowed by choice and name before their accounts are worked out, which saves
    // work for those left out. An empty name is part of every name, so it admits all. With
    // onlyOwing filled in, a girl who owes 6000 cents and paid 4500 stays, with 1500 due, while
    // one who paid all 6000 is dropped.
    lines: criteria => criteria.troops.flatMap(({ girls }) => girls)
      .filter(girl => criteria.admits('girls', girl.id) && girlName(girl).toLowerCase().includes(criteria.text('girlName').toLowerCase()))
      .map(girl => ({ girl, ...accountOfGirl(criteria.council, girl) }))
      .filter(({ owed, paid }) => !criteria.text('onlyOwing') || owed > paid)
      .map(({ girl, owed, paid }) => [girl.troop.number, girlName(girl), ...[owed, paid, owed - paid].map(showCents)]),
  },
  {
    id: 60,
    group: 2,
    name: 'Cupboard Inventory',
    about: 'What each cupboard holds of each cookie.',
    parameters: [council, parameters.cupboard, parameters.measure],
    forCupboards: true,
    headings: ['Cupboard', 'Cookie', 'On Hand'],
    // Cookies with no stock, or none recorded, get no row. Measure 1 shows whole cases and drops
    // the rest: 30 packages at 12 to a case show as 2. Otherwise the division is by 1 and the
    // packages are shown as they are.
    lines: criteria => criteria.cupboards.flatMap(({ name, stock }) =>
      criteria.council.products.filter(({ id }) => stock[id]).map(product =>
        [name, product.name, Math.floor(stock[product.id]! / (criteria.text('measure') === '1' ? product.packagesPerCase : 1))])),
  },
  {
    id: 61,
    group: 2,
    name: 'Troop Orders',
    about: 'The orders and transfers of troops and their girls.',
    parameters: [...downToTroop, parameters.orderType],
    headings: ['Order', 'Date', 'Type', 'From', 'To', 'Packages'],
    // The Set lists an order once even if it is found for two of the chosen troops; this works
    // because both lists hold the same order object. The choices of orderType count from 1, so the
    // first entry of orderTypes is choice 1.
    lines: criteria => [...new Set(criteria.troops.flatMap(troop => criteria.council.orders.ofTroop(troop)))]
      .filter(({ type }) => criteria.admits('orderType', orderTypes.indexOf(type) + 1))
      .map(({ number, created, type, from, to, packages }) =>
        [number, showDay(created), type, from ? nameOf(from) : '', to ? nameOf(to) : '', countOf(packages)]),
  },
  {
    id: 90,
    group: 8,
    name: 'Troop Contacts',
    about: 'The leader of each troop, for a spreadsheet.',
    parameters: downToTroop,
    headings: ['Service Unit', 'Troop', 'Leader', 'Email', 'Phone'],
    // Gives one row for each troop, even where two troops share a leader.
    lines: ({ troops }) => troops.map(({ unit, number, leader }) => [unit.name, number, girlName(leader), leader.email, leader.phone]),
  },
]

/**
 * The archive's list, searched apart from the one above. Its reports read last season's records
 * and not the current accounts.
 */
const lastSeason: Report[] = [{
  id: 70,
  group: 3,
  name: 'Troop Sales',
  about: 'The packages that each troop has sold.',
  parameters: downToTroop,
  isLongRunning: true,
  headings: ['Troop', 'Girls Selling', 'From Inventory', 'Shipped', 'Cookie Share'],
  lines: criteria => criteria.troops.map((troop) => {
    // Here selling is already a number of girls, while the other three are packages by cookie and
    // still have to be counted.
    const { selling, sold, shipped, shared } = lastSeasonOf(criteria.council, troop)
    return [troop.number, selling, ...[sold, shipped, shared].map(countOf)]
  }),
}]

/** A cupboard's people see nothing of the troops' business. */
export const reportsFor = (role: Role, isArchive: boolean) =>
  (isArchive ? lastSeason : thisSeason).filter(report => !role.cupboard || report.forCupboards)
