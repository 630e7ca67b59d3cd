/*
 * Serves the control panel: the list of councils, maintenance jobs, the public card key and a test
 * payment. Each handler checks the caller's role through `acting` before doing its work, as no
 * shared guard is set up here. Maintenance requests end in `submitJob`, which enters them in the
 * council's job list.
 */
import type { TestPayment } from '@/components/office/controlPanel/controlPanelService'
import { toCents } from '@/services/tools/money'
import { staff } from '../council/staff'
import { payByCard } from '../outside/cardProcessor'
import { acting, Refusal } from '../server/guard'
import type { Subject } from '../server/subject'
import { submitJob } from './jobRecords'

const jobs = {
  archivelinks: 'Initialize archive links',
  dashboard: 'Refresh dashboards',
  clearcouncilcache: 'Clear council cache',
  clearglobalcache: 'Clear global cache',
}

export const routes: Subject = (app, council) => {
  const councils = () => [{ id: council.id, name: council.name }]
  app.on('GET', ['/webapi/api/council/list', '/webapi/api/council/listWithCreditCardKeys'], (c) => {
    acting(c, ...staff, 'Sales Rep')
    return c.json(councils())
  })

  for (const [action, name] of Object.entries(jobs)) {
    app.post(`/webapi/api/controlpanel/${action}`, (c) => {
      const { user } = acting(c, 'Admin')
      // A missing id counts as -1, which is accepted like the council's own id. Anything else,
      // including text that is no number, gets the 404.
      if (![-1, council.id].includes(Number(c.req.query('id') ?? -1))) throw new Refusal(404, { Message: 'There is no such council.' })
      submitJob(council, { user, name, type: 'Maintenance' })
      return c.body(null, 204)
    })
  }

  app.get('/webapi/api/controlpanel/creditCardKey', (c) => {
    acting(c, 'Admin')
    return c.json(council.preferences.girl_order_payment.credit_card_token_public_key ?? '')
  })

  app.post('/webapi/api/girl-orders/paymenttest', async (c) => {
    acting(c, 'Admin')
    const { token, amount } = await c.req.json<TestPayment>()
    return payByCard(c, council, { token, cents: toCents(amount) }, () => ({}))
  })
}
