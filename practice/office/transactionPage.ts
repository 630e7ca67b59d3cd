/*
 * Builds the form of a finance transaction, be it a troop's or a girl's, and the choices its
 * selects offer. The choices of units, troops and girls all come from the troops that troopsOf
 * gives the role, while banks come from the council. A stored transaction fills the fields; a new
 * one starts from the role's own troop and the council's day.
 */
import { html } from 'hono/html'
import { showDay } from '@/services/tools/days'
import { day } from '../council/dates'
import type { Council, Role, ServiceUnit, Troop } from '../council/model'
import { girlName } from '../council/names'
import { troopsOf } from '../council/scope'
import { formField, formFrame, type Field } from '../server/ported'
import { paymentMethods, usedTypes, type Transaction } from './financeRecords'
import { optionsOf, wordsAsOptions } from './officeForms'
import { activeBanks, troopOptions } from './organisations'

const withBlank = (options: NonNullable<Field['options']>) => [{ value: '', text: 'Select…' }, ...options]

/** What the selects of a transaction offer to a role. */
export function offersFor(council: Council, role: Role) {
  const troops = troopsOf(council, role)
  return {
    // The Set leaves one option for a unit that several troops share.
    units: () => withBlank(optionsOf(new Set(troops.map(troop => troop.unit)))),
    troops: (unit?: ServiceUnit) => withBlank(troopOptions(troops.filter(troop => troop.unit === unit))),
    girls(troop?: Troop) {
      // The troop is sought among the role's own, so any other troop yields just the blank option
      // and none of its girls.
      const girls = troops.find(own => own === troop)?.girls ?? []
      return withBlank(girls.map(girl => ({ value: girl.id, text: girlName(girl) })))
    },
    /** A unit that has no banks of its own may pay in at any. */
    banks(unit?: ServiceUnit) {
      // Without a unit only the blank is offered. Inactive banks drop out before the fallback, so
      // a unit whose one bank is inactive is offered all the active ones.
      const open = unit ? activeBanks(council) : []
      const own = open.filter(bank => bank.units.has(unit!.id))
      return withBlank(optionsOf(own.length ? own : open))
    },
  }
}

export function transactionPage(council: Council, role: Role, ofTroop: boolean, stored?: Transaction, readOnly = false) {
  const offers = offersFor(council, role)
  const troop = stored?.troop ?? role.troop
  const ownFields: Field[] = ofTroop
    ? [
        { id: 'BankID', label: 'Bank', value: stored?.bankId, options: offers.banks(troop?.unit), required: true },
        { id: 'FinanceTypeID', label: 'Type', value: stored?.type?.id, options: withBlank(optionsOf(usedTypes(council))), required: true },
      ]
    : [{ id: 'PaymentMethod', label: 'Payment Method', value: stored?.method, options: wordsAsOptions(paymentMethods), required: true }]
  // Hidden fields carry the id and the read-only flag back and forth. The amount is kept in cents
  // and shown with two decimals, 1250 as 12.50; a new transaction has none yet.
  const fields: Field[] = [
    { id: 'FinanceTranID', value: stored?.id, hidden: true },
    { id: 'ReadOnly', value: readOnly ? 'True' : 'False', hidden: true },
    { id: 'TroopSearch', label: 'Find a troop by its number' },
    { id: 'ServiceUnitID', label: 'Service Unit', value: troop?.unit.id, options: offers.units(), required: true },
    { id: 'TroopID', label: 'Troop', value: troop?.id, options: offers.troops(troop?.unit), required: true },
    ...ownFields,
    { id: 'GirlID', label: 'Girl', value: stored?.girl?.id, options: offers.girls(troop), required: true },
    { id: 'FinanceDate', label: 'Date', value: showDay(stored?.day ?? day(council)), mark: 'date-us', required: true },
    { id: 'FinanceAmount', label: 'Amount', value: stored && (stored.cents / 100).toFixed(2), required: true },
    { id: 'RefNumber', label: 'Ref #', value: stored?.reference },
  ]
  const title = `${ofTroop ? 'Troop' : 'Girl'} Transaction ${stored?.id ?? ''}`
  const content = html`<div class="fields">${fields.map(formField)}</div>`
  // The address carries the kind because a new transaction has no record yet from which the save
  // route could tell it.
  if (!readOnly) return formFrame({ title, alias: 'transaction', action: `/ported/finance/save?troop=${ofTroop}` }, content)
  // The button stands outside the disabled fieldset, as it would be disabled along with the fields
  // otherwise.
  return html`<form><h3>${title}</h3><fieldset disabled>${content}</fieldset><button data-click="transaction.cancel()">Back</button></form>`
}
