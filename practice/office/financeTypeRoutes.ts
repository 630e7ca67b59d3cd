/*
 * Lets staff choose which kinds of transactions the council uses. `council.financeTypeIds` holds
 * the choice, and the lists of used and available types are both worked out from it.
 */
import type { FinanceTypeRow } from '@/components/office/financeTypes/financeTypeService'
import { done, refused } from '../server/ported'
import type { Subject } from '../server/subject'
import { financeTypes, usedTypes, type FinanceType } from './financeRecords'
import { onlyStaff } from './officeForms'

const row = ({ id, name, figure }: FinanceType): FinanceTypeRow => ({ FinanceTypeID: id, FinanceTypeName: name, Debit: figure === 'debt' })

export const routes: Subject = (app, council) => {
  // Hono matches paths by case, so each spelling used below needs its own guard.
  app.use('/ported/FinanceType/*', onlyStaff)
  app.use('/ported/financetype/*', onlyStaff)
  app.on('GET', ['/ported/financetype/list', '/ported/FinanceType/GetSelectedItems'], c => c.json(usedTypes(council).map(row)))
  app.get('/ported/FinanceType/GetAvailableItems', c =>
    c.json(financeTypes.filter(({ id }) => !council.financeTypeIds.includes(id)).map(row)))

  app.post('/ported/FinanceType/UpdateSelectedItems', async (c) => {
    const ids = await c.req.json<number[]>()
    // A type can't be dropped while a transaction uses it: with a Returned Check (4) booked,
    // posting [1,2,3] is refused. Girls' payments have no type and don't count.
    const booked = [...council.transactions.values()].find(({ type }) => type && !ids.includes(type.id))?.type
    if (booked) return c.json(refused({ Message: `There are transactions of the type ${booked.name}.` }))
    // The posted order is kept, and `usedTypes` lists the types in it.
    council.financeTypeIds = ids
    return c.json(done('The finance types have been updated.'))
  })
}
