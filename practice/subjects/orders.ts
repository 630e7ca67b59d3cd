/*
 * Tells the app whether the current role may start an order of a given kind. The answer comes from
 * a table of role names by kind, and nothing is stored.
 */
import type { InitFlowResult } from '@/services/navigationService'
import type { Subject } from '../app'
import { acting, refuse } from '../guard'
import type { RoleName } from '../model'

const volunteers: RoleName[] = ['Troop', 'Service Unit', 'District', 'Council', 'Admin']
const stores: RoleName[] = ['Cupboard', 'Delivery Agent', 'Council', 'Admin']

/** Who may start a new order, by its kind. */
const starters: Record<string, RoleName[]> = {
  TROOP_PLANNED: volunteers,
  CUPBOARD_PLANNED: stores,
  TROOP_DAMAGED: volunteers,
  CUPBOARD_DAMAGED: stores,
  RESTOCK: [...volunteers, ...stores],
  DONATION_FULFILMENT: volunteers,
  TRANSFER: [...volunteers, ...stores],
  COOKIE_SHARE: volunteers,
}

export const orders: Subject = (app) => {
  app.get('/webapi/api/orders/init', (c) => {
    const { name } = acting(c)
    // An unknown or absent kind is a 400. A known kind that the role may not start is still a 200,
    // with saveable false and a message to show.
    const roles = starters[c.req.query('flow') ?? ''] ?? refuse('This kind of order is unknown.')
    const may = roles.includes(name)
    return c.json<InitFlowResult>({
      actions: {
        saveable: may,
        submittable: may,
        unsubmittable: false,
        deletable: false,
        ...(!may && { message: 'Your user account can\'t place this kind of order.' }),
      },
    })
  })
}
