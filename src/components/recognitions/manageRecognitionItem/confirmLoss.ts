import { confirm } from '@/platform/dialogs'
import { i18n } from '@/services/vocabulary/i18n'
import strings from './strings'

/** Asks before an item is lost to the council, and warns when one of its plans holds it. */
export function confirmLoss(action: 'DEACTIVATE' | 'REMOVE' | 'DELETE', isInPlan?: boolean | null) {
  const { [action]: texts, COMMON_LABEL } = i18n.getResource(strings).ALERT
  return confirm({
    title: isInPlan ? texts.ASSIGNED_TITLE : texts.TITLE,
    text: isInPlan ? texts.ASSIGNED_MESSAGE : texts.MESSAGE,
    yes: texts.CONTINUE,
    no: COMMON_LABEL.CANCEL,
    mustAnswer: true,
  })
}
