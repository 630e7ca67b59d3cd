/*
 * Shows the preferences' form to the staff and saves what they post. Both routes get their
 * settings from `settingsOf` at each request, and use `otherPreferences` for ids that it doesn't
 * know. A post is checked as a whole before the first value is set, so a refused form changes
 * nothing.
 */
import { staff } from '../council/staff'
import { acting } from '../server/guard'
import { done, refused } from '../server/ported'
import type { Subject } from '../server/subject'
import { faults, isTrue, postedDay, readPosted, type Posted } from './formParts'
import { settingsOf } from './preferenceFields'
import { preferencePage } from './preferencePage'

/**
 * The sale may end on the very day on which troop orders are due, as only an earlier day is
 * refused. For the orders a week '0' passes, while '', '-1' and '2.5' don't.
 */
const reasonsAgainst = (form: Posted) => faults({
  SalesSeasonBegin: !form.SalesSeasonBegin && 'Please enter the day on which the sale begins.',
  InitialOrderDuebyTroop: !form.InitialOrderDuebyTroop && 'Please enter the day on which troop orders are due.',
  SalesSeasonEndTroop: postedDay(form.SalesSeasonEndTroop) < postedDay(form.InitialOrderDuebyTroop)
    && 'The troops\' sale can\'t end before their initial orders are due.',
  PlannedOrdersPerWeek: !/^\d+$/.test(form.PlannedOrdersPerWeek ?? '') && 'The most orders a week must be a whole number.',
  CShareLabel: isTrue(form.CShareUseVirtualProgram) && !form.CShareLabel && 'Please name the Cookie Share program.',
})

/** The office's form for the whole season. */
export const routes: Subject = (app, council) => {
  app.get('/ported/councilpreferences/index', (c) => {
    acting(c, ...staff)
    const settings = settingsOf(council)
    return c.html(preferencePage(id => settings[id]?.get() ?? council.otherPreferences[id] ?? '', {
      CreditCardKeysVerified: council.councils.get(council.id)!.hasCardKeys,
      // Open, although there are orders: here their effect can be tried.
      UOM_OrdersLocked: false,
      HasOrders: council.orders.list().length > 0,
      DisableEarlyRecognitionPlanOption: false,
      CanEditOnlineMarketing: true,
    }))
  })

  app.post('/ported/councilpreferences/save', async (c) => {
    acting(c, ...staff)
    const form = await readPosted(c)
    const reasons = reasonsAgainst(form)
    if (reasons.length) return c.json(refused(...reasons))
    // A Map finds just the ids put into it, whereas a plain object would also answer to inherited
    // names such as toString.
    const settings = new Map(Object.entries(settingsOf(council)))
    // Only posted fields are visited, so a preference that the form leaves out keeps its value.
    for (const [id, text = ''] of Object.entries(form)) {
      if (settings.has(id)) settings.get(id)!.set(text)
      else council.otherPreferences[id] = text
    }
    return c.json(done('The preferences have been saved.'))
  })
}
