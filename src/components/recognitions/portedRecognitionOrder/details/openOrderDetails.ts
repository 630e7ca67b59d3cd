import { dialogPart, openModal } from '@/platform/dialogs'
import type { RecognitionOrder } from '../portedOrder'

const RecognitionOrderDetails = dialogPart(() => import('./RecognitionOrderDetails.vue'))

/** Resolves with the server's answer after "Save and Exit", and with nothing after "Cancel". */
export const openOrderDetails = (order: RecognitionOrder) => openModal<{ answer: unknown }>(
  RecognitionOrderDetails, { title: 'Recognition Order', order }, { mustAnswer: true, size: 'large' },
)
