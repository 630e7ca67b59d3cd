/*
 * Words the questions that a change of plans may need, in two shapes: an offer to agree to, and a
 * choice among given plans. Nothing is sent from here; `planChanges` awaits the answer and gives
 * up the change when there is none.
 */
import { confirm } from '@/platform/dialogs'
import { i18n } from '@/services/vocabulary/i18n'
import { choosePlan } from '../choosePlan'
import type { ProceedPlan } from '../proceedPlan'
import type { RecognitionPlan } from '../recognitionPlan'
import strings from './strings'

const { LABEL, ALERT: { TITLE, ACTIVATE, DEACTIVATE, DELETE } } = i18n.getResource(strings)

/**
 * Cancel is the default for `no`, so a caller passes a fourth argument only to replace it.
 */
const offer = (title: string, text: string, yes: string, no = LABEL.CANCEL) =>
  confirm({ title, text, yes, no, mustAnswer: true })
const chooseMainPlan = (title: string, text: string, plans: RecognitionPlan[]) =>
  choosePlan({ title, text, label: 'Recognition plan', plans })

/** What the list of plans asks before it changes one. */
export const planDialogs = {
  offerRows: () => offer(TITLE.COMPLETE_PROCEED_PLAN, ACTIVATE.ADD_RANGE_LEVEL, LABEL.EDIT_PLAN),
  offerMainPlan: () => offer(TITLE.COMPLETE_PROCEED_PLAN, ACTIVATE.ADD_RECOGNITION_PLAN, LABEL.ADD_PLAN),
  mayDeleteMainPlans: () => offer(TITLE.DELETE_PROCEED, DELETE.PROCEED_WITH_RECOGNITIONS, LABEL.DELETE_PLAN),
  tellNoSuccessor: () => offer(TITLE.NO_ACTIVE_PLAN, DEACTIVATE.NO_ACTIVE_PLAN, LABEL.CONTINUE, ''),

  chooseActiveMainPlan: (plans: RecognitionPlan[]) =>
    chooseMainPlan(TITLE.SELECT_ACTIVE_RECOGNITION, ACTIVATE.SELECT_ACTIVE_RECOGNITION, plans),
  // Asked before a default main plan is switched off as well as before it is deleted, although its
  // text stands under DELETE.
  chooseDefaultMainPlan: (plans: RecognitionPlan[]) =>
    chooseMainPlan(TITLE.SELECT_DEFAULT_RECOGNITION, DELETE.SELECT_DEFAULT_RECOGNITION, plans),
  // Also serves both deactivation and deletion. Its answer may carry a `mainPlanId` beside the
  // plan's `id`, which then becomes the default main plan in a step of its own.
  chooseDefaultProceedPlan: (plans: ProceedPlan[]) =>
    choosePlan({ title: TITLE.SELECT_DEFAULT_PROCEED, text: DELETE.SELECT_DEFAULT_PROCEED, label: 'Proceed plan', plans }),
}
