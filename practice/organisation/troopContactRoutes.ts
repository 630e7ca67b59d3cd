/*
 * Looks up one person by e-mail address among user accounts, troop leaders and caregivers, and
 * answers with name, address and phone, or with an empty object if nobody matches.
 */
import type { ContactRecord } from '@/widgets/contact/contactFields'
import { staff } from '../council/staff'
import { isSameAddress } from '../girlOrders/customers'
import type { Subject } from '../server/subject'
import { acting } from '../server/guard'

/** Which grown-up is known by an e-mail address. A girl's account has that of her caregiver. */
export const routes: Subject = (app, council) => {
  app.get('/webapi/api/troops/contact', (c) => {
    acting(c, 'Troop', 'Service Unit', 'District', ...staff)
    // The order decides who answers when an address occurs twice: accounts come before leaders,
    // and leaders before caregivers. Girls' accounts are left out, so that such an address leads
    // to the caregiver's name.
    const people = [
      ...[...council.users.values()].filter(({ roles }) => !roles[0]?.girl),
      ...[...council.troops.values()].map(troop => troop.leader),
      ...[...council.girls.values()].map(girl => girl.caregiver),
    ]
    const person = people.find(({ email }) => isSameAddress(email, c.req.query('email')))
    const answer: ContactRecord = person
      ? {
          first_name: person.firstName,
          last_name: person.lastName,
          email: person.email,
          phone: { work: '', fax: '', mobile: person.phone.replace(/\D/g, '') },
        }
      : {}
    return c.json(answer)
  })
}
