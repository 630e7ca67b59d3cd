import type { ContactRecord } from '@/widgets/contact/contactFields'
import { staff } from '../council/staff'
import type { Subject } from '../server/subject'
import { acting } from '../server/guard'

/** Who is known by an e-mail address: the troops' leaders, the girls' caregivers and all users. */
export const routes: Subject = (app, council) => {
  app.get('/webapi/api/troops/contact', (c) => {
    acting(c, 'Troop', 'Service Unit', 'District', ...staff)
    const address = c.req.query('email')?.trim().toLowerCase()
    const people = [
      ...council.users.values(),
      ...[...council.troops.values()].map(troop => troop.leader),
      ...[...council.girls.values()].map(girl => girl.caregiver),
    ]
    const person = people.find(({ email }) => email.toLowerCase() === address)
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
