/*
 * Keeps a girl's contacts and the e-cards sent to them, and settles whose records a request may
 * touch. Contacts are cleaned on entry by `readContact`, so later code can count on names, an
 * e-mail address and a language. Routes go through `hers` or `girlMeant`, which compare the
 * record's girl with the girls in the scope of the asking role.
 */
import type { Context } from 'hono'
import { copyAddress, type CustomerContact } from '@/widgets/customer/customerContact'
import { day } from '../council/dates'
import { nextId } from '../council/ids'
import type { Council, Girl, Role } from '../council/model'
import { girlsOf } from '../council/scope'
import { acting, found, invalid, mayNot, type Env } from '../server/guard'
import type { Customer, Ecard } from './customerRecords'

/**
 * Ignores case and outer spaces. Two absent addresses count as equal, because both sides become
 * undefined.
 */
export const isSameAddress = (a?: string | null, b?: string | null) => a?.trim().toLowerCase() === b?.trim().toLowerCase()

/** What is kept of a contact that was sent; refuses one without names or e-mail address. */
export function readContact(sent: CustomerContact | undefined): CustomerContact {
  // An absent contact becomes an empty object, so it is refused below like an incomplete one.
  const { first_name, last_name, email, language, phone_number, address } = sent ?? {}
  if (!first_name || !last_name || !email) invalid('A customer needs a first name, a last name and an email address.')
  return {
    first_name,
    last_name,
    email,
    language: language ?? 'EN',
    phone_number: phone_number?.replace(/\D/g, ''),
    address: copyAddress(address),
  }
}

/**
 * The details hold no id after `readContact`, so the spread can't replace the record's own.
 */
export const contactEntry = ({ id, details }: Customer): CustomerContact => ({ id, ...details })

export const customersOf = (council: Council, girl: Girl) =>
  [...council.customers.values()].filter(customer => customer.girl === girl)

export function addCustomer(council: Council, girl: Girl, details: CustomerContact) {
  // `readContact` may refuse here, before the map has been touched.
  const customer: Customer = { id: nextId(council.customers, 6001), girl, details: readContact(details) }
  council.customers.set(customer.id, customer)
  return customer
}

/** A girl's record, for her and for those who look after her. */
export function hers<T extends { girl: Girl }>(council: Council, role: Role, record: T | undefined): T {
  // Girls are compared as objects, so a copy of a girl would not be let through.
  if (!girlsOf(council, role).includes(found(record).girl)) mayNot()
  return record!
}

/** The girl who is named, else the one who asks. */
export function girlMeant(c: Context<Env>, council: Council, id: unknown = c.req.query('girl_id')): Girl {
  const role = acting(c)
  if (!id) return role.girl ?? mayNot()
  // The girl is wrapped as a record so that `hers` can check her too.
  return hers(council, role, { girl: found(council.girls.get(Number(id))) }).girl
}

const ecardLink = ({ id, customer, type }: Ecard) =>
  `#/cookie-order?invitationId=${id}&language=${customer.details.language}&type=${type}`

/** Keeps an e-card without mailing it. */
export function addEcard(council: Council, card: Pick<Ecard, 'customer' | 'type' | 'message'> & Partial<Ecard>) {
  // The spread comes last, so an id or a day given in `card` replaces the generated one.
  const ecard: Ecard = { id: crypto.randomUUID(), sent: day(council), visits: new Set(), ...card }
  council.ecards.set(ecard.id, ecard)
  return ecard
}

export function sendEcard(council: Council, card: Parameters<typeof addEcard>[1]) {
  const ecard = addEcard(council, card)
  const { girl, details } = ecard.customer
  const subject = `${girl.firstName} is selling Wrenfold cookies`
  council.mail.push({ to: details.email!, subject, text: ecard.message, link: ecardLink(ecard) })
  return ecard
}
