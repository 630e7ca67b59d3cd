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
 * the rules need and give the chain; they give nothing when the change is refused or cancelled.
 */
export interface Chain {
  steps: Step[]
  done?: string
  /** Else the general text. */
  failed?: string
}

export type Decision = Promise<Chain | void>

const { ACTIVATE, DEACTIVATE, DELETE } = i18n.getResource(strings).ALERT

export function editProceedPlan({ id }: ProceedPlan) {
  forgetEditorParams('proceedPlanPage')
  return state.go('edit-proceed-plan', { id })
}

export async function activateProceedPlan(plan: ProceedPlan): Decision {
  const steps: Step[] = [() => service.toggleProceedPlanActive(plan.id)]
  const lack = lackOf(plan)
  if (lack === 'rows') return await planDialogs.offerRows() ? editProceedPlan(plan) : undefined
  if (lack === 'mainPlan') return await planDialogs.offerMainPlan() ? addMainPlan(plan, 'manage-plans') : undefined
  if (lack === 'activeMainPlan') {
    const main = await planDialogs.chooseActiveMainPlan(mainPlansOf(plan))
    if (!main) return
    steps.push(() => service.toggleRecognitionPlanActive(main.id))
  }
  return { steps, done: ACTIVATE.SUCCESS, failed: ACTIVATE.ERROR }
}

export async function deactivateProceedPlan(plan: ProceedPlan, plans: ProceedPlan[]): Decision {
  const successors = successorsOf(plan, plans, 'deactivation')
  if (successors?.length === 0) return void await planDialogs.tellNoSuccessor()
  const handOver = await handOnDefault(successors)
  if (!handOver) return
  const steps = [...handOver, () => service.toggleProceedPlanActive(plan.id)]
  return { steps, done: DEACTIVATE.SUCCESS, failed: DEACTIVATE.ERROR }
}

export async function deleteProceedPlan(plan: ProceedPlan, plans: ProceedPlan[]): Decision {
  if (mainPlansOf(plan).length && !await planDialogs.mayDeleteMainPlans()) return
  const handOver = await handOnDefault(successorsOf(plan, plans, 'deletion'))
  if (handOver) return { steps: [...handOver, () => service.deleteProceedPlan(plan.id)], done: DELETE.SUCCESS }
}

/** A main plan comes with its proceed plan; troop and early plans have none, and follow no rule. */
export async function switchRecognitionPlan(plan: RecognitionPlan, active: boolean, under?: ProceedPlan): Decision {
  const handOver = active ? [] : await handOnMainDefault(mainSuccessorsOf(plan, under))
  if (!handOver) return
  const texts = active ? ACTIVATE : DEACTIVATE
  const steps = [...handOver, () => service.toggleRecognitionPlanActive(plan.id)]
  return { steps, done: texts.RECOGNITION_SUCCESS, failed: texts.RECOGNITION_ERROR }
}

export async function deleteRecognitionPlan(plan: RecognitionPlan, under?: ProceedPlan): Decision {
  const successors = mainSuccessorsOf(plan, under)
  if (successors?.length === 0) return toast(DELETE.NEW_DEFAULT_PLAN)
  const handOver = await handOnMainDefault(successors)
  if (!handOver) return
  const steps = [...handOver, () => service.deleteRecognitionPlan(plan.id)]
  return { steps, done: under && DELETE.RECOGNITION_SUCCESS, failed: DELETE.RECOGNITION_ERROR }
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
