/*
 * Reads an uploaded CSV file of contacts and adds the good lines to a girl's customers. Each line
 * is judged by faultsOf and reported with its number, status and fault codes, so a bad line
 * doesn't stop the others.
 */
import type { ContactFile, ContactImportLine } from '@/widgets/customer/contactsService'
import { addCustomer, customersOf, girlMeant, isSameAddress } from '../girlOrders/customers'
import { readCsv } from '../office/uploads/readTables'
import { refuse } from '../server/guard'
import type { Subject } from '../server/subject'

const isName = (text: string) => /^[\p{L}' .-]{1,40}$/u.test(text)
const isEmail = (text: string) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text)

/**
 * A wrong number of columns or a heading line is reported alone, as the further checks would only
 * add noise. A third cell of E-mail counts as a heading because it begins like one and isn't an
 * address. Otherwise one line can have several codes.
 */
function faultsOf(cells: string[], known: (string | null | undefined)[]): string[] {
  const [first = '', last = '', email = ''] = cells
  if (cells.length !== 3) return ['INVALID_COLUMNS']
  if (/^e-?mail/i.test(email) && !isEmail(email)) return ['INVALID_NO_HEADER']
  const faults = {
    INVALID_FIRST_NAME: !isName(first),
    INVALID_LAST_NAME: !isName(last),
    INVALID_EMAIL: !isEmail(email),
    DUPLICATE: known.some(other => isSameAddress(other, email)),
  }
  return Object.entries(faults).filter(([, isFound]) => isFound).map(([code]) => code)
}

/** A girl's file of contacts: first name, last name and e-mail address in each line. */
export const routes: Subject = (app, council) => {
  app.post('/webapi/api/contacts/upload', async (c) => {
    const sent = await c.req.json<ContactFile>()
    const girl = girlMeant(c, council, sent.girl_id)
    const lines = readCsv(Buffer.from(sent.contact_file_data, 'base64'))
      .map((cells, i) => ({ line: i + 1, cells: cells.map(cell => cell.trim()) }))
      .filter(({ cells }) => cells.some(Boolean))
    if (!lines.length) refuse('This file holds no contacts.')

    return c.json(lines.map(({ line, cells }): ContactImportLine => {
      const [first_name, last_name, email] = cells
      // The customers are read anew for each line, so that a contact added by an earlier line
      // counts when looking for duplicates.
      const error_code = faultsOf(cells, customersOf(council, girl).map(({ details }) => details.email))
      if (!error_code.length) addCustomer(council, girl, { first_name, last_name, email })
      return { line, status: error_code.length ? 'ERROR' : 'IMPORTED', error_code, first_name, last_name, email }
    }))
  })
}
