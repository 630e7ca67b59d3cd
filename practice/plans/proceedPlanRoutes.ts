/*
 * Adds what is particular to proceed plans to the shared plan routes: how one is read, what keeps
 * it from being deleted, and what goes with it. After planResource has registered the staff check
 * and the common requests, the rest follows under the same root: choices for the editor, a CSV
 * export and the assignment to troops or service units. Assignments are stored as plan ids in
 * council.troopPlans and council.unitPlans, not in the plans.
 */
import type { ProceedPlan } from '@/components/plans/proceedPlan'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import { levels } from '../council/data/placeNames'
import type { Subject } from '../server/subject'
import { optionList, planLabels, proceedPlanEntry } from './planEntries'
import type { StoredProceedPlan } from './planRecords'
import { planResource, readRows } from './planResource'
import { mainPlansUnder, plansOf, plansOnOffer } from './troopPlans'

const root = '/webapi/api/proceedplan'

/** What troops and service units keep of a package. */
export const routes: Subject = (app, council) => {
  const plans = council.proceedPlans

  const { named } = planResource<StoredProceedPlan, ProceedPlan>(app, {
    root,
    plans,
    entry: (plan, requestUrl) => proceedPlanEntry(council, plan, requestUrl),
    read(sent, id, known) {
      // Type and basis are settled when a plan is first stored; later saves can't change them. The
      // basis then decides which of the two row lists is read, and the other is ignored.
      const type = known?.type ?? Number(sent.type_id)
      const basis = known?.basis ?? Number(sent.basis_id)
      const rows = enumHelper.isProccedPlanLevelType(basis) ? sent.level_items : sent.range_items
      return {
        id,
        type,
        basis,
        name: sent.name,
        recognitionType: Number(sent.recognition_type_id),
        active: known?.active ?? false,
        isDefault: sent.is_default && enumHelper.isProccedPlanTroopType(type),
        notes: sent.notes ?? known?.notes ?? '',
        rows: readRows(rows ?? [], { id }, row =>
          ({ proceed: Number(row.proceed), glutenFree: Number(row.cookie_type_id) === 1 })),
      }
    },
    // Orders hang on the main recognition plans, so one ordered main plan is enough to keep the
    // proceed plan above it.
    keeps: ({ id, name }) => (mainPlansUnder(council, id).some(main => main.orderedBy.size)
      ? `Recognitions have been ordered under ${name}.`
      : undefined),
    afterDelete({ id }) {
      // The main plans under it go too, as they can't be offered without their proceed plan.
      for (const main of mainPlansUnder(council, id)) council.recognitionPlans.delete(main.id)
      for (const [unit, plan] of council.unitPlans) if (plan === id) council.unitPlans.delete(unit)
    },
  })

  // The editor proposes a new plan as the default while no other one is.
  app.get(`${root}/create`, c => c.json({ is_default: ![...plans.values()].some(plan => plan.isDefault) }))
  app.get(`${root}/plantypes`, c => c.json(optionList(planLabels.proceedTypes)))
  app.get(`${root}/recognitiontypes`, c => c.json(optionList(planLabels.mainPlanKinds)))
  app.get(`${root}/planbasis`, c => c.json(optionList(planLabels.proceedBases)))
  // The position in the labels is the value that comes back as cookie_type_id, where read takes 1
  // as gluten free.
  app.get(`${root}/cookietypes`, c => c.json(planLabels.cookieTypes.map((text, value) => ({ value, text }))))

  app.get(`${root}/export`, (c) => {
    // Labels and levels are counted from 1. A range row has no level, so it looks up index -1,
    // finds nothing and leaves that cell blank; a level row leaves Min and Max blank.
    const lines = [...plans.values()].flatMap(({ name, basis, rows }) => rows.map(({ low, high, level = 0, proceed }) =>
      [name, planLabels.proceedBases[basis - 1], levels[level - 1]?.name, low, high, proceed.toFixed(2)]))
    // A spreadsheet would run a cell that begins like a formula.
    const cell = (value: unknown) => `"${String(value ?? '').replace(/^[=+\-@]/, '\'$&').replaceAll('"', '""')}"`
    const table = [['Plan', 'Metric', 'Level', 'Min', 'Max', 'Proceed'], ...lines]
    return c.body(table.map(line => line.map(cell).join(',')).join('\r\n'), 200, {
      'Content-Type': 'text/csv; charset=utf-8',
      'Content-Disposition': 'attachment; filename="ProceedPlans.csv"',
    })
  })

  app.post(`${root}/assigntotroops`, (c) => {
    const plan = named(c)
    const main = plansOnOffer(council, plan.id, 0).main[0]?.id ?? 0
    // Needs the main plan found just before, since its permission can decide whether an early plan
    // is offered.
    const early = plansOnOffer(council, plan.id, main).early?.id ?? 0
    // Troops that have this proceed plan already, even by default, keep their other plans; the
    // rest lose their troop plan.
    const others = [...council.troops.values()].filter(troop => plansOf(council, troop).proceed !== plan)
    for (const { id } of others) council.troopPlans.set(id, { proceed: plan.id, main, early, troop: 0 })
    return c.json(true)
  })

  app.post(`${root}/assigntoserviceunits`, (c) => {
    const { id } = named(c)
    for (const unit of council.units.keys()) council.unitPlans.set(unit, id)
    return c.json(true)
  })
}
