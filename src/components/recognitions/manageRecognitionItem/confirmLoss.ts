import { confirm } from '@/platform/dialogs'
import { i18n } from '@/services/vocabulary/i18n'
import type { RecognitionItem } from '@/widgets/recognitionItems/recognitionItem'
import strings from './strings'

/** Asks before items are lost to the council, names them, and warns when one of its plans holds them. */
export function confirmLoss(action: 'DEACTIVATE' | 'REMOVE' | 'DELETE', ...items: RecognitionItem[]) {
  const isInPlan = items.some(item => item.assigned_to_plan)
  const names = items.map(item => item.item_name).join(', ')
  const { [action]: texts, COMMON_LABEL } = i18n.getResource(strings).ALERT
  return confirm({
    title: isInPlan ? texts.ASSIGNED_TITLE : texts.TITLE,
    text: `${isInPlan ? texts.ASSIGNED_MESSAGE : texts.MESSAGE}\n${names}`,
    yes: texts.CONTINUE,
    no: COMMON_LABEL.CANCEL,
    mustAnswer: true,
  })
}
