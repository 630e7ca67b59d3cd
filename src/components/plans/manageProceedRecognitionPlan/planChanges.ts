import { state } from '@/app/state'
import { toast } from '@/platform/messages'
import { i18n } from '@/services/vocabulary/i18n'
import { forgetEditorParams } from '../planForm/editorParams'
import { addMainPlan } from '../planNavigation'
import { mainPlansOf, type ProceedPlan } from '../proceedPlan'
import type { RecognitionPlan } from '../recognitionPlan'
import { manageProceedRecognitionPlanService as service } from './manageProceedRecognitionPlanService'
import { planDialogs } from './planDialogs'
import { lackOf, mainSuccessorsOf, successorsOf } from './planRules'
import strings from './strings'

type Step = () => Promise<unknown>

/**
 * The requests of one change, each sent once the one before it has succeeded. The functions below ask the user what
 * the rules need; they give nothing when the change is refused or cancelled.
 */
export type Steps = Step[] | void

const { DELETE } = i18n.getResource(strings).ALERT

export function editProceedPlan({ id }: ProceedPlan) {
  forgetEditorParams('proceedPlanPage')
  return state.go('edit-proceed-plan', { id })
}

export async function activateProceedPlan(plan: ProceedPlan): Promise<Steps> {
  const steps: Step[] = [switching(plan, service.toggleProceedPlanActive)]
  const lack = lackOf(plan)
  if (lack === 'rows') return await planDialogs.offerRows() ? editProceedPlan(plan) : undefined
  if (lack === 'mainPlan') return await planDialogs.offerMainPlan() ? addMainPlan(plan, 'manage-plans') : undefined
  if (lack === 'activeMainPlan') {
    const choice = await planDialogs.chooseActiveMainPlan(mainPlansOf(plan))
    const main = mainPlansOf(plan).find(({ id }) => id === choice?.id)
    if (!main) return
    steps.push(switching(main, service.toggleRecognitionPlanActive))
  }
  return steps
}

export async function deactivateProceedPlan(plan: ProceedPlan, plans: ProceedPlan[]): Promise<Steps> {
  const successors = successorsOf(plan, plans, 'deactivation')
  if (successors?.length === 0) return void await planDialogs.tellNoSuccessor()
  const handOver = await handOnDefault(successors)
  return handOver && [...handOver, switching(plan, service.toggleProceedPlanActive)]
}

export async function deleteProceedPlan(plan: ProceedPlan, plans: ProceedPlan[]): Promise<Steps> {
  if (mainPlansOf(plan).length && !await planDialogs.mayDeleteMainPlans()) return
  const handOver = await handOnDefault(successorsOf(plan, plans, 'deletion'))
  return handOver && [...handOver, () => service.deleteProceedPlan(plan.id)]
}

/** A main plan comes with its proceed plan; troop and early plans have none, and follow no rule. */
export async function switchRecognitionPlan(plan: RecognitionPlan, active: boolean, under?: ProceedPlan): Promise<Steps> {
  const handOver = active ? [] : await handOnMainDefault(mainSuccessorsOf(plan, under))
  return handOver && [...handOver, switching(plan, service.toggleRecognitionPlanActive)]
}

export async function deleteRecognitionPlan(plan: RecognitionPlan, under?: ProceedPlan): Promise<Steps> {
  const successors = mainSuccessorsOf(plan, under)
  if (successors?.length === 0) return toast(DELETE.NEW_DEFAULT_PLAN)
  const handOver = await handOnMainDefault(successors)
  return handOver && [...handOver, () => service.deleteRecognitionPlan(plan.id)]
}

/** Its box shows that at once: the list may take long, and another press would switch it back. */
const switching = (plan: ProceedPlan | RecognitionPlan, toggle: (id: number) => Promise<unknown>): Step => async () => {
  await toggle(plan.id)
  plan.is_active = !plan.is_active
}

/** The steps that make one of the successors the default: none where none is needed, nothing on Cancel. */
async function handOnDefault(successors?: ProceedPlan[]): Promise<Step[] | undefined> {
  if (!successors) return []
  const choice = await planDialogs.chooseDefaultProceedPlan(successors)
  if (!choice) return undefined
  const { id, mainPlanId } = choice
  const makeDefault = () => service.setProceedPlanDefault(id)
  return mainPlanId === undefined ? [makeDefault] : [makeDefault, () => service.setRecognitionPlanDefault(mainPlanId)]
}

async function handOnMainDefault(successors?: RecognitionPlan[]): Promise<Step[] | undefined> {
  if (!successors) return []
  const choice = await planDialogs.chooseDefaultMainPlan(successors)
  return choice && [() => service.setRecognitionPlanDefault(choice.id)]
}
