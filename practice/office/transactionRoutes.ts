/*
 * Serves the finance transactions: their list and form, saving, deleting and locking, and the
 * lists that the form's selects ask for. Each route takes the acting role from volunteer; the
 * role's troops limit what it reaches and its permission bits what it may change. A transaction
 * with a type counts as a troop's and one without as a girl's, and list, edit, save and delete all
 * rely on that. Changes go straight into the council's records.
 */
import type { Context } from 'hono'
import type { FinanceTransactionRow, TroopSearchResult } from '@/components/office/financials/financialService'
import { showDay } from '@/services/tools/days'
import { toCents } from '@/services/tools/money'
import { day } from '../council/dates'
import type { Role, RoleName } from '../council/model'
import { girlName } from '../council/names'
import { troopsOf } from '../council/scope'
import { acting, found, mayNot, type Env } from '../server/guard'
import { done, refused } from '../server/ported'
import type { Subject } from '../server/subject'
import { book, girlDebt, usedTypes, type Transaction } from './financeRecords'
import { faults, portedChoices, readUsDay, type Posted } from './officeForms'
import { offersFor, transactionPage } from './transactionPage'

/** 1 locks, 2 changes the transactions of troops, 4 those of girls. */
const permissions: Partial<Record<RoleName, number>> = { 'Troop': 4, 'Service Unit': 6, 'District': 6, 'Council': 7, 'Admin': 7 }
/**
 * The roles come from the keys of permissions, so a role added there is passed on here too. The
 * lookups by role name that assert a number rest on this.
 */
const volunteer = (c: Context<Env>) => acting(c, ...Object.keys(permissions) as RoleName[])
/**
 * 6 is 4 + 2, so 6 & 4 gives 4 and 6 & 1 gives 0: a District role books both kinds but cannot
 * lock.
 */
const has = ({ name }: Role, bit: number) => (permissions[name]! & bit) !== 0
const mayBook = (role: Role, ofTroop: boolean) => has(role, ofTroop ? 2 : 4)
/**
 * Any value but 'true', and a missing one too, means a girl's transaction.
 */
const isOfTroop = (c: Context<Env>) => c.req.query('troop') === 'true'
const isLocked = refused({ Message: 'This transaction is locked.' })

export const routes: Subject = (app, council) => {
  const troopFor = (role: Role, id?: string) => troopsOf(council, role).find(troop => troop.id === Number(id))

  // Edit, save, delete and lock fetch their transaction here, so none of them reaches one whose
  // troop is outside the role's own.
  function stored(role: Role, id?: string) {
    const transaction = found(council.transactions.get(Number(id)))
    return troopsOf(council, role).includes(transaction.troop) ? transaction : mayNot()
  }

  // The sign travels apart from the amount: a debt of 1250 cents goes out as 12.5 with a
  // Multiplier of -1.
  const row = ({ id, troop, girl, type, ...entry }: Transaction): FinanceTransactionRow => ({
    FinanceTranID: id,
    LockTran: entry.locked,
    TransactionNumber: String(id),
    DistrictDesc: troop.unit.district.name,
    ServiceUnitDesc: troop.unit.name,
    TroopDesc: troop.number,
    BankName: council.banks.get(entry.bankId ?? 0)?.name,
    GirlDesc: girl && girlName(girl),
    FinanceDate: showDay(entry.day),
    FinanceTypeName: type?.name,
    PaymentMethod: entry.method,
    FinanceAmount: entry.cents / 100,
    Multiplier: type?.figure === 'debt' ? -1 : 1,
    RefNumber: entry.reference,
  })

  app.post('/ported/finance/permission', c => c.json(permissions[volunteer(c).name]!))

  app.get('/ported/finance/list', (c) => {
    const troops = new Set(troopsOf(council, volunteer(c)))
    const listed = [...council.transactions.values()].filter(({ troop, type }) => troops.has(troop) && Boolean(type) === isOfTroop(c))
    // A Map keeps the order of insertion, so reversing puts the latest entries first.
    return c.json(listed.reverse().map(row))
  })

  app.get('/ported/finance/create', c => c.html(transactionPage(council, volunteer(c), isOfTroop(c))))
  app.get('/ported/finance/edit', (c) => {
    const role = volunteer(c)
    const transaction = stored(role, c.req.query('id'))
    const ofTroop = Boolean(transaction.type)
    // A locked transaction, or one of a kind the role may not book, still opens, but only for
    // reading.
    return c.html(transactionPage(council, role, ofTroop, transaction, transaction.locked || !mayBook(role, ofTroop)))
  })

  app.post('/ported/finance/save', async (c) => {
    const role = volunteer(c)
    const form = await c.req.parseBody() as Posted
    // An empty or absent id means that a new transaction is to be booked.
    const known = form.FinanceTranID ? stored(role, form.FinanceTranID) : undefined
    // For a stored transaction its own type decides the kind and not the address, so the right
    // checked next fits what is really changed.
    const ofTroop = known ? Boolean(known.type) : isOfTroop(c)
    if (!mayBook(role, ofTroop)) mayNot()
    if (known?.locked) return c.json(isLocked)

    // A troop outside the role's own is not found here and is answered like a missing choice.
    const troop = troopFor(role, form.TroopID)
    const type = ofTroop ? usedTypes(council).find(({ id }) => id === Number(form.FinanceTypeID)) : undefined
    // A troop's transaction names a girl only if its type is girlDebt; with other types a posted
    // girl is ignored and none is asked for.
    const needsGirl = !ofTroop || type?.id === girlDebt
    const girl = needsGirl ? troop?.girls.find(({ id }) => id === Number(form.GirlID)) : undefined
    const bankId = council.banks.get(Number(form.BankID))?.id
    const bookedOn = readUsDay(form.FinanceDate)
    const cents = toCents(form.FinanceAmount)
    // An entry is false where its field will do and the message where it will not. Today's date
    // passes, tomorrow's does not, and an amount of zero is refused.
    const reasons = faults({
      TroopID: !troop && 'Please choose a troop.',
      BankID: ofTroop && !bankId && 'Please choose a bank.',
      FinanceTypeID: ofTroop && !type && 'Please choose a type.',
      GirlID: needsGirl && !girl && 'Please choose a girl.',
      FinanceDate: (!bookedOn || bookedOn > day(council)) && 'Please enter a date that is not in the future.',
      FinanceAmount: cents <= 0 && 'Please enter an amount above $0.00.',
    })
    if (reasons.length) return c.json(refused(...reasons))

    const method = ofTroop ? undefined : form.PaymentMethod
    // The assertions on troop and day hold because the return above has dealt with a missing one.
    const entry = { troop: troop!, girl, type, bankId, method, day: bookedOn!, cents, reference: form.RefNumber ?? '' }
    // The entry has neither id nor lock, so both survive the assignment. Its undefined values
    // overwrite the old ones, so a girl goes when the new type needs none.
    if (known) Object.assign(known, entry)
    else book(council, entry)
    return c.json(done('The transaction has been saved.'))
  })

  app.post('/ported/finance/delete', (c) => {
    const role = volunteer(c)
    const { id, type, locked } = stored(role, c.req.query('id'))
    if (!mayBook(role, Boolean(type))) mayNot()
    return c.json(locked ? isLocked : council.transactions.delete(id))
  })

  app.post('/ported/finance/LockTransaction', (c) => {
    const role = volunteer(c)
    // The right to lock is checked before the transaction is looked up. The same route locks and
    // unlocks, since it turns the flag round.
    const transaction = has(role, 1) ? stored(role, c.req.query('id')) : mayNot()
    transaction.locked = !transaction.locked
    return c.json(true)
  })

  const offers = (c: Context<Env>) => offersFor(council, volunteer(c))
  // An unknown or missing id gives undefined, for which the offers hold only the blank option.
  const unitOf = (c: Context<Env>) => council.units.get(Number(c.req.query('serviceUnitID')))
  app.get('/ported/Finance/GetTroopList', c => c.json(portedChoices(offers(c).troops(unitOf(c)))))
  app.get('/ported/Finance/GetBankList', c => c.json(portedChoices(offers(c).banks(unitOf(c)))))
  // The troop is looked up in the whole council here; girls() then narrows it to the role's own.
  app.get('/ported/Finance/GetGirlList', c => c.json(portedChoices(offers(c).girls(council.troops.get(Number(c.req.query('troopID')))))))

  app.get('/ported/Finance/SearchTroop', (c) => {
    // The whole number must match once blanks around the search are cut: '12' does not find troop
    // '123'.
    const troop = troopsOf(council, volunteer(c)).find(({ number }) => number === c.req.query('search')?.trim())
    if (!troop) return c.json('')
    const { troops, girls, banks } = offers(c)
    // The lists are sent along with the troop found, so one answer is enough to fill all the
    // selects that depend on it.
    const lists = { Troops: portedChoices(troops(troop.unit)), Girls: portedChoices(girls(troop)), Banks: portedChoices(banks(troop.unit)) }
    return c.json<TroopSearchResult>({ Data: { ServiceUnitID: troop.unit.id, TroopID: troop.id, ...lists } })
  })
}
