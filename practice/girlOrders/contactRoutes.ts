/*
 * Lets a girl's customers be listed, read, added, changed and removed. Single customers and orders
 * pass through hers with the acting role before they are used, and lists and additions go through
 * girlMeant. Orders point at the customer object itself, so changing or deleting a customer has to
 * keep council.customerOrders in step.
 */
import type { Context } from 'hono'
import type { CustomerContact } from '@/widgets/customer/customerContact'
import { acting, type Env } from '../server/guard'
import type { Subject } from '../server/subject'
import { addCustomer, contactEntry, customersOf, girlMeant, hers, isSameAddress, readContact } from './customers'

/** A girl's contact list. */
export const routes: Subject = (app, council) => {
  const one = '/webapi/api/contacts/:id{\\d+}'
  // An unknown id reaches hers as undefined, so that is where a missing customer has to be dealt
  // with.
  const customerOf = (c: Context<Env>) => hers(council, acting(c), council.customers.get(Number(c.req.param('id'))))

  app.get('/webapi/api/contacts', (c) => {
    const email = c.req.query('email')
    const customers = customersOf(council, girlMeant(c, council))
    // Without an email the whole list is given.
    return c.json(customers.filter(({ details }) => !email || isSameAddress(details.email, email)).map(contactEntry))
  })

  app.get(one, c => c.json(contactEntry(customerOf(c))))

  app.post('/webapi/api/contacts', async (c) => {
    const sent = await c.req.json<CustomerContact & { girl_id?: number }>()
    return c.json(contactEntry(addCustomer(council, girlMeant(c, council, sent.girl_id), sent)))
  })

  app.put(one, async (c) => {
    // Read before anything is looked up or stored, so details that are refused change nothing.
    const details = readContact(await c.req.json<CustomerContact>())
    const orderId = c.req.query('order_id')
    const order = orderId ? hers(council, acting(c), council.customerOrders.get(Number(orderId))) : undefined
    // Id 0 together with an order means that the order has no contact yet, so one is added for the
    // order's girl. In all other cases the customer must already exist.
    const customer = order && c.req.param('id') === '0' ? addCustomer(council, order.girl, details) : customerOf(c)
    customer.details = details
    // Links a new customer to the order, or moves the order to the existing one that was named.
    if (order) order.customer = customer
    return c.json(contactEntry(customer))
  })

  app.delete(one, (c) => {
    const customer = customerOf(c)
    council.customers.delete(customer.id)
    // The orders stay and merely lose their contact, which customerOrderEntry then shows as null.
    for (const order of council.customerOrders.values()) if (order.customer === customer) order.customer = undefined
    return c.body(null)
  })
}
