/*
 * Gives a council its settings and its ways of selling online. `records` holds a maker for each
 * name; `addRecords` runs it when the name is first read and keeps the result on the council. The
 * module declaration tells the type checker about the same names, so the two have to change
 * together.
 */
import type { CouncilPreferencesEntry } from '@/services/session/sessionEntries'
import { day as dayOf } from './dates'
import type { Council } from './model'
import type { Records } from './records'

/**
 * Makes fields required at every depth: `-?` drops the question mark, and NonNullable strips
 * undefined from an optional object before going down into it. A string or boolean field keeps its
 * plain type.
 */
type Whole<T> = { [Name in keyof T]-?: T[Name] extends object | undefined ? Whole<NonNullable<T[Name]>> : T[Name] }

/** What the app is told of the council's settings, with nothing left out. */
export type Preferences = Whole<CouncilPreferencesEntry>

/** The ways of selling that customers meet. */
export interface OnlineSales { socialLinkGirlDelivery: boolean, virtualBooth: boolean, troopDirectShip: boolean }

/**
 * Merged into the model's interface, so that `Records` accepts these names and checks what their
 * makers return.
 */
declare module './model' {
  interface Council {
    /** The office changes these: read them when they are needed, and keep no copy. */
    preferences: Preferences
    onlineSales: OnlineSales
  }
}

export const records: Records = {
  preferences: firstPreferences,
  // Makes a fresh object for each council, so that a switch changed in one doesn't change in
  // another.
  onlineSales: () => ({ socialLinkGirlDelivery: true, virtualBooth: true, troopDirectShip: true }),
}

/** The dates lie around today, so that every order can be tried. */
function firstPreferences(council: Council): Preferences {
  // Negative distances lie in the past. Due dates climb from troop to service unit, district and
  // council (14, 17, 20, 23), with the end date a day after each, so a level still has time once
  // the one below has closed. Keep that order when moving a date.
  const day = (distance: number) => dayOf(council, distance)
  return {
    allows_online_marketing: true,
    unit_of_measure: {
      initial_order: { troop: 'CASES', cupboard: 'CASES' },
      damaged: 'PACKAGES',
      virtual_cookie_share: 'PACKAGES',
      restock: 'CASES',
      transfer: {
        g2g: 'PACKAGES',
        g2t: 'PACKAGES',
        t2g: 'PACKAGES',
        t2t: 'CASES_PACKAGES',
        t2c: 'CASES_PACKAGES',
        c2t: 'CASES_PACKAGES',
        c2c: 'CASES',
      },
    },
    initial_order_sale_type: 'PRESALE',
    has_districts: true,
    planned_order: { enforceDates: true, maximum_per_week: 2 },
    order_dates: {
      marketing_starts: day(-30),
      order_creation_start_date: day(-21),
      troop_due_date: day(14),
      troop_end_date: day(15),
      service_unit_due_date: day(17),
      service_unit_end_date: day(18),
      district_due_date: day(20),
      district_end_date: day(21),
      council_due_date: day(23),
      cupboard_due_date: day(23),
      council_end_date: day(24),
      marketing_ends: day(60),
    },
    recognition_order_dates: {
      early_order_creation_start_date: day(-14),
      troop_early_order_due_date: day(10),
      service_unit_early_order_due_date: day(12),
      district_early_order_due_date: day(14),
      council_early_order_due_date: day(16),
      main_order_creation_start_date: day(-7),
      troop_main_order_due_date: day(40),
      service_unit_main_order_due_date: day(43),
      district_main_order_due_date: day(46),
      council_main_order_due_date: day(49),
    },
    cookie_share: { has_virtual: true, has_tracked: true, name: 'Cookie Share' },
    allows_early_recognition_plan: true,
    fund_owing_display_warning: 1,
    gross_proceeds: false,
    girl_order_payment: {
      payment_allowed: true,
      payment_start_date: day(-21),
      payment_end_date: day(60),
      credit_card_allowed: true,
      credit_card_token_public_key: 'practice-public-key',
    },
  }
}
