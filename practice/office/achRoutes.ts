/*
 * Works out what the bank is to withdraw from each chosen troop and returns it as a table, on
 * request with a notice to each troop's leader. The masterdata routes feed the form, each list
 * narrowed by the choices above it. The form's ids then go through `troopsIn`, the same selection
 * that fills the list of troops.
 */
import type { ACHDownloadRequest } from '@/components/office/downloadAch/downloadACHService'
import { dayAt, showDay } from '@/services/tools/days'
import { showCents } from '@/services/tools/money'
import type { Council, Troop } from '../council/model'
import { troopName } from '../council/names'
import { accountOfTroop } from '../dashboards/accounts'
import type { Subject } from '../server/subject'
import { onlyStaff, optionsOf, readIds } from './officeForms'
import { activeBanks, troopOptions, troopsIn, unitsIn } from './organisations'

/** In cents: the asked share of what a troop still owes. */
function withdrawalOf(council: Council, troop: Troop, request: ACHDownloadRequest) {
  const { balanceDue, troopProceeds } = accountOfTroop(council, troop, dayAt(request.bill_cut_off_date))
  // The flag arrives as text, so it is compared with 'true'; the string 'false' would be truthy.
  const owed = balanceDue + (request.council_proceeds === 'true' ? troopProceeds : 0)
  // A balance of 10000 cents with proceeds of 2500 at 50 percent gives 6250. A troop with credit
  // gives 0, never a negative withdrawal.
  return Math.round(Math.max(0, owed) * request.remaining_orders_percent / 100)
}

/** The file for the bank, and the lists that it is narrowed by. */
export const routes: Subject = (app, council) => {
  app.get('/webapi/api/masterdata/banks', onlyStaff, c => c.json(optionsOf(activeBanks(council))))
  app.get('/webapi/api/masterdata/districts', onlyStaff, c => c.json(optionsOf(council.districts.values())))
  app.get('/webapi/api/masterdata/serviceunits', onlyStaff, c => c.json(optionsOf(unitsIn(council, readIds(c.req.query('districtIds'))))))
  app.get('/webapi/api/masterdata/troops', onlyStaff, c =>
    c.json(troopOptions(troopsIn(council, readIds(c.req.query('districtIds')), readIds(c.req.query('serviceUnitIds'))))))

  app.post('/webapi/api/ach/ach_download', onlyStaff, async (c) => {
    const request = await c.req.json<ACHDownloadRequest>()
    const troops = troopsIn(council, request.district_ids.map(Number), request.serviceunit_ids.map(Number), request.troop_ids.map(Number))
    const lines = ['Troop\tRouting Number\tAccount Number\tAmount']
    for (const troop of troops) {
      const cents = withdrawalOf(council, troop, request)
      // A troop without a bank account still gets its line, with both numbers blank.
      const { routing = '', account = '' } = council.troopAccounts.get(troop.id) ?? {}
      lines.push([troop.number, routing, account, (cents / 100).toFixed(2)].join('\t'))
      // A troop that owes nothing stands in the table with 0.00 but gets no mail.
      if (!request.is_send_email || !cents) continue
      // The withdrawal day is needed only here, so a request without mails can do without it.
      const notice = `${showCents(cents)} will be withdrawn on ${showDay(dayAt(request.ach_withdrawn_date!))}.`
      const text = `${notice}\n${request.email_comments ?? ''}`
      council.mail.push({ to: troop.leader.email, subject: `Withdrawal for ${troopName(troop)}`, text })
    }
    // Tab-separated text under the Excel type, so a spreadsheet opens it in columns.
    return c.body(lines.join('\r\n'), 200, { 'Content-Type': 'application/vnd.ms-excel' })
  })
}
