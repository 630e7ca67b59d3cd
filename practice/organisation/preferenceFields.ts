/*
 * Ties the names of the form's fields to the places in the council where their values live. A
 * `Setting` turns one value into text and back, and `settingsOf` gathers them by field name. The
 * page is filled through `get` and a saved form goes in through `set`, which changes the council's
 * own objects at once. Names without an entry here are left to the caller.
 */
import type { Council } from '../council/model'
import { dayText, flagText, isTrue, postedDay } from './formParts'

/** A field of the preferences' form, as text. */
export interface Setting { get(): string, set(text: string): void }

const levels = { Troop: 'troop', ServiceUnit: 'service_unit', District: 'district', Council: 'council' }
/**
 * The page builds its labels from the first and third letters, so a new kind must keep this shape.
 */
export const transferKinds = ['g2g', 'g2t', 't2g', 't2t', 't2c', 'c2t', 'c2c'] as const

/**
 * Takes the two conversions first and the place later, so that one pair serves many fields.
 * Nothing is copied: `get` reads the holder anew at each call.
 */
function setting<Value>(show: (value: Value) => string, read: (text: string) => Value) {
  // NoInfer leaves the key alone to decide `Key`, so the compiler reports a key that the holder
  // lacks.
  return <Key extends string>(holder: Record<NoInfer<Key>, Value>, key: Key): Setting =>
    ({ get: () => show(holder[key]), set: (text) => { holder[key] = read(text) } })
}
const flag = setting<boolean>(flagText, isTrue)
/**
 * The wider type admits keys put together at run time, for which the compiler can't check the
 * spelling.
 */
const date: (days: Record<string, string>, key: string) => Setting = setting<string>(dayText, postedDay)
const word = setting<string>(String, String)
/**
 * Number makes 0 of an empty text, so a field that must be filled in has to be checked before
 * `set`.
 */
const count = setting<number>(String, Number)

/** Where the council keeps what each field of the form holds. */
export function settingsOf({ preferences, onlineSales, deliveryWindow }: Council): Record<string, Setting> {
  const { order_dates: orders, recognition_order_dates: recognitions, unit_of_measure: units, cookie_share: share } = preferences
  // Four levels with four dates each make 16 fields: ServiceUnit gives
  // InitialOrderDuebyServiceUnit, kept in service_unit_due_date.
  const byLevel = Object.entries(levels).flatMap(([name, level]) => [
    [`InitialOrderDueby${name}`, date(orders, `${level}_due_date`)],
    [`SalesSeasonEnd${name}`, date(orders, `${level}_end_date`)],
    [`EndEarlyRecognitionOrderby${name}`, date(recognitions, `${level}_early_order_due_date`)],
    [`EndRecognitionOrderby${name}`, date(recognitions, `${level}_main_order_due_date`)],
  ])
  return {
    ...Object.fromEntries(byLevel),
    ...Object.fromEntries(transferKinds.map(kind => [`UOM_${kind}`, word(units.transfer, kind)])),
    SalesSeasonBegin: date(orders, 'order_creation_start_date'),
    InitialOrderDuebyCupboard: date(orders, 'cupboard_due_date'),
    OnlineMarketingStart: date(orders, 'marketing_starts'),
    OnlineMarketingEnd: date(orders, 'marketing_ends'),
    BeginCookieDeliveryStations: date(deliveryWindow, 'first'),
    EndCookieDeliveryStations: date(deliveryWindow, 'last'),
    BeginEarlyRecognition: date(recognitions, 'early_order_creation_start_date'),
    BeginRecognitionOrder: date(recognitions, 'main_order_creation_start_date'),
    HasEarlyRecognitionPlan: flag(preferences, 'allows_early_recognition_plan'),
    OnlineMarketingEnabled: flag(preferences, 'allows_online_marketing'),
    GirlPaymentAllowed: flag(preferences.girl_order_payment, 'payment_allowed'),
    CreditCardEnabled: flag(preferences.girl_order_payment, 'credit_card_allowed'),
    SocialLinkGirlDeliveryEnabled: flag(onlineSales, 'socialLinkGirlDelivery'),
    VirtualBoothEnabled: flag(onlineSales, 'virtualBooth'),
    TroopDirectShipEnabled: flag(onlineSales, 'troopDirectShip'),
    CShareUseVirtualProgram: flag(share, 'has_virtual'),
    CShareUseSalesTracking: flag(share, 'has_tracked'),
    CShareLabel: word(share, 'name'),
    FundOwingDisplayWarning: count(preferences, 'fund_owing_display_warning'),
    PlannedOrdersPerWeek: count(preferences.planned_order, 'maximum_per_week'),
    UOM_TroopInitialOrder: word(units.initial_order, 'troop'),
    UOM_CupboardInitialOrder: word(units.initial_order, 'cupboard'),
    UOM_Restock: word(units, 'restock'),
    UOM_Damaged: word(units, 'damaged'),
    UOM_VirtualCookieShare: word(units, 'virtual_cookie_share'),
  }
}
